#include "benchmarks/game/GameRun.h"
#include "game/devtools/cheats/CheatLogsTabView.h"
#include "game/devtools/cheats/CheatPanel.h"
#include "game/devtools/cheats/DebugLogReceiverHolder.h"
#include "game/devtools/overlays/FrameTimingDisplay.h"

#include <benchmark/benchmark.h>

namespace
{
    // A frame with the panel and both displays may take 0.1 milliseconds more than without any tools.
    void FrameWithTools(benchmark::State& state, bool isWithTools)
    {
        GameRun run("Level1", 300, isWithTools);
        if (isWithTools)
        {
            run.game.GetContainer().Resolve<FPSDisplay>().SetEnabled(true);
            run.game.GetContainer().Resolve<FrameTimingDisplay>().SetEnabled(true);
        }
        for (auto _ : state)
            run.game.Step();
    }
    BENCHMARK_CAPTURE(FrameWithTools, None, false)->Unit(benchmark::kMillisecond)->Iterations(2000);
    BENCHMARK_CAPTURE(FrameWithTools, All, true)->Unit(benchmark::kMillisecond)->Iterations(2000);

    // At most 20 milliseconds, the frame in which it is laid out included.
    void OpenFullLog(benchmark::State& state)
    {
        GameRun run("TestScene", 300, true);
        Scene& scene = *run.game.GetScenes().GetActive();
        auto& logs = run.game.GetContainer().Resolve<DebugLogReceiverHolder>();
        logs.Logs().clear();
        for (std::size_t i = 0; i < DebugLogReceiverHolder::MaxLogs; ++i)
            logs.LogMessageReceived("the message number " + std::to_string(i) + ", about as long as messages are",
                std::string(8, '\n') + std::string(400, 's'), LogType::Warning);
        scene.Find<CheatPanelView>(true)->ShowWindow();
        auto& page = *scene.Find<CheatLogsTabView>(true);
        for (auto _ : state)
        {
            page.Show();
            run.game.Step();
            state.PauseTiming();
            page.Hide();
            run.game.Step();
            state.ResumeTiming();
        }
    }
    BENCHMARK(OpenFullLog)->Unit(benchmark::kMillisecond)->Iterations(50);
}
