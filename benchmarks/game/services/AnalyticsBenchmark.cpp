#include "benchmarks/game/GameRun.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/events/EventAggregator.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/hazards/CheckingObstacleCatching.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/analytics/HunterHandlers.h"
#include "game/player/PlayerControllerNew.h"

#include <benchmark/benchmark.h>

#include <ctime>
#include <random>

namespace
{
    // Takes the handlers of analytics events out of a level, and puts them back.
    struct Reports
    {
        explicit Reports(Container& level)
            : provider(level.Resolve<AnalyticProvider>())
            , bus(level.Resolve<EventAggregator>())
            , sources(level.ResolveAll<IEventFactory>())
            , caught(level.Resolve<CaughtEnemyDesignAnalyticHandler>())
            , chase(level.Resolve<ChasePlayerDesignAnalyticHandler>())
            , effect(level.Resolve<EffectEntityDesignAnalyticHandler>())
        {
        }
        void Set(bool areHeard)
        {
            provider.Remove(sources);
            provider.Add(areHeard ? sources : std::vector<IEventFactory*>());
            const auto set = [&]<class Event>(Event* handler)
            { areHeard ? bus.Subscribe<Event>(handler) : bus.UnSubscribe<Event>(handler); };
            set.operator()<IEnemyCaughtEvent>(&caught);
            set.operator()<IEnemyChaseEvent>(&chase);
            set.operator()<IEnemyEffectEvent>(&effect);
        }
        AnalyticProvider& provider;
        EventAggregator& bus;
        std::vector<IEventFactory*> sources;
        CaughtEnemyDesignAnalyticHandler& caught;
        ChasePlayerDesignAnalyticHandler& chase;
        EffectEntityDesignAnalyticHandler& effect;
    };

    // A frame of the house with everybody after a player who circles in the street and is never caught: the Ridazizu
    // comes out of his open gate. Half of the frames, drawn by lot, go unreported: what reports cost more stands under
    // "extra", in milliseconds.
    void ReportedHunt(benchmark::State& state)
    {
        GameRun run("Level1");
        Application& game = run.game;
        Container& level = game.GetScenes().GetActive()->GetContainer();
        auto& player = level.Resolve<PlayerControllerNew>();
        auto& characters = level.Resolve<NpcLevelSpawner>();
        Ridazizu& ridazizu = *characters.Ridazizu();
        Policeman& policeman = *characters.Policeman();
        level.Resolve<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode::Insane);
        level.Resolve<CrossSceneObjectsHolder>().Get<SceneObject>("GateLock")->Find<LockBase>()->ForceOpen();
        ridazizu.SetIgnorePlayer(false);
        ridazizu.SetPositionAndRotation({-4, 0, -12}, Quaternion());
        const std::vector<BaseAI*> hunters{&ridazizu, &policeman};
        for (BaseAI* each : hunters)
            if (auto* catching = each->GetObject().FindInChildren<CheckingObstacleCatching>())
                catching->GetObject().SetActive(false);
        Reports reports(level);
        const Vector3 middle{4, 0, -13};
        std::minstd_rand lots;
        double milliseconds[2] = {}, frames[2] = {}, hunting = 0;
        float angle = 0;
        for (auto _ : state)
        {
            const bool areHeard = lots() % 2 == 0;
            reports.Set(areHeard);
            angle += 0.5f / 60;
            player.StopPlayer();
            player.GetTransform().SetPosition(middle + Vector3{std::cos(angle) * 2, 0, std::sin(angle) * 2});
            ridazizu.SetTarget(&player);
            if (!IsChasing(policeman.CurrentState().StateType()))
                policeman.OnEvent(EventTag<IPolicemanAlertEvent>(), middle, true);
            if (Distance(policeman.GetTransform().GetPosition(), middle) < 6) // or he would catch him
                policeman.SetPositionAndRotation({34, 0, -12}, Quaternion());
            const std::clock_t before = std::clock(); // not what others take of the processor
            game.Step();
            milliseconds[areHeard] += double(std::clock() - before) * 1000 / CLOCKS_PER_SEC;
            ++frames[areHeard];
            for (const BaseAI* each : hunters)
                hunting += IsChasing(each->CurrentState().StateType());
        }
        state.counters["extra"] = milliseconds[true] / frames[true] - milliseconds[false] / frames[false];
        state.counters["hunting"] = hunting / double(state.iterations());
    }
    BENCHMARK(ReportedHunt)->Unit(benchmark::kMillisecond)->Iterations(20000);
}
