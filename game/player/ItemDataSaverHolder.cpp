#include "game/player/ItemDataSaverHolder.h"

const ItemDataDto* ItemDataSaverHolder::Find(const std::string& uid)
{
    const auto& items = GetData();
    const auto found = std::find_if(items.begin(), items.end(), [&](const auto& each) { return each.UId == uid; });
    return found == items.end() ? nullptr : &*found;
}

void ItemDataSaverHolder::Add(const std::string& uid, const Vector3& position, const Quaternion& rotation)
{
    const DifficultyMode mode = _difficultyDataHolder.GetCurrentDifficultyMode();
    ItemDataContainer container = Load(mode);
    auto& items = container.Items;
    const auto found = std::find_if(items.begin(), items.end(), [&](const auto& each) { return each.UId == uid; });
    if (found != items.end())
        *found = {uid, position, rotation};
    else
        items.push_back({uid, position, rotation});
    Save(std::move(container), mode);
}
