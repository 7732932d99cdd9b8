#pragma once

#include <boost/describe/enum.hpp>

// The pages of the catalogue of house skins.
enum class HouseSkinCatalogPages
{
    None = 0,
    Skins = 1,
    Modes = 2,
    Offers = 3
};
BOOST_DESCRIBE_ENUM(HouseSkinCatalogPages, None, Skins, Modes, Offers)
