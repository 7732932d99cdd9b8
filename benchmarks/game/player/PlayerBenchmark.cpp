#include "benchmarks/game/GameRun.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>

namespace
{
    // A frame of the test level's garden with nobody in it, and with the player running in circles.
    void PlayersFrame(benchmark::State& state)
    {
        GameRun run("TestScene");
        Application& game = run.game;
        Scene& scene = *game.GetScenes().GetActive();
        for (const char* id : {"walker1", "walker2", "door1", "door2", "lift", "ball", "ring", "fountain"})
            scene.FindById(id)->SetActive(false);
        scene.FindById("player")->SetPosition({-8, 0, 7.5f});
        const bool isThere = state.range(0) == 1;
        scene.FindById("player")->SetActive(isThere);
        Input::Key("W", isThere);
        Input::Key("E", isThere);
        for (auto _ : state)
            game.Step();
        Input::ReleaseAll();
    }
    BENCHMARK(PlayersFrame)->ArgName("player")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
}
