#include "benchmarks/game/GameRun.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Graphics.h"
#include "game/player/PlayerControllerNew.h"
#include "game/skins/city/CitySkinDataHolder.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace
{
    double Draw() // in milliseconds of all cores together
    {
        const std::clock_t start = std::clock();
        Graphics::Get()->TakePicture();
        return double(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
    }

    // What the player sees of a level at worst, of some places where he can stand; no level should cost more than three
    // times as much as TestScene.
    void DrawLevel(benchmark::State& state, const char* scene, BundleId look = BundleId::Default)
    {
        GameRun run(scene);
        if (look != BundleId::Default)
        {
            run.Get<CitySkinFacade>().PutOn(look);
            run.Step(60);
        }
        Application& game = run.game;
        Transform& player = game.GetScenes().GetActive()->GetContainer().Resolve<PlayerControllerNew>().GetTransform();
        const Vector3 start = player.GetPosition();
        Draw();
        Vector3 worstPlace = start;
        float worstTurn = 0;
        double worst = 0;
        Random::SetSeed(1);
        for (int tries = 0, places = 0; tries < 2000 && places < 24; ++tries)
        {
            const Vector3 about
                = start + Vector3{Random::Range(-40.f, 40.f), Random::Range(-6.f, 8.f), Random::Range(-40.f, 40.f)};
            const NavigationPoint ground = Navigation::SamplePosition(about, 1.5f);
            if (!ground)
                continue;
            ++places;
            for (float turn = 0; turn < 360; turn += 90)
            {
                player.SetPose(ground.position, Quaternion::Euler(0, turn, 0));
                if (const double cost = Draw(); cost > worst)
                    worst = cost, worstPlace = ground.position, worstTurn = turn;
            }
        }
        player.SetPose(worstPlace, Quaternion::Euler(0, worstTurn, 0));
        double cores = 0;
        for (auto _ : state)
            cores += Draw();
        state.counters["cores"] = cores / double(state.iterations());
        state.counters["calls"] = Graphics::Get()->GetFigures().drawCalls;
        state.counters["triangles"] = Graphics::Get()->GetFigures().triangles;
    }
    BENCHMARK_CAPTURE(DrawLevel, TestScene, "TestScene")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(DrawLevel, City, "ZuzeRuze")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(DrawLevel, Laboratory, "RoviZav")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(DrawLevel, House, "Level1")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(DrawLevel, HouseInWinter, "Level1", BundleId::Winter)->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(DrawLevel, BlockHouse, "Level1_Minecraft")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(DrawLevel, Basement, "Level2")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(DrawLevel, Spaceport, "Level3")->Unit(benchmark::kMillisecond);
}
