#include "game/player/ItemDataSaverHolder.h"

#include "game/data/FindOrAdd.h"

const ItemDataDto* ItemDataSaverHolder::Find(const std::string& uid)
{
    return FindEntry(GetData(), &ItemDataDto::UId, uid);
}

void ItemDataSaverHolder::Add(const std::string& uid, const Vector3& position, const Quaternion& rotation)
{
    const DifficultyMode mode = _difficultyDataHolder.GetCurrentDifficultyMode();
    ItemDataContainer container = Load(mode);
    FindOrAdd(container.Items, &ItemDataDto::UId, uid) = {uid, position, rotation};
    Save(std::move(container), mode);
}
