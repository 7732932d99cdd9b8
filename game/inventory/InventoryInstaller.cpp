#include "game/inventory/InventoryInstaller.h"

#include "game/inventory/InventoryHandler.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/ItemFactory.h"

void InventoryInstaller::Install(Container& container)
{
    container.Bind<IMap, ICellBuilder>().To<Map>();
    container.Bind<InventoryHandler>().To<InventoryHandler>().Eager();
    container.Bind<IInventoryProvider>().To<InventoryProvider>();
    container.Bind<InventoryMapper>().To<InventoryMapper>();
    container.Bind<ItemsHolder>().To<ItemsHolder>();
    container.Bind<IItemFactory>().To<ItemFactory>();
    container.Bind<SwapTrigger>().To<SwapTrigger>();
    container.Bind<StackableTrigger>().To<StackableTrigger>();
    container.Bind<BeltShiftTrigger>().To<BeltShiftTrigger>();
}
