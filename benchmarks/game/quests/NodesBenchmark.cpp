#include "engine/graph/Graph.h"
#include "engine/platform/Application.h"
#include "engine/scene/Template.h"
#include "game/core/ZanthorProjectInstaller.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/game/quests/NodeExamples.h"

#include <benchmark/benchmark.h>

namespace
{
    JsonDocument Parse(const std::string& nodes, const std::string& flows, const std::string& values = {})
    {
        JsonReading reading;
        return JsonDocument::Parse(
            "{\"nodes\": {" + nodes + "}, \"flows\": [" + flows + "], \"values\": [" + values + "]}", reading);
    }

    // A flow through a hundred nodes, each with two wired inputs.
    void FlowThroughNodes(benchmark::State& state)
    {
        std::string nodes = R"("begin": {"FunctionNode": {}}, "yes": {"NotNode": {"Flag": false}})", values,
                    flows = "\"begin";
        for (int i = 0; i < 100; ++i)
        {
            const std::string name = "n" + std::to_string(i);
            nodes += ", \"" + name + "\": {\"IfEqualsNode\": {}}";
            flows += " > " + name;
            values += (i == 0 ? "" : ", ") + ("\"yes > " + name) + ".Bool1\", \"yes > " + name + ".Bool2\"";
        }
        GraphAsset asset;
        asset.document = Parse(nodes, flows + "\"", values);
        JsonReading reading;
        Graph graph(asset, reading);
        Container container;
        graph.Start(container);
        for (auto _ : state)
            graph.CallFunction("begin");
    }
    BENCHMARK(FlowThroughNodes)->Unit(benchmark::kMicrosecond);

    // A frame of the test level without quest nodes, and with each of them ten times, those that can wait waiting.
    void FrameWithNodes(benchmark::State& state)
    {
        const SaveFolder saves;
        ApplicationOptions options;
        options.isHeadless = options.isScripted = true;
        options.data = saves.path;
        options.scene = "TestScene";
        Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
        for (int i = 0; i < 300; ++i)
            game.Step();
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
                nodes += (nodes.empty() ? "\"" : ", \"") + std::string(each.node) + std::to_string(i) + "\": {\"" + each.node
                    + "\": {" + each.settings + "}}";
        auto asset = std::make_shared<GraphAsset>();
        asset->document = Parse(nodes, {});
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
        for (auto _ : state)
            game.Step();
    }
    BENCHMARK(FrameWithNodes)->ArgName("of each")->Arg(0)->Arg(10)->Unit(benchmark::kMicrosecond);
}
