#pragma once

#include <boost/describe/class.hpp>

// Settings of the inventories' slots and of the items, from remote configuration.
struct SlotsConfig
{
    bool correctParseMarker = false;
    int additionalBackpackSlots = 0;
    bool operator==(const SlotsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SlotsConfig, (), (correctParseMarker, additionalBackpackSlots))

struct ItemsConfig
{
    bool correctParseMarker = false;
    bool operator==(const ItemsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ItemsConfig, (), (correctParseMarker))
