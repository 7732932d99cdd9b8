/*
 * Joins the bottle game to the shared minigame facade: the controller's win and loss are passed to
 * OnWin and OnLose, and the reason for the end becomes either a stop or a progress event.
 */
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"

#include "game/minigames/MinigameEvents.h"

namespace MiniGameConveyor
{
    MiniGameConveyorFacade::MiniGameConveyorFacade(
        MinigameHelper& helper, MiniGameController& miniGameController, AnalyticProvider& analyticProvider)
        : Extends(FacadeMinigame::Conveyor, helper)
        , _miniGameController(miniGameController)
        , _analyticProvider(analyticProvider)
    {
        _miniGameController.WinMiniGame.Add(this, &MiniGameConveyorFacade::OnWin);
        _miniGameController.LoseMiniGame.Add(this, &MiniGameConveyorFacade::OnLose);
    }

    Task<bool> MiniGameConveyorFacade::Prepare()
    {
        Helper.DisableHunters();
        co_return true;
    }

    void MiniGameConveyorFacade::ShowResult(EndGameReason reason)
    {
        // Closing stops the run and publishes nothing. A win or loss needs no Stop here, since the
        // controller's End does that itself.
        if (reason == EndGameReason::Close)
            return _miniGameController.Stop();
        // Whatever isn't a win is published as a failure.
        _analyticProvider.GetEvent<IMiniGameConveyorProgressAe>().Publish(
            reason == EndGameReason::Win ? GAProgressionStatus::Complete : GAProgressionStatus::Fail);
    }
}
