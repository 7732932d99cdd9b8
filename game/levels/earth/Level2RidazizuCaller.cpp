#include "game/levels/earth/Level2RidazizuCaller.h"

#include "engine/base/Random.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"

Level2RidazizuCaller::Level2RidazizuCaller(
    AsyncProcessor& asyncProcessor, IWindowHandler& windowHandler, NpcLevelSpawner& npcLevelSpawner)
    : _asyncProcessor(asyncProcessor)
    , _windowHandler(windowHandler)
    , _npcLevelSpawner(npcLevelSpawner)
    , _callRoutine(asyncProcessor.StartRoutine(CallLater()))
{
}

Routine Level2RidazizuCaller::CallLater()
{
    co_await Seconds(Random::Range(MinInitDelay, MaxInitDelay));
    CallRidazizu();
}

void Level2RidazizuCaller::CallRidazizu()
{
    Ridazizu* ridazizu = _npcLevelSpawner.Ridazizu();
    if (ridazizu == nullptr || ridazizu->GetObject().IsActive())
        return;
    _asyncProcessor.StopRoutine(std::exchange(_callRoutine, nullptr));
    _windowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::SOMEONE_IN_BASEMENT());
    ridazizu->GetObject().SetActive(true);
    if (ridazizu->CurrentState().StateType() == StateAiType::None)
        ridazizu->SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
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
