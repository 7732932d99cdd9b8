#include "game/level/LockDataHolder.h"

void LockDataHolder::SaveLock(const std::string& uid, bool isUnlocked)
{
    auto& elements = Data().elements;
    const auto found
        = std::find_if(elements.begin(), elements.end(), [&](const auto& each) { return each.uid == uid; });
    if (found != elements.end())
        found->isUnlocked = isUnlocked;
    else
        elements.push_back({uid, isUnlocked});
}
