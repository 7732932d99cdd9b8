#include "engine/platform/Application.h"
#include "engine/render/Graphics.h"
#include "game/core/ZanthorProjectInstaller.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/hud/HudHandler.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

namespace
{
    // A drawn frame of a level without its HUD (0), and with all of it and the live map (1).
    void DrawHud(benchmark::State& state)
    {
        const auto folder = std::filesystem::temp_directory_path() / ("hudbench" + std::to_string(getpid()));
        ApplicationOptions options;
        options.isHeadless = options.isScripted = true;
        options.data = folder;
        options.scene = "TestScene";
        options.seed = 1;
        {
            Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
            for (int i = 0; i < 200; ++i)
                game.Step();
            Container& container = game.GetScenes().GetActive()->GetContainer();
            if (!container.Resolve<IWindowHandler>().IsOpen(WindowType::BeltView))
                return state.SkipWithError("the HUD isn't open");
            container.Resolve<HudHandler>().SetHudActive(state.range(0) != 0);
            for (auto _ : state)
            {
                game.Step();
                Graphics::Get()->TakePicture();
            }
        }
        std::filesystem::remove_all(folder);
    }
    BENCHMARK(DrawHud)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
