/*
 * Puts items into slots, counts them and takes them out again. Placing tries stacks of the same
 * kind first and then the slots in order, and leaves each attempt to the map's MoveTo, which can
 * refuse. Loops that move something go over copies of the slot lists, because a chest or pantry
 * that fills up grows its own list. Payout joins the steps for new items: CreateItem gives one id,
 * then the item is placed and announced.
 */
#include "game/inventory/InventoryProvider.h"

#include "game/core/helpers/IdFactory.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/ItemFactory.h"

using namespace InventoryExtension;

const std::vector<InventoryType> InventoryProvider::BaseInventoryTypes{InventoryType::Belt, InventoryType::Backpack};

InventoryProvider::InventoryProvider(InventoryMapper& inventoryMapper, IMap& map, IItemFactory& itemFactory,
    ItemsHolder& itemsHolder, IdFactory& idFactory)
    : _inventoryMapper(inventoryMapper)
    , _map(map)
    , _itemFactory(itemFactory)
    , _itemsHolder(itemsHolder)
    , _idFactory(idFactory)
{
}

Item& InventoryProvider::CreateItem(ItemType type)
{
    Item& item = _itemFactory.Create(type);
    item.AddUid({_idFactory.NewId()});
    return item;
}

void InventoryProvider::Payout(ItemType type, int count)
{
    for (int i = 0; i < count; ++i)
    {
        Item& item = CreateItem(type);
        // Copied before placing: a stack may take the item in, and then the id is the only way to
        // find where it went.
        const std::string uid = item.UId().front();
        if (!PlaceInInventory(item, true))
        {
            PlaceInInventory(item, InventoryType::Chest);
            PayoutInventoryFullEvent.Raise();
        }
        if (Item* holder = _itemsHolder.GetItemByUid(uid, type)) // a stack may have taken it in
        {
            // Marks the whole stack, since attributes belong to the item and not to single ids.
            holder->AddAttribute(ItemAttribute::Bought);
            PayoutItemEvent.Raise(*holder);
        }
    }
}

bool InventoryProvider::PlaceInInventory(Item& item, bool fillDefaultInventoryFirst)
{
    if (IsInInventory(item))
        return true;
    // With the flag set, only stacks on belt or in backpack count; without it, one in the chest or
    // pantry takes the item too.
    for (const Item* stack : _itemsHolder.GetItemsInInventory(item.Type()))
        if ((!fillDefaultInventoryFirst || CanBeTaken(*stack)) && _map.MoveTo(item, stack->Coord()))
            return true;
    for (const InventoryType type : BaseInventoryTypes)
        for (const Coord& slot : std::vector(_inventoryMapper.GetInventorySlots(type)))
            if (_map.MoveTo(item, slot))
                return OnPlaceItem.Raise(item), true;
    return false;
}

bool InventoryProvider::PlaceInInventory(Item& item, InventoryType type)
{
    const std::vector<Coord> slots = _inventoryMapper.GetInventorySlots(type);
    // SwapTrigger refuses an item with this flag, so a move within the inventory can't push
    // another item back into the slot it came from. The flag goes again on success and on failure.
    if (IsInInventory(item))
        item.AddAttribute(ItemAttribute::BeltShift); // it doesn't swap places
    const bool isStacked = StackInSlots(item, slots);
    const Coord own = item.Coord();
    const bool isPlaced = isStacked
        || std::any_of(
            slots.begin(), slots.end(), [&](const Coord& slot) { return slot != own && _map.MoveTo(item, slot); });
    item.RemoveAttribute(ItemAttribute::BeltShift);
    // Stacking raises nothing here, since the item itself takes no free slot.
    if (isPlaced && !isStacked)
        OnPlaceItem.Raise(item);
    return isPlaced;
}

bool InventoryProvider::StackInSlots(Item& item, const std::vector<Coord>& slots)
{
    // An item that is already in this area must not be stacked onto itself.
    for (const Item* stack : _itemsHolder.GetItemsInInventory(item.Type()))
        if (stack != &item && std::find(slots.begin(), slots.end(), stack->Coord()) != slots.end()
            && _map.MoveTo(item, stack->Coord()))
            return true;
    return false;
}

bool InventoryProvider::MoveTo(Item& item, const Coord& to)
{
    // Tried in this order: nothing to do, the slot itself, then another place in the same area.
    return to == item.Coord() || _map.MoveTo(item, to) || PlaceInInventory(item, ToInventoryType(to));
}

bool InventoryProvider::ContainsInInventory(ItemType type, InventoryType inventory) const
{
    const auto items = _itemsHolder.GetItems(type);
    return std::any_of(items.begin(), items.end(),
        [&](const Item* each) { return _inventoryMapper.IsInventorySlotCoord(each->Coord(), inventory); });
}

int InventoryProvider::GetInventoryItemsCount(ItemType type) const
{
    return ItemExtensions::CountItems(_itemsHolder.GetItemsInInventory(type));
}

int InventoryProvider::GetItemsCount() const
{
    // Items whose coordinate is no cell of the map don't count.
    return ItemExtensions::CountItems(
        _itemsHolder.GetItems([this](const Item& each) { return _map.ContainsKey(each.Coord()); }));
}

Item* InventoryProvider::GetLastMinInInventory(ItemType type) const
{
    Item* found = nullptr;
    // With <= the later of two equal stacks wins: of counts 3, 2, 2 the last is returned. The
    // result is nullptr if none can be taken.
    for (Item* each : _itemsHolder.GetItems(type))
        if (CanBeTaken(*each) && (found == nullptr || each->Count() <= found->Count()))
            found = each;
    return found;
}

bool InventoryProvider::HasSpace(InventoryType type) const
{
    const auto& slots = _inventoryMapper.GetInventorySlots(type);
    return std::any_of(
        slots.begin(), slots.end(), [this](const Coord& slot) { return _itemsHolder.GetItem(slot) == nullptr; });
}

void InventoryProvider::RemoveAll(const std::vector<Item*>& items)
{
    // Goes over a copy of the ids, since RemoveUid shrinks the list. The last id ends the item,
    // which isn't used after that.
    for (Item* item : items)
        for (const std::string& uid : std::vector(item->UId()))
            item->RemoveUid({uid});
}

void InventoryProvider::RemoveItemsByInventoryType(ItemType type, InventoryType inventory)
{
    RemoveAll(_itemsHolder.GetItems([=](const Item& each)
        { return each.Type() == type && InventoryExtension::ContainsInInventory(each, inventory); }));
}

void InventoryProvider::RemoveInventoryItems(ItemAttribute attribute, bool removeBought)
{
    RemoveAll(_itemsHolder.GetItems(
        [=](const Item& each)
        {
            return each.HasAttribute(attribute) && IsInInventory(each)
                && (removeBought || !each.HasAttribute(ItemAttribute::Bought));
        }));
}

bool InventoryProvider::MoveInventoryItems(ItemType type, InventoryType inventory, bool moveBought)
{
    // Stops at the first item that finds no room; those moved before it stay moved.
    for (Item* item : _itemsHolder.GetItemsInInventory(type))
        if (!item->IsDestroyed() // pushed into the stack of another
            && (moveBought || !item->HasAttribute(ItemAttribute::Bought)) && !PlaceInInventory(*item, inventory))
            return false;
    return true;
}

bool InventoryProvider::MoveInventoryItems(InventoryType source, InventoryType destination)
{
    // The places are noted before the items leave the map, because PutBack needs them afterwards.
    std::vector<std::pair<Coord, Item*>> items;
    for (Item* item :
        _itemsHolder.GetItems([=](const Item& each) { return InventoryExtension::ContainsInInventory(each, source); }))
        items.emplace_back(item->Coord(), item);
    std::stable_sort(items.begin(), items.end(), [](const auto& a, const auto& b) { return a.first.x < b.first.x; });
    for (const auto& [place, item] : items)
        _map.TryRemoveFromMap(*item);
    bool areAllPlaced = true;
    for (const auto& [place, item] : items)
    {
        // After one failure && tries no more placing: if the second of three finds no room, the
        // second and third go back and the first stays moved.
        areAllPlaced = areAllPlaced && PlaceInInventory(*item, destination);
        if (!areAllPlaced)
            PutBack(*item, place);
    }
    return areAllPlaced;
}

// Something that was pushed along the belt may lie there by now.
void InventoryProvider::PutBack(Item& item, const Coord& place)
{
    // The old slot comes first, then its area, and the chest last.
    if (_map[place].Resident() == nullptr)
        _map.Insert(item, place);
    else if (!PlaceInInventory(item, ToInventoryType(place)))
        PlaceInInventory(item, InventoryType::Chest);
}
