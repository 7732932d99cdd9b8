#pragma once

#include <boost/describe/enum.hpp>

// What makes tweens, animators, clips and timelines go on.
enum class AnimationClock
{
    Game,
    Real, // goes on while the game is paused
    Fixed // in the fixed steps
};
BOOST_DESCRIBE_ENUM(AnimationClock, Game, Real, Fixed)
