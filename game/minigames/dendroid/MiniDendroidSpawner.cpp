#include "game/minigames/dendroid/MiniDendroidSpawner.h"

Task<> MiniDendroidSpawner::SpawnCheckpoint()
{
    co_await _spawnProvider.SpawnAsync({SpawnType::MiniDendroidCheckPoints});
}
