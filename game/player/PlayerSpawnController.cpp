/*
 * Chooses a spawn point by the type remembered in the player's data, falls back to the default
 * one, and moves the player there.
 */
#include "game/player/PlayerSpawnController.h"

#include "game/player/PlayerControllerNew.h"

const Transform* PlayerSpawnPoints::Get(PlayerSpawnPointType type) const
{
    // The first entry of a type wins; later ones of the same type are never reached.
    for (const PlayerSpawnPointDefinition& each : spawnPoints)
        if (each.type == type)
            return each.transform.Get();
    return nullptr;
}

PlayerSpawnController::PlayerSpawnController(
    PlayerDataHolder& playerDataHolder, PlayerSpawnPoints& playerSpawnPoints, PlayerControllerNew& playerController)
    : _playerDataHolder(playerDataHolder)
    , _playerSpawnPoints(playerSpawnPoints)
    , _playerController(playerController)
{
}

void PlayerSpawnController::SpawnPlayer()
{
    const Transform* point = _playerSpawnPoints.Get(_playerDataHolder.Data().rememberedSpawnPoint);
    if (point == nullptr)
        point = _playerSpawnPoints.Get(PlayerSpawnPointType::Default);
    if (point == nullptr)
        Log::Error("the level has no spawn point: the player stays where he is");
    else
        _playerController.SetPositionAndRotation(point->GetPosition(), point->GetRotation());
    // Reset even if the remembered point wasn't found, so an old choice can't carry over to the
    // next spawn.
    _playerDataHolder.Data().rememberedSpawnPoint = PlayerSpawnPointType::Default;
}
