#include "benchmarks/game/GameRun.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/devtools/TestAmbush.h"
#include "game/level/hazards/CheckingObstacleCatching.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/ViewPool.h"

#include <benchmark/benchmark.h>

#include <fstream>

namespace
{
    struct Crowd : Object
    {
        std::vector<Ridazizu*> hunters;
    };
    Task<> Spawn(ViewPool& pool, Crowd& crowd, int count)
    {
        for (int i = 0; i < count; ++i)
        {
            const Vector3 place{float(i % 10) * 2 - 9, 0, float(i / 10) * -1.5f};
            crowd.hunters.push_back(co_await pool.PopAsync<Ridazizu>("Ridazizu", place, {}));
        }
    }

    double Megabytes() // of memory in use
    {
        long pages = 0;
        std::ifstream("/proc/self/statm").ignore(100, ' ') >> pages;
        return double(pages) * double(sysconf(_SC_PAGESIZE)) / 1e6;
    }

    // A frame of the hunting ground, in which everybody runs after a player who circles and is never caught.
    void Hunt(benchmark::State& state)
    {
        GameRun run("HuntingGround", 0);
        Application& game = run.game;
        NpcLevelSpawner* spawner = nullptr;
        while (spawner == nullptr || !spawner->IsInit())
        {
            game.Step();
            if (Scene* scene = game.GetScenes().GetActive())
                spawner = scene->GetContainer().Find<NpcLevelSpawner>();
        }
        Container& container = game.GetScenes().GetActive()->GetContainer();
        auto& player = container.Resolve<PlayerControllerNew>();
        game.GetScenes().GetActive()->Find<TestAmbush>()->Destroy(); // or another one would come
        spawner->Ridazizu()->SetActiveAi(false);
        Crowd crowd;
        Spawn(container.Resolve<ViewPool>(), crowd, int(state.range(0)));
        for (Ridazizu* each : crowd.hunters)
            each->GetObject().FindInChildren<CheckingObstacleCatching>()->GetObject().SetActive(false);
        float angle = 0;
        const auto step = [&]
        {
            angle += 0.5f / 60;
            player.StopPlayer();
            player.GetTransform().SetPosition({5 + std::cos(angle) * 4, 0, -1 + std::sin(angle) * 3});
            for (Ridazizu* each : crowd.hunters)
                each->SetTarget(&player);
            game.Step();
        };
        for (int i = 0; i < 200; ++i)
            step();
        double hunting = 0;
        const double before = Megabytes();
        for (auto _ : state)
        {
            step();
            for (const Ridazizu* each : crowd.hunters)
                hunting += IsChasing(each->CurrentState().StateType());
        }
        state.counters["MB"] = Megabytes();
        state.counters["growthMB"] = Megabytes() - before;
        state.counters["hunting"] = hunting / double(state.iterations());
    }
    BENCHMARK(Hunt)->Arg(0)->Arg(20)->Arg(40)->Unit(benchmark::kMillisecond);
}
