/*
 * Binds the inventory's interfaces to their classes and hands the item factory a table that leads
 * from each kind in the catalogue to a function that makes it.
 */
#include "game/inventory/InventoryInstaller.h"

#include "engine/base/Distinct.h"
#include "game/inventory/InventoryDependencyHolder.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/ItemCatalogue.h"
#include "game/inventory/ItemFactory.h"

// Gives every kind a function of the same signature, so that all fit into one table.
template <class Kind>
static std::unique_ptr<Item> Make(IMap& map, const ItemTriggers& triggers)
{
    return std::make_unique<Kind>(map, triggers);
}

static const ItemActivators activators{
#define ITEM(Kind, ...) {Kind::type, &Make<Kind>},
    ITEM_CATALOGUE(ITEM)
#undef ITEM
};
#define COUNT(...) +1
// Each entry turns into +1. Three types including None give 3, so the catalogue must have two
// lines: 1 + 2 = 3.
static_assert(ITEM_TYPES(COUNT) == 1 ITEM_CATALOGUE(COUNT), "each ItemType but None needs its line in ItemCatalogue.h");
#undef COUNT

#define NUMBER(name, value) value,
// The language lets two enumerators share a value without an error, and then one number would
// stand for two kinds.
static_assert(AreDistinct({ITEM_TYPES(NUMBER)}), "two kinds have one number");
#undef NUMBER

void InventoryInstaller::Install(Container& container)
{
    container.Bind<IMap, ICellBuilder>().To<Map>();
    container.Bind<InventoryHandler>().To<InventoryHandler>().Eager();
    container.Bind<IInventoryProvider>().To<InventoryProvider>();
    container.Bind<InventoryMapper>().To<InventoryMapper>();
    container.Bind<ItemsHolder>().To<ItemsHolder>();
    container.Bind<IItemFactory>().To<ItemFactory>().With(activators);
    container.Bind<SwapTrigger>().To<SwapTrigger>();
    container.Bind<StackableTrigger>().To<StackableTrigger>();
    container.Bind<BeltShiftTrigger>().To<BeltShiftTrigger>();
    container.Bind<InventoryDependencyHolder>().To<InventoryDependencyHolder>();
}
