#pragma once

#include <boost/describe/class.hpp>

// Remote configuration of the mini-games.
struct MinigamesConfig
{
    bool correctParseMarker = false;
    bool operator==(const MinigamesConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(MinigamesConfig, (), (correctParseMarker))
