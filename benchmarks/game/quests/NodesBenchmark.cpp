#include "benchmarks/game/GameRun.h"
#include "engine/graph/Graph.h"
#include "engine/scene/Template.h"
#include "tests/game/quests/NodeExamples.h"

#include <benchmark/benchmark.h>

namespace
{
    // A frame of the test level without quest nodes, and with each of them ten times, those that can wait waiting.
    void FrameWithNodes(benchmark::State& state)
    {
        GameRun run("TestScene");
        Application& game = run.game;
        Scene& scene = *game.GetScenes().GetActive();
        for (const char* id : {"walker1", "walker2", "door1", "door2", "lift", "ball", "ring", "fountain", "hunt"})
            scene.FindById(id)->SetActive(false);
        Template things;
        JsonReading reading;
        Records::ReadText(nodeThings, reading, [&](const JsonIn& in) { things.Read(in); });
        auto& runner = things.Instantiate(scene).Add<GraphRunner>();
        runner.variables.Set("things", Ref<SceneObject>(runner.GetObject()));
        std::string nodes;
        for (int i = 0; i < int(state.range(0)); ++i)
            for (const NodeExample& each : nodeExamples)
                nodes += (nodes.empty() ? "\"" : ", \"") + std::string(each.node) + std::to_string(i) + "\": {\""
                    + each.node + "\": {" + each.settings + "}}";
        auto asset = std::make_shared<GraphAsset>();
        asset->document = JsonDocument::Parse("{\"nodes\": {" + nodes + "}}", reading);
        runner.SetGraph(asset);
        game.Step();
        for (int i = 0; i < int(state.range(0)); ++i)
            for (const NodeExample& each : nodeExamples)
                if (each.isLasting)
                    for (const GraphPort* port : runner.GetGraph()->FindNode(each.node + std::to_string(i))->GetPorts())
                        if (const auto* in = dynamic_cast<const FlowIn*>(port); in != nullptr && in->id != "Stop")
                            Log::Guard([&] { in->handler({}); });
        for (int i = 0; i < 300; ++i)
            game.Step();
        const double before = FrameLoop::Current().GetClock().time;
        for (auto _ : state)
            game.Step();
        if (FrameLoop::Current().GetClock().time == before)
            state.SkipWithError("the game is paused");
    }
    BENCHMARK(FrameWithNodes)->ArgName("of each")->Arg(0)->Arg(10)->Unit(benchmark::kMicrosecond);
}
