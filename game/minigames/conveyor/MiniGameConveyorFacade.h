/*
 * Ties the shared minigame flow to the conveyor: beginning a game starts the controller, and its
 * outcome goes back through EndGame as a win or a loss. Clear leaves nothing to undo here.
 */
#pragma once

#include "game/minigames/MinigameFacade.h"
#include "game/minigames/conveyor/MiniGameController.h"

class AnalyticProvider;

namespace MiniGameConveyor
{
    // The player stays in the level; only his hunters keep out of it.
    class MiniGameConveyorFacade : public Extends<MinigameFacade>
    {
    public:
        MiniGameConveyorFacade(
            MinigameHelper& helper, MiniGameController& miniGameController, AnalyticProvider& analyticProvider);

    private:
        Task<bool> Prepare() override;
        void Begin() override { _miniGameController.Start(); }
        void ShowResult(EndGameReason reason) override;
        void Clear() override {}
        void OnWin() { EndGame(EndGameReason::Win); }
        void OnLose() { EndGame(EndGameReason::Lose); }

        MiniGameController& _miniGameController;
        AnalyticProvider& _analyticProvider;
    };
}
