#include "game/player/RebornHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/ai/Hunt.h"
#include "tests/game/ai/LongRun.h"

namespace
{
    struct Crowd : Object
    {
        std::vector<Walker> walkers;
    };
    Task<> Spawn(Scene& scene, Crowd& crowd, int count)
    {
        auto& pool = scene.GetContainer().Resolve<ViewPool>();
        for (int i = 0; i < count; ++i)
            crowd.walkers.push_back(
                {co_await pool.PopAsync<BaseAI>("Ridazizu", {float(i) * 1.5f - 8, 0, -0.5f}, Quaternion()), {}});
    }

    // HUNT_SECONDS=600 makes it ten minutes, with twelve hunters.
    TEST(LongHunt, ACrowdOfHuntersNeverGetsStuck)
    {
        const char* given = std::getenv("HUNT_SECONDS");
        const int seconds = given == nullptr ? 40 : std::atoi(given);
        Hunt hunt(5);
        Crowd crowd;
        crowd.walkers.push_back({hunt.ridazizu, {}});
        Spawn(hunt.GetScene(), crowd, given == nullptr ? 3 : 11);
        std::vector<Ref<Transform>> route;
        for (const char* id : {"yard", "bedroom", "kitchen", "orchard", "rim", "gate", "gallery", "water"})
            route.emplace_back(hunt.Find("ground/" + std::string(id)));
        for (Walker& each : crowd.walkers)
            each.npc->SetPatrolPoints(route);

        hunt.PlacePlayer({0, 0, 0});
        Runner runner{hunt.player->GetTransform(), {13, 0, 10}};
        auto& windows = hunt.game.GetContainer().Resolve<IWindowHandler>();
        int catches = 0;
        std::map<StateAiType, int> kinds;
        for (int frame = 0; frame < seconds * 60; ++frame)
        {
            if (!hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught))
                runner.Run(3.4f / 60);
            hunt.Step();
            if (windows.IsOpen(WindowType::PopupReborn))
            {
                ++catches;
                hunt.Get<RebornHandler>().Reborn();
                for (Walker& each : crowd.walkers)
                    if (each.npc->CurrentState().StateType() == StateAiType::CatchPlayer)
                        each.npc->SetParalyzed(StunType::Hit);
                hunt.PlacePlayer(runner.AnyPlace());
                runner.way.clear();
            }
            for (Walker& each : crowd.walkers)
            {
                each.Watch(frame / 60.0);
                ++kinds[each.npc->CurrentState().StateType()];
            }
        }
        EXPECT_GT(catches, 0);
        for (const Walker& each : crowd.walkers)
            EXPECT_LT(each.longest, 10);
        if (given != nullptr)
            for (const auto& [kind, frames] : kinds)
                std::printf("%s %.1f s\n", boost::describe::enum_to_string(kind, "?"), frames / 60.0);
    }
}
