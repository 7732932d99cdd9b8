#include "tests/SceneText.h"

#include <benchmark/benchmark.h>

namespace
{
    std::string DescribeObjects(int count)
    {
        std::string text = "[";
        for (int i = 0; i < count; ++i)
            text += (i == 0 ? "" : ",")
                + (R"({"id": "thing)" + std::to_string(i) + R"(", "name": "Thing", "position": [)"
                    + std::to_string(i % 50) + ", 0, " + std::to_string(i / 50)
                    + R"(], "rotation": [0, 45, 0], "layer": "Default",
                    "components": [{"MeshRenderer": {"mesh": "Box", "material": "Wood"}}, {"BoxCollider": {"size": [1, 2, 1]}}],
                    "children": [{"name": "Lid", "position": [0, 1, 0]}]})");
        return text + "]";
    }

    // From the text of a file to running objects, and away again.
    void OpenScene(benchmark::State& state)
    {
        const std::string text = DescribeObjects(int(state.range(0)));
        FrameLoop loop;
        for (auto _ : state)
        {
            Scene scene(nullptr);
            ReadScene(scene, text);
            scene.Open();
            loop.Step(0.02);
            scene.Close();
        }
    }
    BENCHMARK(OpenScene)->Arg(1000)->Arg(2000)->Unit(benchmark::kMillisecond);
}
