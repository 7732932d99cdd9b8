#include "engine/platform/Application.h"
#include "game/core/ZanthorProjectInstaller.h"
#include "game/devtools/cheats/CheatLogsTabView.h"
#include "game/devtools/cheats/CheatPanel.h"
#include "game/devtools/cheats/DebugLogReceiverHolder.h"
#include "game/devtools/overlays/FrameTimingDisplay.h"
#include "tests/game/data/SaveFolder.h"

#include <benchmark/benchmark.h>

namespace
{
    struct ToolsRun
    {
        SaveFolder saves;
        Application game;
        ToolsRun(const std::string& scene, bool isWithTools)
            : game(OptionsFor(scene, isWithTools, saves.path),
                [](Container& project) { project.Install<ZanthorProjectInstaller>(); })
        {
            for (int i = 0; i < 300; ++i)
                game.Step();
        }
        static ApplicationOptions OptionsFor(const std::string& scene, bool isWithTools, const Files::Path& data)
        {
            ApplicationOptions options;
            options.isHeadless = options.isScripted = true;
            options.isWithTools = isWithTools;
            options.data = data;
            options.scene = scene;
            return options;
        }
    };

    // A frame with the panel and both displays may take 0.1 milliseconds more than without any tools.
    void FrameWithTools(benchmark::State& state, bool isWithTools)
    {
        ToolsRun run("Level1", isWithTools);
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
        ToolsRun run("TestScene", true);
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
