#include "game/ai/ridazizu/Level2RidazizuCaller.h"

#include "engine/base/Random.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/items/Trap.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

Level2RidazizuCaller::Level2RidazizuCaller(AsyncProcessor& asyncProcessor, IWindowHandler& windowHandler,
    DifficultyDataHolder& difficultyDataHolder, ProcessController& processController, NpcLevelSpawner& npcLevelSpawner,
    PlayerControllerNew& player)
    : _asyncProcessor(asyncProcessor)
    , _windowHandler(windowHandler)
    , _npcLevelSpawner(npcLevelSpawner)
    , _player(player)
    , _callRoutine(asyncProcessor.StartRoutine(CallLater()))
{
    if (difficultyDataHolder.GetCurrentDifficultyMode() >= DifficultyMode::Hard)
        asyncProcessor.StartRoutine(WatchTraps(processController));
}

Routine Level2RidazizuCaller::WatchTraps(const ProcessController& processController)
{
    co_await Until([&processController] { return processController.IsProcessed(); });
    for (Trap* trap : _asyncProcessor.GetScene().FindAll<Trap>())
    {
        _traps.emplace_back(trap);
        trap->OnTrapTriggeredByPlayer.Add(this, &Level2RidazizuCaller::CallRidazizu);
    }
}

void Level2RidazizuCaller::Dispose()
{
    for (const Ref<Trap>& each : _traps)
        if (each)
            each->OnTrapTriggeredByPlayer.Remove(this, &Level2RidazizuCaller::CallRidazizu);
}

Routine Level2RidazizuCaller::CallLater()
{
    co_await Seconds(Random::Range(MinInitDelay, MaxInitDelay));
    CallRidazizu();
}

void Level2RidazizuCaller::CallRidazizu()
{
    if (!std::exchange(_isCalling, true))
        CallWhenBegun();
}

Task<> Level2RidazizuCaller::CallWhenBegun()
{
    co_await Until(
        [this] { return _npcLevelSpawner.IsInit() && !_windowHandler.IsOpenOrOpening(WindowType::LoadingWindow); });
    _isCalling = false;
    Ridazizu* ridazizu = _npcLevelSpawner.Ridazizu();
    if (ridazizu == nullptr || ridazizu->GetObject().IsActive())
        co_return;
    BringIn(*ridazizu, _player, _windowHandler);
    if (ridazizu->CurrentState().StateType() == StateAiType::None)
        ridazizu->SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}

void Level2RidazizuCaller::BringIn(Ridazizu& ridazizu, const PlayerControllerNew& player, IWindowHandler& windowHandler)
{
    windowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::SOMEONE_IN_BASEMENT());
    const Vector3 place = player.GetTransform().GetPosition();
    if (Distance(ridazizu.GetTransform().GetPosition(), place) < FairDistance)
        ridazizu.ComeFrom(place);
    ridazizu.GetObject().SetActive(true);
}

void Level2RidazizuCaller::OnEvent(EventTag<IAlertEvent>, const Vector3&, bool isAggressive)
{
    if (isAggressive)
        CallRidazizu();
}

void Level2RidazizuCaller::OnEvent(EventTag<INpcLevelSpawnEvent>)
{
    if (Ridazizu* ridazizu = _npcLevelSpawner.Ridazizu())
        ridazizu->GetObject().SetActive(false);
}
