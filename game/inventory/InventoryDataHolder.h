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

// The saved inventory: follows every item and writes its file at most once per frame.
class InventoryDataHolder : public Extends<DifficultyStorageHolder<InventoryDto>, ITickable>
{
public:
    InventoryDataHolder(ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider,
        ItemsHolder& itemsHolder, DifficultyDataHolder& difficultyDataHolder);

    const std::vector<ItemContainer>& Items() { return GetData().items; }
    void Init(); // follows the items from now on
    // What this version has no place for, or doesn't know, stays in the saved record for one that does.
    void KeepUnplaced(ItemContainer saved);
    void UpdateData();
    void Tick() override;

    // Owned blocks count in every mode.
    bool HasSlot(BackpackSlotProductId slot);
    void AddSlot(BackpackSlotProductId slot);

    Signal<Item&, Coord, Coord> MoveEvent; // old, new place

private:
    InventoryDto& GetData();
    void Follow(Item& item);

    ItemsHolder& _itemsHolder;
    DifficultyDataHolder& _difficultyDataHolder;
    std::map<std::string, std::vector<ItemContainer>> _unplaced; // by their record's postfix
    bool _isDirty = false;
};
