#include "engine/platform/Application.h"
#include "game/core/ZanthorProjectInstaller.h"
#include "game/ui/framework/IWindowController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "tests/game/data/SaveFolder.h"

#include <benchmark/benchmark.h>

namespace
{
    // A window that was open before, in the running test level: until its picture stands.
    void OpenPooledWindow(benchmark::State& state, WindowType type)
    {
        const SaveFolder folder;
        ApplicationOptions options;
        options.isHeadless = options.isScripted = true;
        options.data = folder.path;
        options.scene = "TestScene";
        Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
        auto& windows = game.GetContainer().Resolve<IWindowHandler>();
        const auto stepUntil = [&](const std::function<bool()>& holds)
        {
            for (int i = 0; i < 1000 && !holds(); ++i)
                game.Step();
        };
        stepUntil([&] { return windows.IsOpen(WindowType::HudControlBar); });
        windows.OpenWindow(type);
        stepUntil([&] { return windows.IsOpen(type); });
        windows.CloseWindow(type);
        for (auto _ : state)
        {
            windows.OpenWindow(type);
            Canvas::UpdateAll();
            state.PauseTiming();
            if (!windows.IsOpen(type))
                state.SkipWithError("it isn't open at once");
            windows.CloseWindow(type);
            game.Step();
            state.ResumeTiming();
        }
    }
    BENCHMARK_CAPTURE(OpenPooledWindow, Settings, WindowType::SettingsPopup)->Unit(benchmark::kMicrosecond);
    BENCHMARK_CAPTURE(OpenPooledWindow, Message, WindowType::PopupText)->Unit(benchmark::kMicrosecond);
}
