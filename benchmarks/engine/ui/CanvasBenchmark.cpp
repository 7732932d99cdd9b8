#include "engine/scene/Template.h"
#include "engine/ui/Text.h"

#include <benchmark/benchmark.h>

namespace
{
    // Three windows as large as the game has them.
    struct Windows
    {
        FrameLoop loop;
        Scene scene{nullptr};
        SceneObject* window = nullptr;
        Windows()
        {
            scene.Open();
            for (int i = 0; i < 3; ++i)
            {
                SceneObject& canvas = scene.Add("canvas");
                canvas.Add<Canvas>();
                window = &Assets::Load<Template>("ControlsShow")->Instantiate(scene, &canvas);
            }
            for (int i = 0; i < 5; ++i)
                loop.Step(1.0 / 60);
        }
    };

    void CanvasIdle(benchmark::State& state)
    {
        Windows windows;
        for (auto _ : state)
            Canvas::UpdateAll();
    }
    BENCHMARK(CanvasIdle);

    void CanvasOneTextChanges(benchmark::State& state)
    {
        Windows windows;
        auto* text = windows.window->FindInChildren<Text>();
        for (int i = 0; auto _ : state)
        {
            text->SetText("Every control " + std::to_string(++i % 60));
            Canvas::UpdateAll();
        }
    }
    BENCHMARK(CanvasOneTextChanges);

    void CanvasWindowMoves(benchmark::State& state)
    {
        Windows windows;
        for (float x = 0; auto _ : state)
        {
            windows.window->SetLocalPosition({x = x > 300 ? 0 : x + 1, 0, 0});
            Canvas::UpdateAll();
        }
    }
    BENCHMARK(CanvasWindowMoves);
}
