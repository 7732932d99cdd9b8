#include "game/ai/ridazizu/Level2RidazizuCaller.h"

#include "engine/base/Random.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/items/Trap.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

Level2RidazizuCaller::Level2RidazizuCaller(AsyncProcessor& asyncProcessor, IWindowHandler& windowHandler,
    DifficultyDataHolder& difficultyDataHolder, NpcLevelSpawner& npcLevelSpawner, PlayerControllerNew& player,
    IAudioSystem& audioSystem)
    : _asyncProcessor(asyncProcessor)
    , _windowHandler(windowHandler)
    , _npcLevelSpawner(npcLevelSpawner)
    , _player(player)
    , _audioSystem(audioSystem)
    , _callRoutine(asyncProcessor.StartRoutine(CallLater()))
{
    asyncProcessor.StartRoutine(BeHeardOverhead());
    if (difficultyDataHolder.GetCurrentDifficultyMode() < DifficultyMode::Hard)
        return;
    for (Trap* trap : asyncProcessor.GetScene().FindAll<Trap>())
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

// Now and then he crosses the room above the player, and sometimes a door falls shut behind him.
Routine Level2RidazizuCaller::BeHeardOverhead()
{
    constexpr float ceiling = 4, stride = 0.8f, stepTime = 0.52f; // metres, seconds
    const auto isThere = [this]
    {
        const Ridazizu* ridazizu = _npcLevelSpawner.Ridazizu();
        return ridazizu != nullptr && ridazizu->GetObject().IsActive();
    };
    for (;;)
    {
        co_await Seconds(Random::Range(9.0f, 20.0f));
        if (isThere())
            co_return;
        const Vector3 way = Quaternion::Euler({0, Random::Range(0.0f, 360.0f), 0}) * Vector3::forward * stride;
        const int steps = Random::Range(5, 10);
        Vector3 place = _player.GetTransform().GetPosition() + Vector3::up * ceiling - way * (float(steps) / 2);
        for (int i = 0; i < steps && !isThere(); ++i, place += way)
        {
            _audioSystem.PlaySound3DAtPosition("event:/General/GardenerStep", place);
            co_await Seconds(stepTime);
        }
        if (Random::Value() < 0.5f)
            _audioSystem.PlaySound3DAtPosition("event:/GeneralCity/Door/DoorClose", place);
    }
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
