#pragma once

#include <boost/describe/class.hpp>

// Remote configuration of skin boxes and house skins.
struct SkinboxConfig
{
    bool correctParseMarker = false;
    bool operator==(const SkinboxConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SkinboxConfig, (), (correctParseMarker))

struct HouseSkinCatalogConfig
{
    bool correctParseMarker = false;
    bool operator==(const HouseSkinCatalogConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(HouseSkinCatalogConfig, (), (correctParseMarker))
