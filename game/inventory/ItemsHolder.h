#pragma once

#include "game/inventory/Item.h"

// Every live item, in the inventory or lying about in a level, in order of registration.
class ItemsHolder : public Object
{
public:
    const std::vector<std::unique_ptr<Item>>& Items() const { return _items; }
    Item& Add(std::unique_ptr<Item> item);
    void Clear(); // ends them all, thing by thing
    // Hands them all over as they are: still in their slots, and nobody hears of an end.
    std::vector<std::unique_ptr<Item>> SilentClear();

    std::vector<Item*> GetItems(const std::function<bool(const Item&)>& predicate) const;
    std::vector<Item*> GetItems(ItemType type) const;
    std::vector<Item*> GetItemsInInventory(ItemType type) const;
    Item* GetItem(const Coord& coord) const;
    Item* GetItem(ItemType type) const;
    Item* GetItemByAttribute(ItemAttribute mask) const;
    Item* GetItemByUid(const std::string& uid, ItemType type) const;

    Item* FindInInventory(ItemType type) const; // null: none there
    bool IsInInventory(ItemType type) const { return FindInInventory(type) != nullptr; }
    bool IsInInventory(ItemType type, const std::string& uid) const;
    Item* FindToTake(ItemType type) const; // on the belt or in the backpack
    bool CanTakeFromInventory(ItemType type) const { return FindToTake(type) != nullptr; }

    Signal<Item&> OnAddItemEvent;
    Signal<Item&> OnRemoveItemEvent; // it is still there

private:
    Item* Find(const std::function<bool(const Item&)>& predicate) const;
    void Free(Item& item);

    std::vector<std::unique_ptr<Item>> _items, _leaving;
};

namespace ItemExtensions
{
    int CountItems(const std::vector<Item*>& items); // things, not stacks
}
