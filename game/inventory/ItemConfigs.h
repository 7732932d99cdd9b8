#pragma once

#include "game/inventory/Item.h"

// Settings of the inventories' slots and of the items, from remote configuration.
struct InventorySlotConf
{
    InventoryType inventoryType{};
    int count = 0; // of the backpack: of its first block and of each that can be bought
    bool operator==(const InventorySlotConf&) const = default;
};
BOOST_DESCRIBE_STRUCT(InventorySlotConf, (), (inventoryType, count))
struct SlotsConfig
{
    bool correctParseMarker = false;
    std::vector<InventorySlotConf> inventorySlotConfigs;
    int additionalBackpackSlots = 0;

    InventorySlotConf GetConfByType(InventoryType type) const;
    bool operator==(const SlotsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SlotsConfig, (), (correctParseMarker, inventorySlotConfigs, additionalBackpackSlots))

struct ItemConf
{
    std::string name, description; // terms
    ItemType type{};
    std::vector<ItemAttribute> attributes; // of every new one
    int stackableCount = 0;
    std::string additionalData; // of every new one

    bool IsCollectable() const { return stackableCount > 1; }
    bool operator==(const ItemConf& other) const // other attributes alone are no news
    {
        return name == other.name && description == other.description && type == other.type
            && stackableCount == other.stackableCount && additionalData == other.additionalData;
    }
};
BOOST_DESCRIBE_STRUCT(ItemConf, (), (name, description, type, attributes, stackableCount, additionalData))
struct ItemsConfig
{
    bool correctParseMarker = false;
    std::vector<ItemConf> items;

    ItemConf GetConfByItemType(ItemType type) const; // an empty one when there is none
    bool operator==(const ItemsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ItemsConfig, (), (correctParseMarker, items))
