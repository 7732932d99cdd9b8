/*
 * Fixes the numbers 0 to 11 for twelve noise sources and describes them to Boost, so code can list
 * them and read their names.
 */
#pragma once

#include <boost/describe/enum.hpp>

// What the player is heard by.
enum class NoiseSource
{
    Footstep = 0,
    Crouch = 1,
    Landing = 2,
    BreakGlass = 3,
    Stun = 4,
    Trap = 5,
    Chase = 6,
    DetectPlayer = 7,
    WeakThrow = 8,
    MediumThrow = 9,
    StrongThrow = 10,
    HitRidazizu = 11
};
// The description knows an enumerator by being listed here, so a new source must be added in both
// places.
BOOST_DESCRIBE_ENUM(NoiseSource, Footstep, Crouch, Landing, BreakGlass, Stun, Trap, Chase, DetectPlayer, WeakThrow,
    MediumThrow, StrongThrow, HitRidazizu)
