#include "engine/graph/Graph.h"
#include "engine/scene/Scene.h"
#include "tests/game/quests/QuestRun.h"

#include <benchmark/benchmark.h>

namespace
{
    // A level with so many quests, each waiting for a property and for an hour to pass.
    struct QuestLevel : SaveRun
    {
        explicit QuestLevel(int quests)
            : SaveRun(InstallSavedGame)
        {
            std::string views, nodes, flows;
            for (int i = 1; i <= quests; ++i)
            {
                const std::string number = std::to_string(i), comma = i == 1 ? "" : ", ";
                views += comma + "{\"id\": " + number + "}";
                nodes += ", \"quest" + number
                    + "\": {\"QuestMacroNodeWrapper\": {\"macro\": \"Wait\", \"id\": " + number + "}}";
                flows += comma + "\"start > quest" + number + ".Begin\"";
            }
            content.Write("resources/Zanthor2QuestViewDataBase.json", "{\"questViewInfo\": [" + views + "]}");
            content.Write("graphs/Wait.json", R"({"nodes": {"Begin": {"EntryNode": {}}, "Done": {"ExitNode": {}},
                "accept": {"SetQuestStatusNode": {"QuestStatus": "Accepted"}}, "split": {"SplitQuest": {"portCount": 2}},
                "seen": {"ConditionHubNode": {"conditionEntities": ["it"],
                    "it": {"HasPropertyConditionNode": {"propertyName": "seen"}}}},
                "late": {"ConditionHubNode": {"conditionEntities": ["it"], "it": {"TimeConditionNode": {"time": 3600}}}},
                "both": {"WaitAllQuestNode": {"inputPortsCount": 2}},
                "complete": {"SetQuestStatusNode": {"QuestStatus": "Completed"}}},
                "flows": ["Begin > accept > split", "split.0 > seen", "split.1 > late", "seen.True > both.In0",
                    "late.True > both.In1", "both > complete > Done"]})");
            JsonReading reading;
            asset.document = JsonDocument::Parse(
                "{\"nodes\": {\"start\": {\"GraphStartNode\": {}}" + nodes + "}, \"flows\": [" + flows + "]}", reading);
        }
        ~QuestLevel() { graph.reset(); }
        void Begin()
        {
            JsonReading reading;
            graph = std::make_unique<Graph>(asset, reading);
            graph->Start(scene.GetContainer());
        }
        QuestContent content;
        GraphAsset asset;
        Scene scene{&container};
        std::unique_ptr<Graph> graph;
    };

    void StartQuests(benchmark::State& state)
    {
        const SaveFolder saves;
        QuestLevel level(int(state.range(0)));
        for (auto _ : state)
            level.Begin();
    }
    BENCHMARK(StartQuests)->Arg(30)->Unit(benchmark::kMillisecond);

    // They are woken, they don't ask: 200 conditions cost a frame no more than none.
    void FrameWithWaitingConditions(benchmark::State& state)
    {
        const SaveFolder saves;
        QuestLevel level(int(state.range(0)) / 2);
        level.Begin();
        level.Step(3);
        for (auto _ : state)
        {
            level.Step();
            level.graph->Step();
        }
    }
    BENCHMARK(FrameWithWaitingConditions)->Arg(0)->Arg(200)->Unit(benchmark::kMicrosecond);
}
