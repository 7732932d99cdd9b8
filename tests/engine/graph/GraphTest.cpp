#include "engine/graph/ActionTask.h"
#include "engine/graph/BasicNodes.h"
#include "engine/graph/CallableNodes.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Scene.h"
#include "game/quests/nodes/CallableFlowNodes.h"
#include "tests/Story.h"

#include <fstream>
#include <unistd.h>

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
            const int count = flow.Get<int>("count");
            flow.Set("count", count + Times.Get());
            Tell(GetName() + std::to_string(count));
            Out.Call(flow);
        }
        FlowIn In{this, "In", &RingNode::Ring};
        ValueIn<int> Times{this, "Times", 1};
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
        void Jump(double height) { Tell("jump" + std::to_string(int(height))); }
        BOOST_DESCRIBE_CLASS(Legs, (), (Jump), (), ())
    };
    REGISTER_COMPONENT(Legs)
    struct WalkTask : ActionTask<Legs>
    {
        void OnExecute() override { Tell("walk"); }
        void OnUpdate() override
        {
            if (steps.Get() > 0 && ++_done >= steps.Get())
                EndAction(true);
        }
        void OnStop() override { Tell("stand"); }
        ValueIn<int> steps{this, "steps", 1};
        int _done = 0;
    };
    REGISTER_NODE(WalkTask)

    enum class Size
    {
        Small,
        Big
    };
    BOOST_DESCRIBE_ENUM(Size, Small, Big)
    struct DescribeNode : CallableFunctionFlowNode<std::string, Size, Vector3, std::vector<int>>
    {
        DescribeNode()
            : CallableFunctionFlowNode("size", "place", "list")
        {
        }
        std::string Invoke(Size size, Vector3 place, std::vector<int> list) override
        {
            return "size" + std::to_string(int(size)) + ",y" + std::to_string(int(place.y)) + ",n"
                + std::to_string(list.size());
        }
    };
    REGISTER_NODE(DescribeNode)
    enum class Noise
    {
        Loud = 1,
        Near = 2,
        Far = 4
    };
    constexpr Noise operator|(Noise a, Noise b) { return Noise(int(a) | int(b)); }
    BOOST_DESCRIBE_ENUM(Noise, Loud, Near, Far)
    struct NoiseNode : CallableActionFlowNode<Noise>
    {
        NoiseNode()
            : CallableActionFlowNode("noise")
        {
        }
        void Invoke(Noise noise) override { Tell("noise" + std::to_string(int(noise))); }
    };
    REGISTER_NODE(NoiseNode)
    struct VectorNode : GraphNode
    {
        ValueOut<Vector3> Value{this, "Value", [] { return Vector3(1, 2, 3); }};
    };
    REGISTER_NODE(VectorNode)
    struct GetSizeNode : GraphNode
    {
        ValueOut<Size> Value{this, "Value"};
    };
    REGISTER_NODE(GetSizeNode)
    struct TellNode : CallableActionNode<std::string>
    {
        TellNode()
            : CallableActionNode("text")
        {
        }
        void Invoke(std::string text) override { Tell(text); }
    };
    REGISTER_NODE(TellNode)
    struct SlowDoubleNode : CallableFunctionNodeAsync<int, int>
    {
        SlowDoubleNode()
            : CallableFunctionNodeAsync("number")
        {
        }
        Task<int> Invoke(int number) override
        {
            if (number < 0)
                throw std::runtime_error("negative");
            if (number > 0)
                co_await Frames(number);
            co_return number * 2;
        }
    };
    REGISTER_NODE(SlowDoubleNode)
    struct ManyNode : GraphNode // as many inputs as its setting says
    {
        void RegisterPorts(const JsonIn&) override
        {
            for (int i = 0; i < _count; ++i)
                AddPort<FlowIn>(PortName("In" + std::to_string(i), "input_" + std::to_string(i)),
                    [i](const Flow&) { Tell("in" + std::to_string(i)); });
        }
        int _count = 2;
        BOOST_DESCRIBE_CLASS(ManyNode, (), (_count), (), ())
    };
    REGISTER_NODE(ManyNode)

    struct GraphAssetOf : GraphAsset
    {
        GraphAssetOf(const std::string& text, JsonReading& reading) { document = JsonDocument::Parse(text, reading); }
    };
    std::vector<std::string> Problems(const std::string& text)
    {
        JsonReading reading;
        reading.isStrict = true;
        Graph(GraphAssetOf(text, reading), reading);
        return reading.problems;
    }
    std::unique_ptr<Graph> Build(const std::string& text, GraphVariables* store = nullptr)
    {
        JsonReading reading;
        reading.isStrict = true;
        auto graph = std::make_unique<Graph>(GraphAssetOf(text, reading), reading, store);
        EXPECT_EQ(reading.problems, std::vector<std::string>());
        return graph;
    }

    struct GraphTest : testing::Test
    {
        GraphTest()
        {
            scene.GetContainer().Bind<Bell>().To<Bell>();
            story.clear();
            Log::TakeProblems();
        }
        void Start(Graph& graph) { graph.Start(scene.GetContainer()); }
        std::string Run(int frames, Graph& graph)
        {
            for (int i = 0; i < frames; ++i)
            {
                loop.Step(0.02);
                graph.Step();
            }
            return Story();
        }
        FrameLoop loop;
        Scene scene{nullptr};
    };

    TEST_F(GraphTest, FlowsValuesAndVariables)
    {
        auto graph = Build(R"({"variables": {"times": 3},
            "nodes": {"start": {"GraphStartNode": {}}, "a": {"RingNode": {"Times": "$times"}},
                "b": {"RingNode": {"Times": 5}}, "wait": {"WaitNode": {"Seconds": 0.05}},
                "rang": {"BellRangNode": {}}, "c": {"RingNode": {}}, "d": {"RingNode": {}}},
            "flows": ["start > a > wait > b", "rang > c", "rang > d"]})");
        Start(*graph);
        EXPECT_EQ(Story(), "a0");
        EXPECT_EQ(Run(4, *graph), "b3") << "parameters are shared along the flow";
        scene.GetContainer().Resolve<Bell>().rang.Raise();
        EXPECT_EQ(Story(), "c0 d0") << "each wire gets a flow of its own";
        graph->Stop();
        scene.GetContainer().Resolve<Bell>().rang.Raise(); // nobody hears it any more
        EXPECT_EQ(Story(), "");
    }

    TEST_F(GraphTest, FunctionsTakeArgumentsAndReturn)
    {
        auto graph = Build(R"({"nodes": {"ask": {"FunctionNode": {"parameters": ["number"]}},
                "double": {"SlowDoubleNode": {}}, "answer": {"ReturnNode": {}}},
            "flows": ["ask > double > answer"], "values": ["ask.number > double.number", "double > answer"]})");
        Start(*graph);
        EXPECT_TRUE(graph->CallFunction("ask", {GraphValue::From(1)}).IsEmpty()) << "not there yet";
        int answer = 0;
        graph->CallFunctionAsync("ask", [&](const GraphValue& value) { value.To(answer); }, {GraphValue::From(2)});
        Run(3, *graph);
        EXPECT_EQ(answer, 4);
        EXPECT_TRUE(graph->CallFunction("ask", {GraphValue::From(0)}).To(answer));
        EXPECT_EQ(answer, 0) << "what is already finished continues at once";
        EXPECT_THROW(graph->CallFunction("ask"), std::invalid_argument);
        EXPECT_THROW(graph->CallFunction("other"), std::invalid_argument);

        EXPECT_TRUE(graph->CallFunction("ask", {GraphValue::From(-1)}).IsEmpty()) << "the caller isn't affected";
        Run(1, *graph);
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
    }

    TEST_F(GraphTest, NodesThatAreOneFunction)
    {
        auto graph = Build(R"({"nodes": {"start": {"GraphStartNode": {}},
                "describe": {"DescribeNode": {"size": "Big", "place": [0, 7, 0], "list": [1, 2]}},
                "tell": {"TellNode": {}}},
            "flows": ["start > describe > tell"], "values": ["describe > tell"]})");
        Start(*graph);
        EXPECT_EQ(Story(), "size1,y7,n2");
        // The same values by way of variables, which have no type.
        graph = Build(R"({"variables": {"size": "Big", "place": [0, 7, 0], "list": [1, 2]},
            "nodes": {"start": {"GraphStartNode": {}}, "tell": {"TellNode": {}},
                "describe": {"DescribeNode": {"size": "$size", "place": "$place", "list": "$list"}}},
            "flows": ["start > describe > tell"], "values": ["describe > tell"]})");
        Start(*graph);
        EXPECT_EQ(Story(), "size1,y7,n2");
    }

    TEST_F(GraphTest, ValuesKeepTheirKind)
    {
        const auto text = GraphValue::From(std::string("7"));
        int number = 0;
        std::optional<std::string> perhaps;
        EXPECT_FALSE(text.To(number));
        EXPECT_TRUE(text.To(perhaps) && perhaps == "7");
        EXPECT_TRUE(GraphValue().To(perhaps) && !perhaps.has_value()) << "none is not an empty text";
        EXPECT_FALSE(GraphValue::From(1e20).To(number)) << "out of range";
        EXPECT_TRUE(GraphValue::From(2.9).To(number) && number == 2);

        SceneObject& object = scene.Add("object");
        auto& legs = object.Add<Legs>();
        const auto component = GraphValue::From(Ref<Legs>(legs));
        Ref<SceneObject> asObject;
        Ref<Transform> asTransform;
        Ref<GraphRunner> asOther;
        EXPECT_TRUE(component.To(asObject) && asObject == &object);
        EXPECT_TRUE(component.To(asTransform) && asTransform == &object);
        EXPECT_FALSE(component.To(asOther));
        std::vector<Ref<Legs>> all;
        EXPECT_TRUE(GraphValue::From(std::vector<Ref<SceneObject>>{object}).To(all) && all[0] == &legs);
        object.Destroy();
        EXPECT_TRUE(component.To(asObject) && !asObject) << "a dead object reads as none";
    }

    TEST_F(GraphTest, TheCheckerNamesWhatIsWrong)
    {
        EXPECT_EQ(Problems(R"({"nodes": {"a": {"RingNode": {"Tims": 2}}, "b": {"BangNode": {}}, "m": {"ManyNode": {}},
                "branch": {"BranchNode": {}}, "tell": {"TellNode": {}}, "walk": {"WalkTask": {}}},
            "flows": ["a.Out > a.Inn", "a > c", "a.Out", "a > m.In1", "walk > a", "a > m.input_1", "a > branch"],
            "values": ["a.Out > a.Times", "tell.text > tell"]})"),
            (std::vector<std::string>{".nodes.a.RingNode has no member named \"Tims\"; is \"Times\" meant?",
                ".nodes.b.BangNode is no known node; is \"ManyNode\" meant?",
                ".flows[0] finds no port \"a.Inn\"; there is \"In\"", ".flows[1] finds no node of \"c\"",
                ".flows[2] wants \"node.Port > node.Port\"",
                ".flows[3] finds no port \"m.In1\"; there is \"input_0\", \"input_1\"",
                ".flows[4] needs a port: \"walk\" has \"Success\", \"Failure\"",
                ".values[0] finds no port \"a.Out\"; there is none",
                ".values[1] finds no port \"tell.text\"; there is none", ".nodes.a.RingNode is never reached",
                ".nodes.branch.BranchNode needs something for \"Condition\"", ".nodes.tell.TellNode is never reached",
                ".nodes.walk.WalkTask is never reached"}));
        EXPECT_EQ(Problems(R"({"nodes": {"f": {"FunctionNode": {}}, "describe": {"DescribeNode": {}},
                "ring": {"RingNode": {}}},
            "flows": ["f > describe > ring"], "values": ["describe > ring.Times"]})"),
            std::vector<std::string>{".values[0] joins values of different kinds"});
        EXPECT_EQ(
            Problems(R"({"nodes": {"a.b": {"RingNode": {}}, "c": {}, "d": {"RingNode": 3}, "e": 4}})").size(), 4u);
    }

    TEST_F(GraphTest, AValueNodeStandsInPlaceOfAValue)
    {
        auto graph = Build(R"({"variables": {"sizes": ["Loud", "Far"]},
            "nodes": {"start": {"GraphStartNode": {}},
                "tell": {"TellNode": {"text": {"GetFieldNode": {"Record": {"name": "Rex"}, "Field": "name"}}}},
                "branch": {"BranchNode": {"Condition": {"CompareNode.Less": {"A": 1,
                    "B": {"GetFieldNode": {"Record": {"VectorNode": {}}, "Field": "y"}}}}}},
                "flags": {"NoiseNode": {"noise": ["Loud", "Far"]}}, "same": {"NoiseNode": {"noise": "$sizes"}},
                "ring": {"RingNode": {}}},
            "flows": ["start > tell > branch", "branch.True > flags > same > ring"]})");
        Start(*graph);
        EXPECT_EQ(Story(), "Rex noise5 noise5 ring0");

        EXPECT_EQ(Problems(R"({"nodes": {"start": {"GraphStartNode": {}}, "a": {"RingNode": {"Times": {"BadNode": {}}}},
                "b": {"RingNode": {"Times": {"CompareNode": {}}}}, "c": {"RingNode": {"Times": "$many"}},
                "d": {"RingNode": {"Times": {"GetFieldNode": {"Record": {"VectorNode": {}}, "Field": "w"}}}},
                "e": {"NoiseNode": {"noise": {"GetSizeNode": {}}}}},
            "flows": ["start > a > b > c > d > e"]})"),
            (std::vector<std::string>{".nodes.a.RingNode.Times.BadNode is no known node",
                ".nodes.b.RingNode.Times.CompareNode needs a port: \"b.Times\" has \"Less\", \"Equal\", \"Greater\"",
                ".nodes.c.RingNode.Times finds no variable \"many\"; declare it, as null if it is given from outside",
                ".nodes.e.NoiseNode.noise.GetSizeNode joins values of different kinds",
                ".nodes.b.RingNode.Times.CompareNode is never reached",
                ".nodes.d.RingNode.Times.GetFieldNode finds no field \"w\" in the record"}));
    }

    TEST_F(GraphTest, TheCheckerComparesTheClassesOfObjects)
    {
        struct Rule : Object
        {
        };
        struct StrictRule : Rule
        {
        };
        const auto fits = [](const ObjectClass& given, const ObjectClass& wanted) { return given.Fits(wanted); };
        EXPECT_TRUE(fits(objectClass<Legs>, objectClass<SceneObject>)) << "a component stands for its object";
        EXPECT_TRUE(fits(objectClass<Legs>, objectClass<GraphRunner>)) << "and for its neighbours";
        EXPECT_TRUE(fits(objectClass<StrictRule>, objectClass<Rule>));
        EXPECT_TRUE(fits(objectClass<Rule>, objectClass<StrictRule>)) << "it may be one";
        EXPECT_FALSE(fits(objectClass<Legs>, objectClass<Rule>));
        EXPECT_FALSE(fits(objectClass<Rule>, objectClass<SceneObject>));
        EXPECT_FALSE(fits(objectClass<Rule>, objectClass<Bell>));
        EXPECT_TRUE(fits(objectClass<Rule>, objectClass<IInstaller>)) << "its class may have that interface";
    }

    TEST_F(GraphTest, AnErrorNamesGraphNodeAndPort)
    {
        JsonReading reading;
        GraphAssetOf asset(R"({"nodes": {"start": {"GraphStartNode": {}}, "ring": {"RingNode": {}},
            "double": {"SlowDoubleNode": {"number": -1}}, "set": {"CallOperationNode": {"Operation": "Fly"}}},
            "flows": ["start > double", "start > ring > set"]})",
            reading);
        asset.name = "Yard";
        Graph graph(asset, reading);
        Start(graph);
        Run(1, graph);
        EXPECT_EQ(Log::TakeProblems(),
            (std::vector<std::string>{
                "graphs/Yard: set.In: set has no object to call Fly on", "graphs/Yard: double. : negative"}));
    }

    TEST_F(GraphTest, MacrosRunAsPrivateCopies)
    {
        struct ContentFolder
        {
            std::filesystem::path before = Assets::GetRoot();
            std::filesystem::path path = std::filesystem::temp_directory_path() / ("graphs" + std::to_string(getpid()));
            void Write(const std::string& name, const std::string& text) const
            {
                std::filesystem::create_directories(path / "graphs");
                std::ofstream(path / "graphs" / name) << text;
            }
            ~ContentFolder()
            {
                Assets::SetRoot(before);
                std::filesystem::remove_all(path);
            }
        } folder;
        folder.Write("Count.json", R"({"variables": {"own": 0},
            "nodes": {"Go": {"EntryNode": {}}, "Step": {"EntryValueNode": {}}, "Done": {"ExitNode": {}},
                "Total": {"ExitValueNode": {"Value": "$own"}}, "ring": {"RingNode": {}},
                "set": {"SetVariableNode": {"Name": "own"}}, "seen": {"SetVariableNode": {"Name": "shared", "Value": 1}}},
            "flows": ["Go > ring > set > seen > Done"], "values": ["Step > set.Value", "Step > ring.Times"]})");
        folder.Write("Itself.json", R"({"nodes": {"again": {"MacroNode": {"macro": "Itself"}}}})");
        Assets::SetRoot(folder.path);
        const auto check = [](const std::string& name)
        {
            for (const Assets::Kind& kind : Assets::Kinds())
                if (kind.folder == "graphs")
                    return Assets::Check(kind, name);
            return std::vector<std::string>{"no graphs"};
        };
        EXPECT_EQ(check("Count"), std::vector<std::string>());
        EXPECT_EQ(check("Itself").size(), 1u);

        auto graph = Build(R"({"variables": {"shared": 0},
            "nodes": {"start": {"GraphStartNode": {}}, "one": {"MacroNode": {"macro": "Count", "Step": 4}},
                "two": {"MacroNode": {"macro": "Count", "Step": 5}}, "end": {"RingNode": {}}},
            "flows": ["start > one.Go", "one.Done > end"], "values": ["one.Total > end.Times"]})");
        Start(*graph);
        EXPECT_EQ(Story(), "ring0 end4");
        int value = 0;
        EXPECT_TRUE(graph->variables.Get("shared", value));
        EXPECT_EQ(value, 1);
        EXPECT_FALSE(graph->variables.Get("own", value));
        static_cast<MacroNode*>(graph->FindNode("two"))->GetInner()->variables.Get("own", value);
        EXPECT_EQ(value, 0);
    }

    TEST_F(GraphTest, OneStateAtATime)
    {
        SceneObject& object = scene.Add("walker");
        auto graph = Build(R"({"variables": {"alarm": false},
            "nodes": {"start": {"GraphStartNode": {}}, "calm": {"StateNode": {}}, "walk": {"WalkTask": {"steps": 0}},
                "wait": {"WaitNode": {"Seconds": 0.1}}, "late": {"RingNode": {}},
                "noise": {"UntilNode": {"Condition": "$alarm"}}, "alarmed": {"StateNode": {}},
                "jump": {"CallOperationNode": {"Operation": "Jump", "Value": 3}}, "no": {"RingNode": {}}},
            "flows": ["start > calm", "calm > walk", "walk.Failure > no", "calm > wait > late",
                "calm > noise > alarmed > jump"]})");
        graph->agent = object;
        Start(*graph);
        EXPECT_EQ(Story(), "no0") << "an object without legs fails at once";
        object.Add<Legs>();
        static_cast<StateNode*>(graph->FindNode("calm"))->Enter({});
        EXPECT_EQ(Run(2, *graph), "walk");
        graph->variables.Set("alarm", true);
        EXPECT_EQ(Run(20, *graph), "stand jump3") << "what the state before began is over";
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST_F(GraphTest, FaultsStayWhereTheyAre)
    {
        struct Nobody : Object
        {
        };
        struct LonelyNode : GraphNode
        {
            void Inject(Nobody&) {}
            FlowIn In{this, "In", [](const Flow&) { Tell("never"); }};
        };
        GraphNodeType::Add<LonelyNode>("LonelyNode");
        auto graph = Build(R"({"nodes": {"start": {"GraphStartNode": {}}, "lonely": {"LonelyNode": {}},
                "other": {"GraphStartNode": {}}, "round": {"RingNode": {}},
                "third": {"GraphStartNode": {}}, "fine": {"RingNode": {}}},
            "flows": ["start > lonely", "other > round > round", "third > fine"]})");
        Start(*graph);
        const auto problems = Log::TakeProblems();
        ASSERT_EQ(problems.size(), 3u) << "no service; a flow into that node; a flow without end";
        EXPECT_NE(problems[1].find("endless"), std::string::npos) << problems[1];
        EXPECT_NE(Story().find("fine0"), std::string::npos);
    }

    TEST_F(GraphTest, ARunnersVariablesOutlastItsGraph)
    {
        JsonReading reading;
        const auto asset = std::make_shared<GraphAssetOf>(R"({"variables": {"health": 3, "step": 0},
            "nodes": {"start": {"GraphStartNode": {}}, "ring": {"RingNode": {"Times": "$health"}},
                "end": {"RingNode": {}}}, "flows": ["start > ring > end"]})",
            reading);
        SceneObject& object = scene.Add("unit");
        auto& runner = object.Add<GraphRunner>();
        runner.SetGraph(asset);
        runner.variables.Set("health", 7); // before the graph has ever run
        scene.Open();
        loop.Step(0.02);
        EXPECT_EQ(Story(), "ring0 end7");
        runner.SetEnabled(false);
        EXPECT_EQ(runner.GetGraph(), nullptr);
        runner.Restart();
        EXPECT_EQ(Story(), "") << "not while it is off";
        runner.variables.Set("health", 8);
        runner.SetEnabled(true);
        EXPECT_EQ(Story(), "ring0 end8");
        runner.Restart();
        EXPECT_EQ(Story(), "ring0 end8");
    }
}
