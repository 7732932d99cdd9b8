#include "engine/platform/Application.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/ZanthorProjectInstaller.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/game/data/SaveFolder.h"

#include <benchmark/benchmark.h>

namespace
{
    // A frame of a level with everybody in it; the Ridazizu runs to where the player stands, but lets him be.
    void LevelFrame(benchmark::State& state, const char* scene)
    {
        const SaveFolder saves;
        ApplicationOptions options;
        options.isHeadless = options.isScripted = true;
        options.data = saves.path;
        options.scene = scene;
        Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
        for (int i = 0; i < 300; ++i)
            game.Step();
        Container& container = game.GetScenes().GetActive()->GetContainer();
        const Vector3 place = container.Resolve<PlayerControllerNew>().GetTransform().GetPosition();
        const Ref<Ridazizu> hunter = container.Resolve<NpcLevelSpawner>().Ridazizu();
        if (hunter)
            hunter->SetIgnorePlayer(true);
        if (auto* policeman = container.Resolve<NpcLevelSpawner>().Policeman())
            policeman->SetIgnorePlayer(true);
        int frame = 0;
        for (auto _ : state)
        {
            if (hunter && ++frame % 60 == 0)
                hunter->WalkToDestination(place);
            game.Step();
        }
    }
    BENCHMARK_CAPTURE(LevelFrame, TestScene, "TestScene")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, City, "ZuzeRuze")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Laboratory, "RoviZav")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, House, "Level1")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Basement, "Level2")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Spaceport, "Level3")->Unit(benchmark::kMillisecond);
}
