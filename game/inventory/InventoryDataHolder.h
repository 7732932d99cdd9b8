#pragma once

#include "engine/container/Container.h"
#include "game/data/DataHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/ItemContainer.h"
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
    bool operator==(const InventoryDto& other) const;
};
BOOST_DESCRIBE_STRUCT(InventoryDto, (), (items, backpackSlotProductIds))

// What one mode has saved. The registry names its slot, so that a thing and its price reach the disk together.
class InventoryRecord : public Extends<DataHolder<InventoryDto>>
{
public:
    InventoryRecord(ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder, DifficultyMode mode);
    void Clear() override { Data() = {}; }

protected:
    InventoryDto CreateDefault() const override;

private:
    DifficultyMode _mode;
};

// The saved inventory: follows every item and writes its file at most once per frame. Ghost has a record of its own,
// which is in use only while a Ghost game runs, whatever mode the menu shows.
class InventoryDataHolder : public Implements<ITickable, IDelayedStore>
{
public:
    InventoryDataHolder(
        ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder, ItemsHolder& itemsHolder);
    void Inject(RegistryHolder& registryHolder);

    const std::vector<ItemContainer>& Items();
    void Init(); // follows the items from now on
    // What this version doesn't know stays in the saved record for one that does.
    void KeepUnknown(ItemContainer saved) { _unknown.push_back(std::move(saved)); }
    void UpdateData(); // the record in use, from the live items
    void Tick() override;
    bool SaveChanges() override;

    DifficultyMode RecordInUse() const { return _recordInUse; }
    void UseRecord(DifficultyMode mode); // the other one is written first
    void Delete(DifficultyMode mode) { RecordOf(mode).Clear(); }

    // Owned blocks count in every mode.
    bool HasSlot(BackpackSlotProductId slot);
    void AddSlot(BackpackSlotProductId slot);

    Signal<Item&, Coord, Coord> MoveEvent; // old, new place

private:
    void Follow(Item& item);
    void SetDirty() { _isDirty = true; }
    InventoryRecord& RecordOf(DifficultyMode mode) { return mode == DifficultyMode::Ghost ? *_ghost : *_shared; }

    std::unique_ptr<InventoryRecord> _shared, _ghost;
    ItemsHolder& _itemsHolder;
    DifficultyMode _recordInUse = DifficultyMode::Normal;
    std::vector<ItemContainer> _unknown;
    bool _isDirty = false; // the live items have changed since the record was built
};
