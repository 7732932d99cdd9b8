#pragma once

#include <boost/describe/enum.hpp>

// How far a game came, as the analytics service knows it.
enum class GAProgressionStatus
{
    Undefined = 0,
    Start = 1,
    Complete = 2,
    Fail = 3
};
BOOST_DESCRIBE_ENUM(GAProgressionStatus, Undefined, Start, Complete, Fail)
