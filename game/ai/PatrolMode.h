#pragma once

#include <boost/describe/enum.hpp>

// In which order the points of a route are visited.
enum class PatrolMode
{
    PingPong = 0,
    Loop = 1,
    Random = 2
};
BOOST_DESCRIBE_ENUM(PatrolMode, PingPong, Loop, Random)
