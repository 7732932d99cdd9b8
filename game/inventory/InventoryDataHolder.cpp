#include "game/inventory/InventoryDataHolder.h"

InventoryDataHolder::InventoryDataHolder(
    ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider, ItemsHolder& itemsHolder)
    : Extends(localDataProvider, filenameHashProvider)
    , _itemsHolder(itemsHolder)
{
}

const std::vector<ItemContainer>& InventoryDataHolder::Items()
{
    if (_isDirty)
        UpdateData();
    return Load(_recordInUse).items;
}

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
            SetDirty();
            MoveEvent.Raise(item, from, to);
        });
    item.CountEvent.Add(this, &InventoryDataHolder::SetDirty);
    item.AttributesEvent.Add(this, &InventoryDataHolder::SetDirty);
    item.DestroyEvent.Add(this, &InventoryDataHolder::SetDirty);
}

void InventoryDataHolder::UpdateData()
{
    InventoryDto data;
    data.items = _unknown;
    data.backpackSlotProductIds = Load(_recordInUse).backpackSlotProductIds;
    for (const auto& item : _itemsHolder.Items())
        if (InventoryExtension::IsInInventory(*item))
            data.items.push_back(item->ToContainer());
    Save(std::move(data), _recordInUse, false);
}

void InventoryDataHolder::Tick()
{
    if (_isDirty)
        SaveChanges();
}

bool InventoryDataHolder::SaveChanges()
{
    if (std::exchange(_isDirty, false))
        UpdateData();
    return Extended::SaveChanges();
}

void InventoryDataHolder::UseRecord(DifficultyMode mode)
{
    SaveChanges();
    _unknown.clear();
    _recordInUse = mode;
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
