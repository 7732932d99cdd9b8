#include "engine/base/Random.h"
#include "game/player/RebornHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/ai/Hunt.h"

namespace
{
    // Runs from one random place of the ground to the next.
    struct Runner
    {
        Transform& self;
        std::vector<Vector3> way;

        static Vector3 AnyPlace() { return {Random::Range(-13.0f, 13.0f), 0, Random::Range(-10.0f, 10.0f)}; }
        void Run(float distance)
        {
            while (way.empty())
            {
                way = Navigation::CalculatePath(self.GetPosition(), AnyPlace()).corners;
                if (way.empty())
                    self.SetPosition({0, 0, 0});
            }
            self.SetPosition(MoveTowards(self.GetPosition(), way.front(), distance));
            if (self.GetPosition() == way.front())
                way.erase(way.begin());
        }
    };

    // How long somebody has been walking on the spot.
    struct Walker
    {
        BaseAI* npc;
        Vector3 place;
        double since = 0, longest = 0;

        void Watch(double now)
        {
            const Vector3 at = npc->GetTransform().GetPosition();
            const StateAiType kind = npc->CurrentState().StateType();
            const bool isWalking = kind == StateAiType::Patrolling || kind == StateAiType::WalkToDestination;
            if (!isWalking || Distance(at, place) > 0.5f)
                place = at, since = now;
            longest = std::max(longest, now - since);
        }
    };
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
        const int seconds = given == nullptr ? 20 : std::atoi(given);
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
        Runner runner{hunt.player->GetTransform(), {}};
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
                hunt.PlacePlayer(Runner::AnyPlace());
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
