#include "game/ai/drones/ScorpionDrone.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/levels/earth/spaceport/DroneCargoAI.h"
#include "game/player/RebornHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/ai/Guards.h"
#include "tests/game/ai/LongRun.h"

#include <fstream>

namespace
{
    long GetMemory() // megabytes
    {
        long whole = 0, resident = 0;
        std::ifstream("/proc/self/statm") >> whole >> resident;
        return resident * 4096 / 1000000;
    }

    // GUARD_SECONDS=600 makes it ten minutes, and tells the memory once a minute.
    TEST(LongGuard, TwelveGuardsNeverGetStuck)
    {
        const char* given = std::getenv("GUARD_SECONDS");
        const int seconds = given == nullptr ? 40 : std::atoi(given);
        Guards guards(3);
        auto& pool = guards.Get<ViewPool>();
        std::vector<Ref<Transform>> beat;
        for (const char* id : {"beat1", "beat3", "probe4", "probe1"})
            beat.emplace_back(guards.Find("ground/" + std::string(id)));
        pool.Pop("Policeman", {-6, 0, -13}, {}, {}, {});
        pool.Pop("Policeman", {-15, 0, -5}, {}, {}, {});
        pool.Pop("ScorpionDrone", {12, 0, 13}, {}, {}, "{\"index\": 1}");
        pool.Pop("CargoDrone", {9, 0, -5}, {}, {}, "{\"energyCellUid\": \"second\"}");
        pool.Pop("CargoDrone", {20, 0, -5}, {}, {}, "{\"energyCellUid\": \"third\"}");
        guards.Get<NpcLevelSpawner>().Ridazizu()->SetActiveAi(true);
        guards.Step(10);
        std::vector<Walker> walkers, drones;
        for (BaseAI* each : guards.GetScene().FindAll<BaseAI>())
        {
            walkers.push_back({each, {}});
            if (!each->HasPatrolPoints())
                each->SetPatrolPoints(beat);
        }
        const std::vector<ProbeAI*> probes = guards.GetScene().FindAll<ProbeAI>();
        drones.resize(probes.size());
        ASSERT_EQ(walkers.size() + drones.size(), 3u + 3 + 1 + 4);

        guards.PlacePlayer({0, 0, 4});
        Runner runner{guards.player->GetTransform(), {21, 0, 15}};
        const auto& state = guards.Get<PlayerStateHolder>();
        auto& windows = guards.game.GetContainer().Resolve<IWindowHandler>();
        int catches = 0;
        for (int frame = 0; frame < seconds * 60; ++frame)
        {
            const double now = frame / 60.0;
            if (!state.HasState(PlayerState::IsCaught) && !state.HasState(PlayerState::IsFrozen))
                runner.Run(2.4f / 60); // slower than they are
            guards.Step();
            const bool isRevived = windows.IsOpen(WindowType::PopupReborn);
            if (isRevived)
                guards.Get<RebornHandler>().Reborn();
            for (Walker& each : walkers)
            {
                each.Watch(now);
                // A stun in time, and the level doesn't begin again.
                if (each.npc->CurrentState().StateType() == StateAiType::CatchPlayer
                    && (isRevived || each.npc->analyticId == "Policeman"))
                {
                    ++catches;
                    each.npc->SetParalyzed(StunType::Hit);
                    guards.PlacePlayer({0, 0, 4});
                    runner.way.clear();
                }
            }
            for (std::size_t i = 0; i < probes.size(); ++i)
                drones[i].Watch(now, probes[i]->GetTransform(), probes[i]->IsFlying());
            if (given != nullptr && frame % 3600 == 0)
                std::printf("%d s: %d catches, %ld MB\n", frame / 60, catches, GetMemory());
        }
        EXPECT_GT(catches, 0);
        for (const Walker& each : walkers)
            EXPECT_LT(each.longest, 10) << each.npc->analyticId;
        for (const Walker& each : drones)
            EXPECT_LT(each.longest, 10) << "a drone";
    }
}
