#pragma once

#include "game/data/difficulty/DifficultyStorageHolder.h"

// Poses of movable objects that the player has left somewhere.
struct ItemDataDto
{
    std::string UId;
    Vector3 Position;
    Quaternion Rotation;
};
BOOST_DESCRIBE_STRUCT(ItemDataDto, (), (UId, Position, Rotation))
struct ItemDataContainer
{
    std::vector<ItemDataDto> Items;
};
BOOST_DESCRIBE_STRUCT(ItemDataContainer, (), (Items))

class ItemDataSaverHolder : public Extends<DifficultyStorageHolder<ItemDataContainer>>
{
public:
    ItemDataSaverHolder(ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider,
        DifficultyDataHolder& difficultyDataHolder)
        : Extends(localDataProvider, filenameHashProvider)
        , _difficultyDataHolder(difficultyDataHolder)
    {
    }
    std::vector<ItemDataDto>& GetData() { return Load(_difficultyDataHolder.GetCurrentDifficultyMode()).Items; }
    const ItemDataDto* Find(const std::string& uid);
    bool Contains(const std::string& uid) { return Find(uid) != nullptr; }
    void Add(const std::string& uid, const Vector3& position, const Quaternion& rotation);

    // Savers that were alive at a reset write nothing any more: the number tells the resets apart.
    void Delete(DifficultyMode mode) override
    {
        ++_resets;
        Extended::Delete(mode);
    }
    int GetResets() const { return _resets; }

private:
    DifficultyDataHolder& _difficultyDataHolder;
    int _resets = 0;
};
