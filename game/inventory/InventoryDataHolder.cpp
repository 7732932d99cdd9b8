/*
 * Keeps the saved inventory in step with the live items, in one record for Ghost and one for the
 * other modes. Init subscribes to the items' events, which set a dirty flag; the record in use is
 * rebuilt from the live items when someone reads it or when Tick saves. A change of mode has to go
 * through UseRecord, which saves before it switches.
 */
#include "game/inventory/InventoryDataHolder.h"

bool InventoryDto::operator==(const InventoryDto& other) const
{
    // The order of the items counts, too: the same items in another order are unequal.
    const auto fieldsOf = [](const ItemContainer& item)
    { return std::tie(item.type, item.coord, item.attributes, item.addData, item.uid); };
    return backpackSlotProductIds == other.backpackSlotProductIds
        && std::equal(items.begin(), items.end(), other.items.begin(), other.items.end(),
            [&](const ItemContainer& a, const ItemContainer& b) { return fieldsOf(a) == fieldsOf(b); });
}

InventoryRecord::InventoryRecord(
    ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder, DifficultyMode mode)
    : Extends(localDataProvider, registryHolder, mode == DifficultyMode::Ghost ? "Ghost" : "")
    , _mode(mode)
{
}

// Older saves have one file without slots.
InventoryDto InventoryRecord::CreateDefault() const
{
    // A file that fails to load is logged and the loop goes on to the ".previous" one; if neither
    // can be loaded, the inventory starts empty.
    const std::string postfix = DifficultyDataHolder::PostfixOf(_mode);
    for (const std::string& place : {postfix, postfix + ".previous"})
        try
        {
            if (_localDataProvider.Exist<InventoryDto>(PathType::Persistent, place))
                return _localDataProvider.Load<InventoryDto>(PathType::Persistent, place);
        }
        catch (const std::exception&)
        {
            Log::Exception(std::current_exception());
        }
    return {};
}

InventoryDataHolder::InventoryDataHolder(
    ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder, ItemsHolder& itemsHolder)
    : _shared(std::make_unique<InventoryRecord>(localDataProvider, registryHolder, DifficultyMode::Normal))
    , _ghost(std::make_unique<InventoryRecord>(localDataProvider, registryHolder, DifficultyMode::Ghost))
    , _itemsHolder(itemsHolder)
{
}

void InventoryDataHolder::Inject(RegistryHolder& registryHolder)
{
    _shared->Inject();
    _ghost->Inject();
    registryHolder.AddStore(*this);
}

const std::vector<ItemContainer>& InventoryDataHolder::Items()
{
    // The flag stays set here, so the next Tick still saves.
    if (_isDirty)
        UpdateData();
    return RecordOf(_recordInUse).Data().items;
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
            // Comes before the event, so that a listener that calls Items() already sees the move.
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
    // The whole record is replaced below, so whatever has no live item, the unknown entries and
    // the owned slots, must be carried over or it would be lost.
    data.items = _unknown;
    data.backpackSlotProductIds = RecordOf(_recordInUse).Data().backpackSlotProductIds;
    for (const auto& item : _itemsHolder.Items())
        if (InventoryExtension::IsInInventory(*item) || item->ComesBack())
            data.items.push_back(item->ToContainer());
    RecordOf(_recordInUse).Data() = std::move(data);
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
    // Kept in a variable so that a failure here can't keep the Ghost record from being written.
    const bool isSharedWritten = _shared->SaveChanges();
    return _ghost->SaveChanges() && isSharedWritten;
}

void InventoryDataHolder::UseRecord(DifficultyMode mode)
{
    // Must run while the old mode is still in use; afterwards its items would be built into the
    // other record. The unknown entries belong to the old record as well.
    SaveChanges();
    _unknown.clear();
    _recordInUse = mode;
}

bool InventoryDataHolder::HasSlot(BackpackSlotProductId slot)
{
    const auto& owned = _shared->Data().backpackSlotProductIds;
    return std::find(owned.begin(), owned.end(), slot) != owned.end();
}

void InventoryDataHolder::AddSlot(BackpackSlotProductId slot)
{
    if (!HasSlot(slot))
        _shared->Data().backpackSlotProductIds.push_back(slot);
}
