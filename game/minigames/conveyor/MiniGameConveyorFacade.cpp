#include "game/minigames/conveyor/MiniGameConveyorFacade.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/minigames/MinigameEvents.h"

namespace MiniGameConveyor
{
    MiniGameConveyorFacade::MiniGameConveyorFacade(MinigameHelper& helper, MiniGameController& miniGameController,
        NpcLevelSpawner* npcLevelSpawner, AnalyticProvider& analyticProvider)
        : Extends(FacadeMinigame::Conveyor, helper)
        , _miniGameController(miniGameController)
        , _npcLevelSpawner(npcLevelSpawner)
        , _analyticProvider(analyticProvider)
    {
        _miniGameController.WinMiniGame.Add(this, &MiniGameConveyorFacade::OnWin);
        _miniGameController.LoseMiniGame.Add(this, &MiniGameConveyorFacade::OnLose);
    }

    Task<bool> MiniGameConveyorFacade::Prepare()
    {
        _ridazizu = _npcLevelSpawner == nullptr ? nullptr : _npcLevelSpawner->Ridazizu();
        if (_ridazizu && _ridazizu->GetObject().IsActiveSelf())
            _ridazizu->GetObject().SetActive(false);
        else
            _ridazizu = nullptr;
        co_return true;
    }

    void MiniGameConveyorFacade::ShowResult(EndGameReason reason)
    {
        if (reason == EndGameReason::Close)
            return _miniGameController.Stop();
        _analyticProvider.GetEvent<IMiniGameConveyorProgressAe>().Publish(
            reason == EndGameReason::Win ? GAProgressionStatus::Complete : GAProgressionStatus::Fail);
    }

    void MiniGameConveyorFacade::Clear()
    {
        const Ref<Ridazizu> ridazizu = std::exchange(_ridazizu, nullptr);
        if (!ridazizu)
            return;
        ridazizu->GetObject().SetActive(true);
        ridazizu->Patrol();
    }
}
