#pragma once

#include <boost/describe/enum.hpp>

// What takes a character out of action.
enum class StunType
{
    None = 0,
    Freeze = 1,
    Shocked = 2,
    Hit = 3
};
BOOST_DESCRIBE_ENUM(StunType, None, Freeze, Shocked, Hit)
