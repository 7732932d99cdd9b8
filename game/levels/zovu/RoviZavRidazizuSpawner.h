#pragma once

#include "game/data/difficulty/DifficultySettings.h"
#include "game/level/spawning/NpcLevelSpawner.h"

class AsyncProcessor;
class DifficultyDataHolder;
class PlayerAction;
class PlayerControllerNew;
class PlayerStateHolder;
class TimeManager;

// The Ridazizu comes to the laboratory only after a while, counted from its start or from the player's first step out
// of the safe zone, and neither into a mini-game nor right behind one.
class RoviZavRidazizuSpawner : public Implements<INpcLevelSpawnEvent, IInitializable>
{
public:
    RoviZavRidazizuSpawner(NpcLevelSpawner& npcLevelSpawner, AsyncProcessor& asyncProcessor,
        DifficultyDataHolder& difficultyDataHolder, PlayerControllerNew& playerController, PlayerAction& playerAction,
        TimeManager& timeManager, PlayerStateHolder& playerStateHolder);
    void Initialize() override;
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override;
    void SpawnRidazizu();

private:
    void HandleExitFromSafeZone();
    Routine SpawnLater();
    const RidazizuSpawnConfig& SpawnSettings() const; // read late: in a level started directly they come after it

    NpcLevelSpawner& _npcLevelSpawner;
    AsyncProcessor& _asyncProcessor;
    DifficultyDataHolder& _difficultyDataHolder;
    PlayerControllerNew& _playerController;
    PlayerAction& _playerAction;
    TimeManager& _timeManager;
    PlayerStateHolder& _playerStateHolder;
    std::shared_ptr<Work> _spawning;
};
