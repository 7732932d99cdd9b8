#pragma once

#include "game/inventory/InventoryTriggers.h"

struct IItemFactory
{
    virtual ~IItemFactory() = default;
    // Registered, without an id yet. std::out_of_range for what isn't a kind.
    virtual Item& Create(ItemType type) = 0;
    virtual Item& Create(ItemType type, const std::string& additionalData) = 0;
};

// The one way in which items come into being.
class ItemFactory : public Implements<IItemFactory>
{
public:
    ItemFactory(GameScripts::Configs::IConfigHolder& configHolder, ItemsHolder& itemsHolder, IMap& map,
        StackableTrigger& stackableTrigger, SwapTrigger& swapTrigger, BeltShiftTrigger& beltShiftTrigger);
    Item& Create(ItemType type) override;
    Item& Create(ItemType type, const std::string& additionalData) override;

private:
    Item& Make(ItemType type, const std::string& additionalData);

    ItemsHolder& _itemsHolder;
    IMap& _map;
    TriggerChain _single, _stackable;
    ::ItemsConfig _itemsConfig;
};
