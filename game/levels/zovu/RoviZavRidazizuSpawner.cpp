/*
 * Holds the Ridazizu back at the start of the laboratory and lets it in after a random delay.
 * Initialize starts the SpawnLater routine at once or on the first exit from the safe zone, as the
 * difficulty settings decide. The spawn event switches the hunter off, and SpawnRidazizu switches
 * the same object on again once the delay, the player's absence and a pause are over.
 */
#include "game/levels/zovu/RoviZavRidazizuSpawner.h"

#include "engine/base/Random.h"
#include "game/ai/ridazizu/CalmStates.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"

// Only references are stored, so each of these services has to outlive the spawner.
RoviZavRidazizuSpawner::RoviZavRidazizuSpawner(NpcLevelSpawner& npcLevelSpawner, AsyncProcessor& asyncProcessor,
    DifficultyDataHolder& difficultyDataHolder, PlayerControllerNew& playerController, PlayerAction& playerAction,
    TimeManager& timeManager, PlayerStateHolder& playerStateHolder)
    : _npcLevelSpawner(npcLevelSpawner)
    , _asyncProcessor(asyncProcessor)
    , _difficultyDataHolder(difficultyDataHolder)
    , _playerController(playerController)
    , _playerAction(playerAction)
    , _timeManager(timeManager)
    , _playerStateHolder(playerStateHolder)
{
}

const RidazizuSpawnConfig& RoviZavRidazizuSpawner::SpawnSettings() const
{
    return _difficultyDataHolder.GetCurrentDifficultySettings().ridazizuSpawnSettings;
}

void RoviZavRidazizuSpawner::Initialize()
{
    if (SpawnSettings().startTimerInSafeZone)
        _spawning = _asyncProcessor.StartRoutine(SpawnLater());
    else
        _playerAction.ExitFromSaveZone.Add(this, &RoviZavRidazizuSpawner::HandleExitFromSafeZone);
}

void RoviZavRidazizuSpawner::OnEvent(EventTag<INpcLevelSpawnEvent>)
{
    // The spawner may hold no Ridazizu, so the pointer is checked here and again in SpawnRidazizu.
    if (auto* hunter = _npcLevelSpawner.Ridazizu())
        hunter->GetObject().SetActive(false);
}

void RoviZavRidazizuSpawner::HandleExitFromSafeZone()
{
    // Unsubscribes first, so that later exits do not start a second timer.
    _playerAction.ExitFromSaveZone.Remove(this, &RoviZavRidazizuSpawner::HandleExitFromSafeZone);
    _spawning = _asyncProcessor.StartRoutine(SpawnLater());
}

Routine RoviZavRidazizuSpawner::SpawnLater()
{
    // Negative and reversed settings are evened out: -5 and 20 give 0 to 20, while 30 and 20 give
    // exactly 30.
    const float least = std::max(0.f, SpawnSettings().minTimeSpawn);
    co_await Seconds(Random::Range(least, std::max(least, SpawnSettings().maxTimeSpawn)));
    static constexpr float respite = 10; // seconds, for who comes back
    // If the player is away again when the respite ends, both waits repeat.
    while (_playerStateHolder.IsAway())
    {
        co_await Until([this] { return !_playerStateHolder.IsAway(); });
        co_await Seconds(respite);
    }
    co_await Until([this] { return !_timeManager.IsPause(); });
    SpawnRidazizu();
}

void RoviZavRidazizuSpawner::SpawnRidazizu()
{
    auto* hunter = _npcLevelSpawner.Ridazizu();
    if (hunter == nullptr || hunter->GetObject().IsActive())
        return;
    // A direct call also cancels the timer still pending; the exchange leaves _spawning empty.
    _asyncProcessor.StopRoutine(std::exchange(_spawning, nullptr));
    _playerController.SpawnRidazizuEffect();
    hunter->GetObject().SetActive(true);
    // A hunter that already has a state keeps it; only one without any is put into idle waiting.
    if (hunter->CurrentState().StateType() == StateAiType::None)
        hunter->SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}
