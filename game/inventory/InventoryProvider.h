#pragma once

#include "game/inventory/Item.h"

class IdFactory;
class InventoryMapper;
class ItemsHolder;
struct IItemFactory;

// The inventories, as other features see them.
struct IInventoryProvider
{
    virtual ~IInventoryProvider() = default;
    virtual bool IsInit() const = 0; // the slots are there, and what was saved
    virtual void Init() = 0;
    virtual void Payout(ItemType type, int count) = 0;
    virtual Item& CreateItem(ItemType type) = 0; // one thing, in no slot yet
    virtual bool ContainsInInventory(ItemType type, InventoryType inventory) const = 0;
    virtual int GetInventoryItemsCount(ItemType type) const = 0; // things, in all areas
    virtual int GetItemsCount() const = 0;
    virtual Item* GetLastMinInInventory(ItemType type) const = 0; // the smallest stack on belt or in backpack
    // Onto a stack of its kind, else the first slot of belt and backpack. False: no room, and nothing has changed.
    virtual bool PlaceInInventory(Item& item, bool fillDefaultInventoryFirst) = 0;
    virtual bool PlaceInInventory(Item& item, InventoryType type) = 0;
    virtual bool HasSpace(InventoryType type) const = 0;
    virtual bool MoveTo(Item& item, const Coord& to) = 0;
    virtual void RemoveItemsByInventoryType(ItemType type, InventoryType inventory) = 0;
    virtual void RemoveInventoryItems(ItemAttribute attribute, bool removeBought) = 0;
    virtual bool MoveInventoryItems(ItemType type, InventoryType inventory, bool moveBought) = 0;
    // False: from the first one that found no room on, they are back where they came from.
    virtual bool MoveInventoryItems(InventoryType source, InventoryType destination) = 0;

    Signal<Item&> OnPlaceItem; // on a free slot
    Signal<Item&> PayoutItemEvent;
    Signal<> PayoutInventoryFullEvent; // it went to the chest
};

class InventoryProvider : public Implements<IInventoryProvider>
{
public:
    static const std::vector<InventoryType> BaseInventoryTypes; // where new items go

    InventoryProvider(InventoryMapper& inventoryMapper, IMap& map, IItemFactory& itemFactory, ItemsHolder& itemsHolder,
        IdFactory& idFactory);

    bool IsInit() const override { return _isInit; }
    void Init() override { _isInit = true; }
    void Payout(ItemType type, int count) override;
    Item& CreateItem(ItemType type) override;
    bool ContainsInInventory(ItemType type, InventoryType inventory) const override;
    int GetInventoryItemsCount(ItemType type) const override;
    int GetItemsCount() const override;
    Item* GetLastMinInInventory(ItemType type) const override;
    bool PlaceInInventory(Item& item, bool fillDefaultInventoryFirst) override;
    bool PlaceInInventory(Item& item, InventoryType type) override;
    bool HasSpace(InventoryType type) const override;
    bool MoveTo(Item& item, const Coord& to) override;
    void RemoveItemsByInventoryType(ItemType type, InventoryType inventory) override;
    void RemoveInventoryItems(ItemAttribute attribute, bool removeBought) override;
    bool MoveInventoryItems(ItemType type, InventoryType inventory, bool moveBought) override;
    bool MoveInventoryItems(InventoryType source, InventoryType destination) override;

private:
    bool StackInSlots(Item& item, const std::vector<Coord>& slots);
    void PutBack(Item& item, const Coord& place);
    static void RemoveAll(const std::vector<Item*>& items);

    InventoryMapper& _inventoryMapper;
    IMap& _map;
    IItemFactory& _itemFactory;
    ItemsHolder& _itemsHolder;
    IdFactory& _idFactory;
    bool _isInit = false;
};
