#pragma once

#include "game/inventory/InventoryTriggers.h"
#include "game/inventory/ItemKinds.h"

struct IItemFactory
{
    virtual ~IItemFactory() = default;
    // Registered, without an id yet. std::out_of_range for what isn't a kind.
    virtual Item& Create(ItemType type) = 0;
    // With `addData` of a container, std::invalid_argument for what its kind can't read; the settings' is ignored.
    virtual Item& Create(ItemType type, const std::string& additionalData) = 0;
};

// How an item of each kind is made.
using ItemActivators = std::map<ItemType, std::unique_ptr<Item> (*)(IMap&, const ItemTriggers&)>;

// The one way in which items come into being.
class ItemFactory : public Implements<IItemFactory>
{
public:
    ItemFactory(GameScripts::Configs::IConfigHolder& configHolder, ItemsHolder& itemsHolder, IMap& map,
        StackableTrigger& stackableTrigger, SwapTrigger& swapTrigger, BeltShiftTrigger& beltShiftTrigger,
        const ItemActivators& itemsActivators);
    Item& Create(ItemType type) override;
    Item& Create(ItemType type, const std::string& additionalData) override;

private:
    Item& Make(const ItemConf& conf, ItemType type, const std::string& additionalData);

    ItemsHolder& _itemsHolder;
    IMap& _map;
    ItemTriggers _triggers;
    const ItemActivators _itemsActivators;
    ::ItemsConfig _itemsConfig;
};
