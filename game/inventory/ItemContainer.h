#pragma once

#include "game/inventory/Item.h"
#include "game/inventory/ItemType.h"

// An item as it is saved.
struct ItemContainer
{
    ItemType type = ItemType::None;
    Coord coord = Coord::Default;
    ItemAttribute attributes = ItemAttribute::None;
    std::string addData; // what its kind remembers of it: a record as JSON
    std::vector<std::string> uid;
};
BOOST_DESCRIBE_STRUCT(ItemContainer, (), (type, coord, attributes, addData, uid))
