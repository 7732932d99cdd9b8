#pragma once

#include "game/data/configuration/ConfigHolder.h"
#include "game/inventory/ItemsHolder.h"

class InventoryMapper;

// What happens when an item is moved onto another one, in the order in which it is tried. One each for all items.

// Fills the owner's stack from the invader's. What was bought or is held stays so in the new stack.
class StackableTrigger : public ::Trigger
{
public:
    explicit StackableTrigger(GameScripts::Configs::IConfigHolder& configHolder);
    bool Call(Resident& invader, Resident& owner) override; // true: the invader is used up

private:
    ::ItemsConfig _itemsConfig;
};

// Two different items of the inventory change places.
class SwapTrigger : public ::Trigger
{
public:
    explicit SwapTrigger(IMap& map)
        : _map(map)
    {
    }
    bool Call(Resident& invader, Resident& owner) override;

private:
    IMap& _map;
};

// The owner makes room on the belt: to the right, or into the backpack.
class BeltShiftTrigger : public ::Trigger
{
public:
    BeltShiftTrigger(InventoryMapper& inventoryMapper, IMap& map, ItemsHolder& itemsHolder)
        : _inventoryMapper(inventoryMapper)
        , _map(map)
        , _itemsHolder(itemsHolder)
    {
    }
    bool Call(Resident& invader, Resident& owner) override;

private:
    bool Shift(Item& owner, const std::vector<Coord>& belt, std::size_t index, bool hasRoom);

    InventoryMapper& _inventoryMapper;
    IMap& _map;
    ItemsHolder& _itemsHolder;
};
