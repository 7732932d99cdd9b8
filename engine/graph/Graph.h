#pragma once

#include "engine/graph/GraphNode.h"
#include "engine/scene/Assets.h"

// A stored graph, content/graphs/<name>.json:
//
//     {"variables": {"count": 0},
//      "nodes": {"start": {"GraphStartNode": {}}, "wait": {"WaitNode": {"Seconds": 2}},
//                "alarm": {"MacroNode": {"graph": "Alarm"}}},
//      "flows": ["start.Out > wait.In", "wait.Out > alarm.Ring"],
//      "values": ["wait.Elapsed > alarm.Strength"]}
//
// Wires name ports by their identifiers; flow ports and value ports have separate names. A node's members are the
// authored values of its value inputs.
class GraphAsset : public Asset
{
public:
    void Read(const JsonIn& in);
    JsonDocument document;
};

// Variables of one graph; what it lacks is looked up in its parent.
class GraphVariables
{
public:
    explicit GraphVariables(GraphVariables* parent = nullptr)
        : _parent(parent)
    {
    }
    template <class T>
    void Set(const std::string& name, const T& value)
    {
        Place(name) = GraphValue::From(value);
    }
    template <class T>
    bool Get(const std::string& name, T& value) const
    {
        const GraphValue* found = Find(name);
        return found != nullptr && found->To(value);
    }
    const GraphValue* Find(const std::string& name) const;
    void Declare(const std::string& name, GraphValue value) { _values[name] = std::move(value); }

private:
    GraphValue& Place(const std::string& name); // where it is declared, else here
    GraphVariables* _parent;
    std::map<std::string, GraphValue> _values;
};

// A running graph: nodes, wires, variables.
class Graph : public Object
{
public:
    // What is unknown, misnamed or unconnected is reported in `reading`.
    Graph(const GraphAsset& asset, JsonReading& reading, GraphVariables* parentVariables = nullptr);
    ~Graph() override;

    // Nodes are injected, then told that the graph has started, then that all nodes have.
    void Start(Container& container);
    void Step(); // once per frame
    void Stop();

    // A function is a node "FunctionNode" with that name; arguments and results are named parameters of the flow.
    void CallFunction(const std::string& name, Flow& flow);
    GraphNode* FindNode(const std::string& name) const;
    template <class Node>
    std::vector<Node*> FindAll() const
    {
        std::vector<Node*> found;
        for (const auto& node : _nodes)
            if (auto* each = dynamic_cast<Node*>(node.get()))
                found.push_back(each);
        return found;
    }
    bool IsRunning() const { return _isRunning; }

    GraphVariables variables;

private:
    void ReadNode(const std::string& name, const JsonIn& in);
    void ReadWires(const JsonIn& in, bool isFlow);
    template <class Port>
    Port* FindPort(const std::string& address, const JsonIn& in) const;

    std::vector<std::unique_ptr<GraphNode>> _nodes;
    std::vector<const GraphNodeType*> _types;
    bool _isRunning = false;
};

// Runs a graph for as long as its component is enabled: "graph" names the asset.
class GraphRunner : public Component
{
public:
    void Inject(Container& container) { _container = &container; }
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    Graph* GetGraph() const { return _running.get(); }

private:
    std::shared_ptr<GraphAsset> _graph;
    std::unique_ptr<Graph> _running;
    Container* _container = nullptr;
    BOOST_DESCRIBE_CLASS(GraphRunner, (), (), (), (_graph))
};
