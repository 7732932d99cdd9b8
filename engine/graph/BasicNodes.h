#pragma once

#include "engine/graph/Graph.h"

// Fires when all nodes have started.
struct GraphStartNode : GraphNode
{
    void OnAllNodesStarted() override { Fire(Out); }
    FlowOut Out{this, "Out"};
};

// Where a call of the graph's function with this node's name begins.
struct FunctionNode : GraphNode
{
    FlowOut Out{this, "Out"};
};

struct WaitNode : GraphNode
{
    void Wait(Flow flow) { Run(std::move(flow)); }
    FlowIn In{this, "In", &WaitNode::Wait};
    ValueIn<float> Time{this, "Seconds", 1};
    FlowOut Out{this, "Out"};

private:
    Task<> Run(Flow flow);
};

struct BranchNode : GraphNode
{
    void Branch(Flow flow) { (Condition.Get() ? True : False).Call(flow); }
    FlowIn In{this, "In", &BranchNode::Branch};
    ValueIn<bool> Condition{this, "Condition"};
    FlowOut True{this, "True"}, False{this, "False"};
};

struct SequenceNode : GraphNode
{
    void Run(Flow flow);
    FlowIn In{this, "In", &SequenceNode::Run};
    FlowOut First{this, "0"}, Second{this, "1"}, Third{this, "2"}, Fourth{this, "3"};
};

struct GetVariableNode : GraphNode
{
    ValueIn<std::string> Name{this, "Name"};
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
    ValueIn<std::string> Name{this, "Name"};
    ValueIn<GraphValue> Value{this, "Value"};
    FlowOut Out{this, "Out"};
};

// The ways into and out of a macro: the ports of the MacroNode that runs it carry these nodes' names.
struct EntryNode : GraphNode
{
    FlowOut Out{this, "Out"};
};
struct ExitNode : GraphNode
{
    FlowIn In{this, "In", [this](Flow flow) { leave(std::move(flow)); }};
    std::function<void(Flow)> leave = [](Flow) {};
};

// Runs another graph as a private copy that sees this graph's variables. Its ports are made from that graph's entries
// and exits.
class MacroNode : public GraphNode
{
public:
    void Load(const std::shared_ptr<GraphAsset>& asset, JsonReading& reading, GraphVariables& parent);
    void Inject(Container& container) { _container = &container; }
    void OnGraphStarted() override { _inner->Start(*_container); }
    void OnFrame() override { _inner->Step(); }
    void OnGraphStopped() override { _inner->Stop(); }

private:
    std::unique_ptr<Graph> _inner;
    std::vector<std::unique_ptr<GraphPort>> _ownPorts;
    Container* _container = nullptr;
};
