#include "benchmarks/game/GameRun.h"
#include "game/core/events/EventAggregator.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

#include <benchmark/benchmark.h>

namespace
{
    struct ICounted : IEvent<ICounted, int>
    {
    };
    struct Counter : Implements<ICounted>
    {
        long sum = 0;
        void OnEvent(EventTag<ICounted>, int value) override { sum += value; }
    };
    constexpr int subscribers = 8; // as many as SignalRaise has

    void EventPublish(benchmark::State& state)
    {
        Container container;
        EventAggregator bus({}, container);
        Counter counters[subscribers];
        for (Counter& counter : counters)
            bus.Subscribe<ICounted>(&counter);
        for (auto _ : state)
            bus.Publish<ICounted>(1);
        benchmark::DoNotOptimize(counters[0].sum);
    }
    BENCHMARK(EventPublish);

    // The whole game, from nothing to a main menu that one can use.
    void StartToTheMenu(benchmark::State& state)
    {
        long frames = 0;
        for (auto _ : state)
        {
            GameRun run("StartScene", 0);
            Application& game = run.game;
            game.GetContainer().Resolve<GlobalDataHolder>().Data().privacyPolicyAccepted = true;
            const auto& windows = game.GetContainer().Resolve<IWindowHandler>();
            while (!windows.IsOpen(WindowType::MainMenuCenterBar) || windows.IsOpen(WindowType::Preloader))
                game.Step();
            frames = game.GetLoop().GetClock().frame;
        }
        state.counters["frames"] = double(frames);
    }
    BENCHMARK(StartToTheMenu)->Unit(benchmark::kMillisecond)->MinTime(2);
}
