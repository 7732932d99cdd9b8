#pragma once

#include "engine/container/Container.h"
#include "game/data/difficulty/DifficultyStorageHolder.h"
#include "game/inventory/ItemsHolder.h"

// Blocks of backpack slots that the player can be given.
enum class BackpackSlotProductId
{
    inventoryslots_10 = 0,
    inventoryslots_20 = 1,
    inventoryslots_30 = 2
};
BOOST_DESCRIBE_ENUM(BackpackSlotProductId, inventoryslots_10, inventoryslots_20, inventoryslots_30)

struct InventoryDto
{
    std::vector<ItemContainer> items;
    std::vector<BackpackSlotProductId> backpackSlotProductIds; // owned
};
BOOST_DESCRIBE_STRUCT(InventoryDto, (), (items, backpackSlotProductIds))

// The saved inventory: follows every item and writes its file at most once per frame. Ghost has a record of its own,
// which is in use only while a Ghost game runs, whatever mode the menu shows.
class InventoryDataHolder : public Extends<DifficultyStorageHolder<InventoryDto>, ITickable>
{
public:
    InventoryDataHolder(
        ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider, ItemsHolder& itemsHolder);

    const std::vector<ItemContainer>& Items();
    void Init(); // follows the items from now on
    // What this version doesn't know stays in the saved record for one that does.
    void KeepUnknown(ItemContainer saved) { _unknown.push_back(std::move(saved)); }
    void UpdateData(); // the record in use, from the live items
    void Tick() override;
    bool SaveChanges() override;

    DifficultyMode RecordInUse() const { return _recordInUse; }
    void UseRecord(DifficultyMode mode); // the other one is written first

    // Owned blocks count in every mode.
    bool HasSlot(BackpackSlotProductId slot);
    void AddSlot(BackpackSlotProductId slot);

    Signal<Item&, Coord, Coord> MoveEvent; // old, new place

private:
    void Follow(Item& item);
    void SetDirty() { _isDirty = true; }

    ItemsHolder& _itemsHolder;
    DifficultyMode _recordInUse = DifficultyMode::Normal;
    std::vector<ItemContainer> _unknown;
    bool _isDirty = false; // the live items have changed since the record was built
};
