#pragma once

#include "engine/scene/SceneReader.h"
#include "game/data/records/PlayerDataHolder.h"

class PlayerControllerNew;

struct PlayerSpawnPointDefinition
{
    PlayerSpawnPointType type = PlayerSpawnPointType::Default;
    Ref<SceneObject> transform;
};
BOOST_DESCRIBE_STRUCT(PlayerSpawnPointDefinition, (), (type, transform))

struct PlayerSpawnPoints
{
    std::vector<PlayerSpawnPointDefinition> spawnPoints;
    const Transform* Get(PlayerSpawnPointType type) const; // null: the level has none
};
BOOST_DESCRIBE_STRUCT(PlayerSpawnPoints, (), (spawnPoints))

// Puts the player where the last level sent him; that is good for one time.
class PlayerSpawnController : public Object
{
public:
    PlayerSpawnController(PlayerDataHolder& playerDataHolder, PlayerSpawnPoints& playerSpawnPoints,
        PlayerControllerNew& playerController);
    void SpawnPlayer();

private:
    PlayerDataHolder& _playerDataHolder;
    PlayerSpawnPoints& _playerSpawnPoints;
    PlayerControllerNew& _playerController;
};

enum class PlayerRegion
{
    None = 0,
    Default = 1,
    HighNoise = 2
};
BOOST_DESCRIBE_ENUM(PlayerRegion, None, Default, HighNoise)

// In what kinds of area the player stands; flags.
class PlayerRegionHolder : public Object
{
public:
    void SetRegion(PlayerRegion region, bool isOn)
    {
        _region = isOn ? _region | int(region) : _region & ~int(region);
        RegionChanged.Raise();
    }
    bool HasRegion(PlayerRegion region) const { return (int(region) & ~_region) == 0; }
    Signal<> RegionChanged;

private:
    int _region = 0;
};
