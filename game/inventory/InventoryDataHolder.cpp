#include "game/inventory/InventoryDataHolder.h"

InventoryDataHolder::InventoryDataHolder(ILocalDataProvider& localDataProvider,
    FilenameHashProvider& filenameHashProvider, ItemsHolder& itemsHolder, DifficultyDataHolder& difficultyDataHolder)
    : Extends(localDataProvider, filenameHashProvider)
    , _itemsHolder(itemsHolder)
    , _difficultyDataHolder(difficultyDataHolder)
{
}

InventoryDto& InventoryDataHolder::GetData() { return Load(_difficultyDataHolder.GetCurrentDifficultyMode()); }

void InventoryDataHolder::Init()
{
    _itemsHolder.OnAddItemEvent.Add(this, &InventoryDataHolder::Follow);
    for (const auto& item : _itemsHolder.Items())
        Follow(*item);
}

void InventoryDataHolder::Follow(Item& item)
{
    item.MoveFromEvent.Add(this,
        [this, &item](Coord from, Coord to)
        {
            UpdateData();
            MoveEvent.Raise(item, from, to);
        });
    item.CountEvent.Add(this, &InventoryDataHolder::UpdateData);
    item.DestroyEvent.Add(this, &InventoryDataHolder::UpdateData);
}

void InventoryDataHolder::KeepUnplaced(ItemContainer saved)
{
    _unplaced[DifficultyDataHolder::PostfixOf(_difficultyDataHolder.GetCurrentDifficultyMode())].push_back(
        std::move(saved));
}

void InventoryDataHolder::UpdateData()
{
    InventoryDto data;
    data.items = _unplaced[DifficultyDataHolder::PostfixOf(_difficultyDataHolder.GetCurrentDifficultyMode())];
    data.backpackSlotProductIds = GetData().backpackSlotProductIds;
    for (const auto& item : _itemsHolder.Items())
        if (InventoryExtension::IsInInventory(*item))
            data.items.push_back(item->ToContainer());
    Save(std::move(data), _difficultyDataHolder.GetCurrentDifficultyMode(), false);
    _isDirty = true;
}

void InventoryDataHolder::Tick()
{
    if (std::exchange(_isDirty, false))
        Save(InventoryDto(GetData()), _difficultyDataHolder.GetCurrentDifficultyMode(), true);
}

bool InventoryDataHolder::HasSlot(BackpackSlotProductId slot)
{
    const auto& owned = Load(DifficultyMode::Normal).backpackSlotProductIds;
    return std::find(owned.begin(), owned.end(), slot) != owned.end();
}

void InventoryDataHolder::AddSlot(BackpackSlotProductId slot)
{
    if (HasSlot(slot))
        return;
    InventoryDto data = Load(DifficultyMode::Normal);
    data.backpackSlotProductIds.push_back(slot);
    Save(std::move(data), DifficultyMode::Normal, true);
}
