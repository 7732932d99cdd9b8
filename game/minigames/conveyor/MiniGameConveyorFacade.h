#pragma once

#include "game/minigames/MinigameFacade.h"
#include "game/minigames/conveyor/MiniGameController.h"

class AnalyticProvider;
class NpcLevelSpawner;
class Ridazizu;

namespace MiniGameConveyor
{
    // The player stays in the level; only the Ridazizu keeps out of it.
    class MiniGameConveyorFacade : public Extends<MinigameFacade>
    {
    public:
        MiniGameConveyorFacade(MinigameHelper& helper, MiniGameController& miniGameController,
            NpcLevelSpawner* npcLevelSpawner, AnalyticProvider& analyticProvider);

    private:
        Task<bool> Prepare() override;
        void Begin() override { _miniGameController.Start(); }
        void ShowResult(EndGameReason reason) override;
        void Clear() override;
        void OnWin() { EndGame(EndGameReason::Win); }
        void OnLose() { EndGame(EndGameReason::Lose); }

        MiniGameController& _miniGameController;
        NpcLevelSpawner* _npcLevelSpawner;
        AnalyticProvider& _analyticProvider;
        Ref<Ridazizu> _ridazizu; // while he keeps out
    };
}
