/*
 * Hands on five references as public members and owns none of the objects, so they all must
 * outlive it.
 */
#pragma once

#include "game/inventory/InventoryHandler.h"

// What the windows of the inventory need, in one hand.
class InventoryDependencyHolder : public Object
{
public:
    InventoryDependencyHolder(IInventoryProvider& inventoryProvider, ::InventoryHandler& inventoryHandler,
        ::InventoryDataHolder& inventoryDataHolder, ::ItemsHolder& itemsHolder, ::InventoryMapper& inventoryMapper)
        : InventoryProvider(inventoryProvider)
        , InventoryHandler(inventoryHandler)
        , InventoryDataHolder(inventoryDataHolder)
        , ItemsHolder(itemsHolder)
        , InventoryMapper(inventoryMapper)
    {
    }

    // From the second on, each member has the name of its type, which is why the types need the
    // leading :: here.
    IInventoryProvider& InventoryProvider;
    ::InventoryHandler& InventoryHandler;
    ::InventoryDataHolder& InventoryDataHolder;
    ::ItemsHolder& ItemsHolder;
    ::InventoryMapper& InventoryMapper;
};
