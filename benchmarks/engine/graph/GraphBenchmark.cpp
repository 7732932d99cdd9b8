#include "engine/graph/Graph.h"

#include <benchmark/benchmark.h>

namespace
{
    // A flow through a hundred nodes, each with two wired inputs.
    void FlowThroughNodes(benchmark::State& state)
    {
        std::string nodes
            = R"("begin": {"FunctionNode": {}}, "yes": {"NotNode": {"Flag": false}}, "name": {"GetVariableNode": {"Name": "key"}})",
            flows = "\"begin", values;
        for (int i = 0; i < 100; ++i)
        {
            const std::string name = "n" + std::to_string(i);
            nodes += ", \"" + name + "\": {\"SetVariableNode\": {}}";
            flows += " > " + name;
            values += (i == 0 ? "\"name > " : ", \"name > ") + name + ".Name\", \"yes > " + name + ".Value\"";
        }
        GraphAsset asset;
        JsonReading reading;
        asset.document = JsonDocument::Parse("{\"variables\": {\"key\": \"it\"}, \"nodes\": {" + nodes
                + "}, \"flows\": [" + flows + "\"], \"values\": [" + values + "]}",
            reading);
        Graph graph(asset, reading);
        Container container;
        graph.Start(container);
        for (auto _ : state)
            graph.CallFunction("begin");
        if (!reading.problems.empty())
            state.SkipWithError(reading.problems[0].c_str());
    }
    BENCHMARK(FlowThroughNodes)->Unit(benchmark::kMicrosecond);
}
