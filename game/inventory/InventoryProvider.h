#pragma once

#include "game/data/difficulty/DifficultyStorageHolder.h"

enum class InventoryType
{
    Belt = 10,
    Backpack = 20,
    Chest = 30,
    Pantry = 40
};
BOOST_DESCRIBE_ENUM(InventoryType, Belt, Backpack, Chest, Pantry)

// Bits of an item.
enum class ItemAttribute
{
    None = 0,
    InHands = 1,
    Story = 2,
    Mission = 4,
    Special = 8,
    Obsolete = 16,
    Bought = 32
};

// The inventories, as other features see them.
struct IInventoryProvider
{
    virtual ~IInventoryProvider() = default;
    virtual void RemoveInventoryItems(ItemAttribute attribute, bool removeBought) = 0;
    virtual bool MoveInventoryItems(InventoryType source, InventoryType destination) = 0;
};

// One item as it is saved.
struct ItemDto
{
    std::vector<std::string> uids;
    int itemType = 0;
    int attributes = 0;
    int inventory = 0;
    int slot = -1;
};
BOOST_DESCRIBE_STRUCT(ItemDto, (), (uids, itemType, attributes, inventory, slot))
struct InventoryDto
{
    std::vector<ItemDto> items;
};
BOOST_DESCRIBE_STRUCT(InventoryDto, (), (items))

class InventoryDataHolder : public Extends<DifficultyStorageHolder<InventoryDto>>
{
public:
    using Extends::Extends;
};
