#include "benchmarks/game/GameRun.h"
#include "engine/render/Graphics.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

#include <benchmark/benchmark.h>

namespace
{
    // A drawn frame of a level without its HUD (0), and with all of it and the live map (1).
    void DrawHud(benchmark::State& state)
    {
        GameRun run("TestScene", 200);
        Application& game = run.game;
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
    BENCHMARK(DrawHud)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
