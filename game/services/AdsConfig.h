#pragma once

#include <boost/describe/class.hpp>

// The rules of adverts, from remote configuration.
struct AdsConfig
{
    bool correctParseMarker = false;
    bool operator==(const AdsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(AdsConfig, (), (correctParseMarker))
