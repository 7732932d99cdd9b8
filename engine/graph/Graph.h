#pragma once

#include "engine/graph/GraphNode.h"
#include "engine/scene/Assets.h"

// A stored graph, content/graphs/<any folders>/<name>.json:
//
//     {"variables": {"count": 0, "door": {"object": "door1"}},
//      "nodes": {"start": {"GraphStartNode": {}}, "wait": {"WaitNode": {"Seconds": 2}},
//                "open": {"OpenDoorNode": {"Door": "$door"}}, "alarm": {"MacroNode": {"macro": "Alarm"}}},
//      "flows": ["start > wait > open", "open.Out > alarm.Ring"],
//      "values": ["open.Angle > alarm.Strength"]}
//
// A node's members are its settings and the authored values of its value inputs. "$door" stands for a variable; one
// that is given from outside is declared null. A value node that is used once stands in place of the value: "Door":
// {"FindDoorNode": {}}, or {"FindDoorNode.Left": {}} for one of several ports. Wires name ports by their identifiers;
// without one the node's only port is meant, or its "In", "Out" or "Value". Several wires may leave one flow output:
// they are followed in their order.
class GraphAsset : public Asset
{
public:
    void Read(const JsonIn& in);
    // For checkers: what is authored of the nodes of one type, in all graphs there are.
    static void VisitAll(const char* nodeType, const std::function<void(const JsonIn&)>& visit);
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
    void Declare(const std::string& name, GraphValue value) // unless there
    {
        if (!value.IsEmpty() || Find(name) == nullptr)
            _values.emplace(name, std::move(value));
    }

private:
    GraphValue& Place(const std::string& name); // where it is declared, else here
    GraphVariables* _parent;
    std::map<std::string, GraphValue> _values;
};

template <>
struct Records::Custom<GraphVariables>
{
    static bool Read(const JsonIn& in, GraphVariables& variables);
};

// A running graph: nodes, wires, variables. Its nodes come in the order of their names.
class Graph : public Object
{
public:
    // What is unknown, misnamed or unconnected is reported in `reading`. Variables can live in a store that outlasts
    // the graph; what the graph declares is added to them. `outer`: the graph this one is a macro of.
    Graph(const GraphAsset& asset, JsonReading& reading, GraphVariables* store = nullptr, Graph* outer = nullptr);
    ~Graph() override;

    // All nodes are injected, those of macros too; then told that the graph has started; then that all nodes have.
    void Start(Container& container);
    void Step(); // once per frame
    void Stop(); // for good
    bool IsRunning() const { return _isRunning; }

    // A function is a FunctionNode with that name. Its result is what a ReturnNode gets: empty when none is reached
    // within the call; a callback hears it later, too.
    GraphValue CallFunction(const std::string& name, const std::vector<GraphValue>& arguments = {});
    void CallFunctionAsync(const std::string& name, std::function<void(const GraphValue&)> callback,
        const std::vector<GraphValue>& arguments = {});

    GraphNode* FindNode(const std::string& name) const;
    template <class Node>
    std::vector<Node*> FindAll() const // not in macros
    {
        std::vector<Node*> found;
        for (const auto& node : _nodes)
            if (auto* each = dynamic_cast<Node*>(node.get()))
                found.push_back(each);
        return found;
    }

    const std::string& GetSource() const { return _source; } // "graphs/Yard: ", for messages
    SceneObject* GetAgent() const; // the object that runs the graph
    Ref<SceneObject> agent;

    // A graph is in one state at a time: the flows of the one before are over.
    Flow EnterState(Flow flow);

private:
    std::unique_ptr<GraphVariables> _ownVariables;

public:
    GraphVariables& variables;

private:
    friend class MacroNode;
    void ReadNode(const std::string& name, const JsonIn& in);
    GraphNode* AddNode(const std::string& name, const GraphNodeType& type, const JsonIn& authored);
    void ReadValue(ValueInBase& port, const JsonIn& in);
    bool ReadInlineNode(ValueInBase& port, const JsonIn& in);
    void ReadWires(const JsonIn& in, bool isFlow);
    template <class Port>
    Port* FindPort(const std::string& address, const JsonIn& in) const;
    template <class Port>
    static Port* FindPort(const GraphNode& node, const std::string& id, const JsonIn& in); // no id: the obvious one
    static void Join(ValueOutBase& source, ValueInBase& target, const JsonIn& in);
    static void Tell(GraphNode& node, void (GraphNode::*callback)());
    void CheckNodes(const std::vector<JsonIn>& places) const;
    void Inject(Container& container);
    void TellStarted();
    void TellAllStarted();
    void TellStateLeft();

    std::vector<std::unique_ptr<GraphNode>> _nodes;
    std::vector<const GraphNodeType*> _types;
    std::vector<GraphNode*> _stepped;
    std::vector<JsonIn> _places; // while it is read
    const GraphAsset* _asset; // while it is read
    Graph* _outer;
    std::string _source;
    std::shared_ptr<Flow::State> _state;
    bool _isRunning = false;
};

// Runs a graph for as long as it is enabled, from the beginning each time. Its variables outlast the graph: set them
// before or while it runs.
class GraphRunner : public Component
{
public:
    void Inject(Container& container) { _container = &container; }
    void OnStart() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    void CheckAuthored(const JsonIn& in) const override;

    void SetGraph(std::shared_ptr<GraphAsset> graph); // runs it from now on
    void Restart(); // from the beginning
    Graph* GetGraph() const { return _running.get(); } // null while it doesn't run

    GraphVariables variables;

private:
    void Begin();
    void End();
    std::shared_ptr<GraphAsset> _graph;
    std::unique_ptr<Graph> _running;
    Container* _container = nullptr;
    bool _isStarted = false;
    BOOST_DESCRIBE_CLASS(GraphRunner, (), (variables), (), (_graph))
};
