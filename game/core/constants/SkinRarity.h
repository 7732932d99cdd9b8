/*
 * Numbers four skin rarities and describes them to Boost; a zeroed value means UNCOMMON, not
 * DEFAULT.
 */
#pragma once

#include <boost/describe/enum.hpp>

enum class SkinRarity
{
    UNCOMMON = 0,
    RARE = 1,
    EPIC = 2,
    DEFAULT = 3
};
BOOST_DESCRIBE_ENUM(SkinRarity, UNCOMMON, RARE, EPIC, DEFAULT)
