#pragma once

#include <boost/describe/enum.hpp>

// The mini-games that quests start in the level itself.
enum class FacadeMinigame
{
    None = 0,
    Dendroid = 1,
    Robocat = 2,
    Lever = 3,
    Bugs = 4,
    Crane = 5,
    PoliceCameras = 6,
    Eavesdropping = 7,
    Conveyor = 8,
    FindItem = 9
};
BOOST_DESCRIBE_ENUM(
    FacadeMinigame, None, Dendroid, Robocat, Lever, Bugs, Crane, PoliceCameras, Eavesdropping, Conveyor, FindItem)
