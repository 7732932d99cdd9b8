#include "game/level/LockDataHolder.h"

#include "game/data/FindOrAdd.h"

void LockDataHolder::SaveLock(const std::string& uid, bool isUnlocked)
{
    FindOrAdd(Data().elements, &LockSavedDataElement::uid, uid).isUnlocked = isUnlocked;
}
