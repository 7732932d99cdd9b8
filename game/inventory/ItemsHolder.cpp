/*
 * Owns the items and takes them through their end in two steps. Add stores an item and listens to
 * it; its DestroyEvent moves it from _items to _leaving, and its DisposedEvent lets Free pass it
 * to the frame loop. Lookups walk _items only, so an item on its way out is no longer found, and
 * the first match in order of registration wins.
 */
#include "game/inventory/ItemsHolder.h"

#include "engine/frame/Frame.h"

using namespace InventoryExtension;

Item& ItemsHolder::Add(std::unique_ptr<Item> item)
{
    Item& added = *_items.emplace_back(std::move(item));
    added.DestroyEvent.Add(this,
        [this, &added]
        {
            OnRemoveItemEvent.Raise(added);
            // Searched after the event and not before, since a listener may change _items and
            // leave an earlier iterator stale.
            const auto found
                = std::find_if(_items.begin(), _items.end(), [&](const auto& each) { return each.get() == &added; });
            if (found == _items.end())
                return;
            // Ownership moves on instead of ending here, because the item is still raising its own
            // event.
            _leaving.push_back(std::move(*found));
            _items.erase(found);
        });
    added.DisposedEvent.Add(this, [this, &added] { Free(added); });
    OnAddItemEvent.Raise(added);
    return added;
}

void ItemsHolder::Free(Item& item)
{
    const auto found
        = std::find_if(_leaving.begin(), _leaving.end(), [&](const auto& each) { return each.get() == &item; });
    if (found == _leaving.end()) // handed over
        return;
    auto leaving = std::move(*found);
    _leaving.erase(found);
    // Handed to the frame loop and not deleted on the spot: this runs inside the item's
    // DisposedEvent.
    FrameLoop::Current().Retire(std::move(leaving));
}

void ItemsHolder::Clear()
{
    // GetItems returns a list of its own, so items may leave _items during the loop.
    for (Item* item : GetItems([](const Item&) { return true; }))
    {
        // A copy, as RemoveUid alters the item's ids while they are being walked. An item with
        // three ids gets three calls; one with none is disposed of directly.
        const std::vector<std::string> uids = item->UId();
        for (const std::string& uid : uids)
            item->RemoveUid({uid});
        if (uids.empty())
            item->Dispose();
    }
}

std::vector<std::unique_ptr<Item>> ItemsHolder::SilentClear()
{
    for (Item* item : GetItems([](const Item&) { return true; }))
        OnRemoveItemEvent.Raise(*item);
    // Leaves _items empty and makes the caller the owner.
    return std::exchange(_items, {});
}

Item* ItemsHolder::Find(const std::function<bool(const Item&)>& predicate) const
{
    for (const auto& item : _items)
        if (predicate(*item))
            return item.get();
    return nullptr;
}

std::vector<Item*> ItemsHolder::GetItems(const std::function<bool(const Item&)>& predicate) const
{
    std::vector<Item*> found;
    for (const auto& item : _items)
        if (predicate(*item))
            found.push_back(item.get());
    return found;
}

std::vector<Item*> ItemsHolder::GetItems(ItemType type) const
{
    return GetItems([type](const Item& each) { return each.Type() == type; });
}

std::vector<Item*> ItemsHolder::GetItemsInInventory(ItemType type) const
{
    return GetItems(
        [type](const Item& each) { return each.Type() == type && InventoryExtension::IsInInventory(each); });
}

Item* ItemsHolder::GetItem(const Coord& coord) const
{
    return Find([&](const Item& each) { return each.Coord() == coord; });
}

Item* ItemsHolder::GetItem(ItemType type) const
{
    return Find([type](const Item& each) { return each.Type() == type; });
}

Item* ItemsHolder::GetItemByAttribute(ItemAttribute mask) const
{
    return Find([mask](const Item& each) { return each.HasAttribute(mask); });
}

Item* ItemsHolder::GetItemByUid(const std::string& uid, ItemType type) const
{
    return Find([&](const Item& each) { return each.Type() == type && each.HasUid(uid); });
}

Item* ItemsHolder::FindInInventory(ItemType type) const
{
    return Find([type](const Item& each) { return each.Type() == type && InventoryExtension::IsInInventory(each); });
}

bool ItemsHolder::IsInInventory(ItemType type, const std::string& uid) const
{
    // Looks at the first item with this type and id, wherever it lies, and only then asks about
    // its place.
    const Item* item = GetItemByUid(uid, type);
    return item != nullptr && InventoryExtension::IsInInventory(*item);
}

Item* ItemsHolder::FindToTake(ItemType type) const
{
    return Find([type](const Item& each) { return each.Type() == type && CanBeTaken(each); });
}

int ItemExtensions::CountItems(const std::vector<Item*>& items)
{
    int count = 0;
    for (const Item* item : items)
        count += item->Count();
    return count;
}
