#include "benchmarks/game/GameRun.h"
#include "game/level/MinigamesMediator.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"
#include "game/minigames/crane/MinigameCraneFacade.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/minigames/lever/MinigameLeverFacade.h"
#include "game/minigames/pipes/MiniGamePipesGrid.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "game/ui/framework/WindowType.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace
{
    // A frame of a game that nobody interferes with, so that it fills up; compare with LevelFrame.
    template <class Facade>
    void MinigameFrame(benchmark::State& state, const char* scene)
    {
        GameRun run(scene);
        Container& project = run.game.GetContainer(); // nothing is explained any more
        project.Resolve<CamerasMiniGameTutorialHolder>().Data().passedStages = {TutorialStage::First,
            TutorialStage::Second, TutorialStage::Third, TutorialStage::Fourth, TutorialStage::Fifth};
        if (auto* crane = run.game.GetScenes().GetActive()->GetContainer().Find<MinigameCraneTutorialDataHolder>())
            crane->Data().IsComplete = true;
        auto& facade = run.Get<Facade>();
        facade.StartGame();
        run.Step(60);
        double longest = 0;
        int frames = 0;
        for (auto _ : state)
        {
            const std::clock_t start = std::clock(); // not what others take of the processor
            run.game.Step();
            longest = std::max(longest, double(std::clock() - start) * 1000 / CLOCKS_PER_SEC);
            if constexpr (std::is_same_v<Facade, CamerasMiniGameFacade>)
                if (++frames % 30 == 0)
                    facade.NextCamera();
        }
        state.counters["longest"] = longest;
        if (!facade.IsInProgress())
            state.SkipWithError("it has ended");
    }
    void CraneFrame(benchmark::State& state) { MinigameFrame<MinigameCraneFacade>(state, "ZuzeRuze"); }
    BENCHMARK(CraneFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
    void EavesdroppingFrame(benchmark::State& state) { MinigameFrame<MinigameEavesdroppingFacade>(state, "ZuzeRuze"); }
    BENCHMARK(EavesdroppingFrame)->Unit(benchmark::kMillisecond)->Iterations(200);
    void SearchFrame(benchmark::State& state) { MinigameFrame<MinigameFindItemFacade>(state, "ZuzeRuze"); }
    BENCHMARK(SearchFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
    void LeverFrame(benchmark::State& state) { MinigameFrame<MinigameLeverFacade>(state, "RoviZav"); }
    BENCHMARK(LeverFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
    void BottleFrame(benchmark::State& state)
    {
        MinigameFrame<MiniGameConveyor::MiniGameConveyorFacade>(state, "ZuzeRuze");
    }
    BENCHMARK(BottleFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
    void BugsFrame(benchmark::State& state) { MinigameFrame<MinigameBugsFacade>(state, "Level1"); }
    BENCHMARK(BugsFrame)->Unit(benchmark::kMillisecond)->Iterations(900);
    void RobocatFrame(benchmark::State& state) { MinigameFrame<MinigameRobocatFacade>(state, "Level1"); }
    BENCHMARK(RobocatFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
    void DendroidFrame(benchmark::State& state) { MinigameFrame<MiniDendroidFacade>(state, "Level1"); }
    BENCHMARK(DendroidFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
    void CamerasFrame(benchmark::State& state) { MinigameFrame<CamerasMiniGameFacade>(state, "Level1"); }
    BENCHMARK(CamerasFrame)->Unit(benchmark::kMillisecond)->Iterations(900);

    // A turn in a full grid: all ways are looked for anew.
    void PipeTurn(benchmark::State& state)
    {
        GameRun run("TestScene");
        MinigameData data;
        run.Get<MinigamesMediator>().StartMiniGame(WindowType::MiniGameWiresRazad, data);
        run.Step(60);
        const auto cells = run.game.GetScenes().GetActive()->FindAll<MinigamePipesCellView>();
        if (cells.empty())
            return state.SkipWithError("there is no grid");
        for (auto _ : state)
            cells.front()->OnClick.Raise();
    }
    BENCHMARK(PipeTurn)->Unit(benchmark::kMicrosecond);
}
