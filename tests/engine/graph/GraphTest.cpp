#include "engine/graph/ActionTask.h"
#include "engine/graph/BasicNodes.h"
#include "engine/scene/Scene.h"
#include "tests/Story.h"

namespace
{
    struct Bell : Object
    {
        Signal<> rang;
    };
    struct RingNode : GraphNode
    {
        void Inject(Bell& bell) { _bell = &bell; }
        void Ring(Flow flow)
        {
            int count = 0;
            flow.Get("count", count);
            flow.Set("count", count + Times.Get());
            Tell(GetName() + std::to_string(count));
            Out.Call(flow);
        }
        FlowIn In{this, "In", &RingNode::Ring};
        ValueIn<int> Times{this, "Times", 1};
        ValueIn<Ref<SceneObject>> Where{this, "Where"};
        FlowOut Out{this, "Out"};
        Bell* _bell = nullptr;
    };
    REGISTER_NODE(RingNode)
    struct BellRangNode : GraphNode
    {
        void Inject(Bell& bell)
        {
            bell.rang.Add(this, [this] { Fire(Out); });
        }
        FlowOut Out{this, "Out"};
    };
    REGISTER_NODE(BellRangNode)
    struct Legs : Component
    {
    };
    struct WalkTask : ActionTask<Legs>
    {
        void OnExecute() override { Tell("walk"); }
        void OnUpdate() override { EndAction(true); }
    };
    REGISTER_NODE(WalkTask)

    std::unique_ptr<Graph> Build(const std::string& text, std::vector<std::string>* problems = nullptr)
    {
        GraphAsset asset;
        JsonReading reading;
        reading.isStrict = true;
        asset.document = JsonDocument::Parse(text, reading);
        auto graph = std::make_unique<Graph>(asset, reading);
        if (problems != nullptr)
            *problems = reading.problems;
        else
            EXPECT_EQ(reading.problems, std::vector<std::string>());
        return graph;
    }

    TEST(Graph, FlowsValuesVariablesAndFunctions)
    {
        FrameLoop loop;
        Container container;
        container.Bind<Bell>().To<Bell>();
        auto graph = Build(R"({"variables": {"times": 3},
            "nodes": {"start": {"GraphStartNode": {}}, "times": {"GetVariableNode": {"Name": "times"}},
                "a": {"RingNode": {}}, "b": {"RingNode": {"Times": 5}}, "wait": {"WaitNode": {"Seconds": 0.05}},
                "rang": {"BellRangNode": {}}, "call": {"FunctionNode": {}}, "c": {"RingNode": {}}},
            "flows": ["start.Out > a.In", "a.Out > wait.In", "wait.Out > b.In", "call.Out > c.In"],
            "values": ["times.Value > a.Times"]})");
        graph->Start(container);
        EXPECT_EQ(Story(), "a0");
        for (int i = 0; i < 4; ++i)
            loop.Step(0.02);
        EXPECT_EQ(Story(), "b3") << "parameters are shared along the flow";
        Flow flow;
        flow.Set("count", 7);
        graph->CallFunction("call", flow);
        int count = 0;
        EXPECT_TRUE(flow.Get("count", count));
        EXPECT_EQ(count, 8);
        Story();
        graph->Stop();
        container.Resolve<Bell>().rang.Raise(); // nobody hears it any more
        EXPECT_EQ(Story(), "");
    }

    TEST(Graph, TheCheckerNamesWhatIsWrong)
    {
        std::vector<std::string> problems;
        Build(R"({"nodes": {"a": {"RingNode": {"Tims": 2}}, "b": {"BangNode": {}}},
            "flows": ["a.Out > a.Inn", "a.Out > c.In", "a.Out"], "values": ["a.Out > a.Times"]})",
            &problems);
        const std::vector<std::string> wanted{".nodes.a.RingNode has no member named \"Tims\"",
            ".nodes.b.BangNode is no known node", ".flows[0] finds no port \"a.Inn\"",
            ".flows[1] finds no node of \"c.In\"", ".flows[2] wants \"node.Port > node.Port\"",
            ".values[0] finds no port \"a.Out\""};
        EXPECT_EQ(problems, wanted);
    }

    TEST(Graph, TasksWorkOnTheObjectOfTheGraph)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& object = scene.Add("walker");
        auto graph
            = Build(R"({"nodes": {"start": {"GraphStartNode": {}}, "walk": {"WalkTask": {}}, "end": {"RingNode": {}}},
            "flows": ["start.Out > walk.In", "walk.Success > end.In", "walk.Failure > end.In"]})");
        scene.GetContainer().Bind<Bell>().To<Bell>();
        graph->variables.Set("self", Ref<SceneObject>(object));
        graph->Start(scene.GetContainer());
        EXPECT_EQ(Story(), "end0") << "an object without legs fails at once";
        object.Add<Legs>();
        static_cast<WalkTask*>(graph->FindNode("walk"))->Begin({});
        graph->Step();
        EXPECT_EQ(Story(), "walk end0");
    }
}
