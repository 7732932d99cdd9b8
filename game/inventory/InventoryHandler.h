#pragma once

#include "game/data/configuration/ConfigHolder.h"
#include "game/inventory/InventoryDataHolder.h"
#include "game/inventory/InventoryProvider.h"

class SceneController;

namespace InventoryExtension
{
    // The first slot of a block that can be given, behind the backpack's own.
    inline int GetStartIndex(BackpackSlotProductId block, const SlotsConfig& config)
    {
        return (int(block) + 1) * config.GetConfByType(InventoryType::Backpack).count;
    }
}

// Gives the inventory its slots and what was saved in them.
class InventoryHandler : public Object
{
public:
    InventoryHandler(InventoryDataHolder& inventoryDataHolder, IItemFactory& itemFactory,
        IInventoryProvider& inventoryProvider, GameScripts::Configs::IConfigHolder& configHolder,
        InventoryMapper& inventoryMapper, IMap& map, ICellBuilder& cellBuilder, ItemsHolder& itemsHolder,
        SceneController& sceneController);
    void Inject();

    Task<> AddSlot(BackpackSlotProductId slot);
    void GhostModePrepare(); // Ghost begins with nothing; the other modes' things stay
    // At each start and end of a game: Ghost plays with things of its own.
    void UseRecord(DifficultyMode mode);

    Signal<BackpackSlotProductId> OnAdditionalSlotsBuild;

private:
    Task<> Build();
    void CreateCells(InventoryType type, int count, int start);
    void Grow(InventoryType type);
    void Restore(const std::vector<ItemContainer>& items);
    Item& Recreate(const ItemContainer& saved);
    void TakeBack(Item& item); // from a level
    void RestoreSlot(const Coord& coord);
    void TrimBackpack();
    void CleanItems();

    InventoryDataHolder& _inventoryDataHolder;
    IItemFactory& _itemFactory;
    IInventoryProvider& _inventoryProvider;
    GameScripts::Configs::IConfigHolder& _configHolder;
    InventoryMapper& _inventoryMapper;
    IMap& _map;
    ICellBuilder& _cellBuilder;
    ItemsHolder& _itemsHolder;
    SceneController& _sceneController;
    ::SlotsConfig _slotsConfig; // within bounds
};
