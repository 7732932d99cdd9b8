#include "benchmarks/game/GameRun.h"
#include "engine/scene/Template.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/ViewPool.h"

#include <benchmark/benchmark.h>

namespace
{
    struct Ground : GameRun
    {
        Ground()
            : GameRun("HuntingGround", 0)
        {
            while (Spawner() == nullptr || !Spawner()->IsInit())
                game.Step();
        }
        NpcLevelSpawner* Spawner()
        {
            Scene* scene = game.GetScenes().GetActive();
            return scene == nullptr ? nullptr : scene->GetContainer().Find<NpcLevelSpawner>();
        }
        SceneObject& Place(const std::string& name, const Vector3& at)
        {
            return Assets::Load<Template>(name)->Instantiate(
                GetScene(), nullptr, [&](SceneObject& made) { made.SetPosition(at); });
        }
    };

    // A frame of a level with so many usable and dangerous things in it, none of which has anything to do.
    void ThingsAtRest(benchmark::State& state)
    {
        Ground ground;
        const std::vector<std::string> kinds{"SecurityCamera", "Turret", "ElectricFloor", "ToxicSmoke", "ShockPost",
            "ButtonLift", "Chest", "LevelTeleport", "SpaceShooterArcade", "HouseWindow", "SaveTerminal", "LoudBucket"};
        for (int i = 0; i < state.range(0); ++i)
            ground.Place(kinds[std::size_t(i) % kinds.size()], {float(i % 20) * 5 - 50, 0, 40 + float(i / 20) * 5});
        for (int i = 0; i < 300; ++i)
            ground.game.Step();
        for (auto _ : state)
            ground.game.Step();
    }
    BENCHMARK(ThingsAtRest)->Arg(0)->Arg(300)->Unit(benchmark::kMillisecond);

    Task<> Spawn(ViewPool& pool, int count)
    {
        for (int i = 0; i < count; ++i)
            co_await pool.PopAsync<Ridazizu>("Ridazizu", {float(i) * 2 - 9, 0, -0.5f}, {});
    }

    // The frame in which ten doors begin to turn, on the ground where ten hunters walk.
    void DoorsBeginToTurn(benchmark::State& state)
    {
        Ground ground;
        Spawn(ground.GetScene().GetContainer().Resolve<ViewPool>(), 10);
        std::vector<DoorBase*> doors;
        for (int i = 0; i < 10; ++i)
            doors.push_back(ground.Place("Door", {float(i) * 2.2f - 10, 0, -5}).FindInChildren<DoorBase>());
        auto& player = ground.GetScene().GetContainer().Resolve<PlayerControllerNew>();
        player.StopPlayer();
        const auto rest = [&]
        {
            for (int i = 0; i < 120; ++i)
            {
                player.GetTransform().SetPosition({0, 40, 0}); // out of the hunters' reach
                ground.game.Step();
            }
        };
        rest();
        for (auto _ : state)
        {
            for (DoorBase* each : doors)
                each->IsOpened() ? each->Close() : each->Open();
            const auto start = std::chrono::steady_clock::now();
            ground.game.Step();
            state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
            rest();
        }
    }
    BENCHMARK(DoorsBeginToTurn)->UseManualTime()->Iterations(20)->Unit(benchmark::kMillisecond);
}
