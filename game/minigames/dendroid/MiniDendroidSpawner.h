#pragma once

#include "game/level/spawning/SpawnProvider.h"

// Brings the things of the crab-gun game into the level.
class MiniDendroidSpawner : public Object
{
public:
    explicit MiniDendroidSpawner(SpawnProvider& spawnProvider)
        : _spawnProvider(spawnProvider)
    {
    }
    Task<> SpawnCheckpoint();

private:
    SpawnProvider& _spawnProvider;
};
