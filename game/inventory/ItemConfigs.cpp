/*
 * Looks settings up by linear search: the first entry of a type wins, and an absent type gives a
 * default-made one.
 */
#include "game/inventory/ItemConfigs.h"

InventorySlotConf SlotsConfig::GetConfByType(InventoryType type) const
{
    for (const InventorySlotConf& each : inventorySlotConfigs)
        if (each.inventoryType == type)
            return each;
    return {};
}

ItemConf ItemsConfig::GetConfByItemType(ItemType type) const
{
    for (const ItemConf& each : items)
        if (each.type == type)
            return each;
    return {};
}
