#pragma once

#include "engine/graph/Graph.h"

// Fires when all nodes have started.
struct GraphStartNode : GraphNode
{
    void OnAllNodesStarted() override { Fire(Out); }
    FlowOut Out{this, "Out"};
};

// Where a call of the graph's function with this node's name begins. "parameters" names its arguments, which are value
// outputs.
class FunctionNode : public GraphNode
{
public:
    void RegisterPorts(const JsonIn&) override;
    void Call(const std::vector<GraphValue>& arguments, const Flow& flow);
    FlowOut Out{this, "Out"};

private:
    std::vector<std::string> _parameters;
    std::vector<ValueOut<GraphValue>*> _arguments;
    BOOST_DESCRIBE_CLASS(FunctionNode, (), (), (), (_parameters))
};
struct ReturnNode : GraphNode
{
    FlowIn In{this, "In", [this](Flow flow) { flow.Return(Value.Get()); }};
    ValueIn<GraphValue> Value{this, "Value"};
};

struct WaitNode : GraphNode
{
    Task<> Run(Flow flow);
    FlowIn In{this, "In", &WaitNode::Run};
    ValueIn<float> Time{this, "Seconds", 1}; // of game time
    FlowOut Out{this, "Out"};
};

// Passes the flow on as soon as the condition holds; it is read once per frame.
struct UntilNode : GraphNode
{
    Task<> Run(Flow flow);
    FlowIn In{this, "In", &UntilNode::Run};
    RequiredIn<bool> Condition{this, "Condition"};
    FlowOut Out{this, "Out"};
};

struct BranchNode : GraphNode
{
    void Branch(Flow flow) { (Condition.Get() ? True : False).Call(flow); }
    FlowIn In{this, "In", &BranchNode::Branch};
    RequiredIn<bool> Condition{this, "Condition"};
    FlowOut True{this, "True"}, False{this, "False"};
};

// Lets a flow pass once.
struct OnceNode : GraphNode
{
    void Pass(Flow flow);
    FlowIn In{this, "In", &OnceNode::Pass};
    FlowIn Reset{this, "Reset", [this](Flow) { isPassed = false; }};
    FlowOut Out{this, "Out"};
    bool isPassed = false;
};

// Fires "Each" for every entry of the list, then "Out".
struct ForEachNode : GraphNode
{
    void Run(Flow flow);
    FlowIn In{this, "In", &ForEachNode::Run};
    RequiredIn<std::vector<GraphValue>> List{this, "List"};
    FlowOut Each{this, "Each"}, Out{this, "Out"};
    ValueOut<GraphValue> Item{this, "Item"};
    ValueOut<int> Index{this, "Index"};
};

// One state of a character or a device. Entering it leaves the state before: what still ran there ends.
struct StateNode : GraphNode
{
    void Enter(Flow flow) { Out.Call(GetGraph().EnterState(std::move(flow))); }
    FlowIn In{this, "In", &StateNode::Enter};
    FlowOut Out{this, "Out"};
};

struct GetVariableNode : GraphNode
{
    RequiredIn<std::string> Name{this, "Name"};
    ValueOut<GraphValue> Value{this, "Value",
        [this]
        {
            const GraphValue* found = GetGraph().variables.Find(Name.Get());
            return found == nullptr ? GraphValue() : *found;
        }};
};
struct SetVariableNode : GraphNode
{
    void Set(Flow flow);
    FlowIn In{this, "In", &SetVariableNode::Set};
    RequiredIn<std::string> Name{this, "Name"};
    ValueIn<GraphValue> Value{this, "Value"};
    FlowOut Out{this, "Out"};
};

// A field of a record, by its name.
struct GetFieldNode : GraphNode
{
    void Check(const JsonIn& place) const override;
    GraphValue Read() const;
    RequiredIn<GraphValue> Record{this, "Record"};
    RequiredIn<std::string> Field{this, "Field"};
    ValueOut<GraphValue> Value{this, "Value", [this] { return Read(); }};
};

struct NotNode : GraphNode
{
    RequiredIn<bool> Flag{this, "Flag"};
    ValueOut<bool> Value{this, "Value", [this] { return !Flag.Get(); }};
};
struct CompareNode : GraphNode
{
    ValueIn<double> A{this, "A"}, B{this, "B"};
    ValueOut<bool> Less{this, "Less", [this] { return A.Get() < B.Get(); }};
    ValueOut<bool> Equal{this, "Equal", [this] { return A.Get() == B.Get(); }};
    ValueOut<bool> Greater{this, "Greater", [this] { return A.Get() > B.Get(); }};
};
// A new number at each read, both ends included.
struct RandomNode : GraphNode
{
    ValueIn<float> Low{this, "Low", 0}, High{this, "High", 1};
    ValueOut<float> Value;
    RandomNode();
};

// The object that runs the graph.
struct AgentNode : GraphNode
{
    ValueOut<Ref<SceneObject>> Value{this, "Value", [this] { return Ref<SceneObject>(GetGraph().GetAgent()); }};
};
struct SetActiveNode : GraphNode
{
    void Set(Flow flow);
    FlowIn In{this, "In", &SetActiveNode::Set};
    RequiredIn<Ref<SceneObject>> Target{this, "Target"};
    ValueIn<bool> Active{this, "Active", true};
    FlowOut Out{this, "Out"};
};
// Calls an operation of a component by its name, as animation events do.
struct CallOperationNode : GraphNode
{
    void Call(Flow flow);
    FlowIn In{this, "In", &CallOperationNode::Call};
    ValueIn<Ref<SceneObject>> Target{this, "Target"}; // none: the object that runs the graph
    RequiredIn<std::string> Operation{this, "Operation"};
    ValueIn<GraphValue> Value{this, "Value"}; // a number or a text
    FlowOut Out{this, "Out"};
};

// The ways into and out of a macro: the MacroNode that runs it has ports with these nodes' names.
struct EntryNode : GraphNode
{
    FlowOut Out{this, "Out"};
};
struct ExitNode : GraphNode
{
    FlowIn In{this, "In", [this](Flow flow) { leave(flow); }};
    std::function<void(const Flow&)> leave = [](const Flow&) {};
};
struct EntryValueNode : GraphNode
{
    ValueOut<GraphValue> Value{this, "Value"};
};
struct ExitValueNode : GraphNode
{
    RequiredIn<GraphValue> Value{this, "Value"};
};

// Runs another graph, "macro", as a private copy that sees this graph's variables.
class MacroNode : public GraphNode
{
public:
    ~MacroNode() override;
    void RegisterPorts(const JsonIn& in) override;
    void OnInjected(Container& container) override;
    void OnGraphStarted() override;
    void OnAllNodesStarted() override;
    void OnFrame() override;
    void OnStateLeft() override;
    void OnGraphStopped() override;
    Graph* GetInner() const { return _inner.get(); } // null when it names no graph

protected:
    // Before the macro is built; `declared` are the variables it declares itself, if any.
    virtual void DeclareVariables(const JsonIn*, GraphVariables&) {}
    virtual bool HasPort(const EntryValueNode&) const { return true; }
    // A flow has come to the port of that entry.
    virtual void Enter(EntryNode& entry, Flow flow) { entry.Out.Call(flow); }

private:
    std::shared_ptr<GraphAsset> _macro;
    std::unique_ptr<GraphVariables> _variables;
    std::unique_ptr<Graph> _inner;
    BOOST_DESCRIBE_CLASS(MacroNode, (), (), (), (_macro))
};
