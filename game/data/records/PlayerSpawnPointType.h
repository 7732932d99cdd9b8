#pragma once

#include <boost/describe/enum.hpp>

// Where a level puts the player.
enum class PlayerSpawnPointType
{
    Default = 0,
    BasementDoor = 1,
    Portal = 2,
    ShipActivationPanel = 3,
    SpaceArcade = 4,
    ZidaSecretBasement = 5,
    SpaceArcadeLvl2 = 6,
    SpaceArcadeLvl3 = 7,
    Crane = 8
};
BOOST_DESCRIBE_ENUM(PlayerSpawnPointType, Default, BasementDoor, Portal, ShipActivationPanel, SpaceArcade,
    ZidaSecretBasement, SpaceArcadeLvl2, SpaceArcadeLvl3, Crane)
