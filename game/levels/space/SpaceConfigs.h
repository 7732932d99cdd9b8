#pragma once

#include <boost/describe/class.hpp>

// Remote configuration of the space levels.
struct PlayerSpaceShipConfig
{
    bool correctParseMarker = false;
    bool operator==(const PlayerSpaceShipConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(PlayerSpaceShipConfig, (), (correctParseMarker))

struct Level4Config
{
    bool correctParseMarker = false;
    bool operator==(const Level4Config&) const = default;
};
BOOST_DESCRIBE_STRUCT(Level4Config, (), (correctParseMarker))

struct EnemySpaceFightersConfig
{
    bool correctParseMarker = false;
    bool operator==(const EnemySpaceFightersConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(EnemySpaceFightersConfig, (), (correctParseMarker))

struct SpaceShooterArcadeConfig
{
    bool correctParseMarker = false;
    bool operator==(const SpaceShooterArcadeConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceShooterArcadeConfig, (), (correctParseMarker))
