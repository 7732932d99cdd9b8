#pragma once

#include "engine/frame/Frame.h"
#include "engine/graph/GraphValue.h"
#include "engine/scene/SceneReader.h"

class Graph;
class GraphNode;

// What runs along the wires: each copy may go its own way, its named parameters are shared by all copies.
class Flow
{
public:
    template <class T>
    void Set(const std::string& name, const T& value)
    {
        (*_parameters)[name] = GraphValue::From(value);
    }
    template <class T>
    bool Get(const std::string& name, T& value) const
    {
        const auto found = _parameters->find(name);
        return found != _parameters->end() && found->second.To(value);
    }

private:
    std::shared_ptr<std::map<std::string, GraphValue>> _parameters
        = std::make_shared<std::map<std::string, GraphValue>>();
};

// A port is a member of its node: FlowIn In{this, "In", &Wait::OnIn}. Its identifier is what files write.
struct GraphPort
{
    GraphPort(GraphNode* node, std::string id)
        : node(node)
        , id(std::move(id))
    {
    }
    GraphPort(const GraphPort&) = delete;
    virtual ~GraphPort() = default;
    GraphNode* node;
    std::string id;
};

struct FlowIn : GraphPort
{
    template <class Node>
    FlowIn(Node* node, std::string id, void (Node::*handler)(Flow))
        : FlowIn(node, std::move(id), [node, handler](Flow flow) { (node->*handler)(std::move(flow)); })
    {
    }
    FlowIn(GraphNode* node, std::string id, std::function<void(Flow)> handler);
    std::function<void(Flow)> handler;
};

struct FlowOut : GraphPort
{
    FlowOut(GraphNode* node, std::string id);
    // Runs the whole chain before it returns; what a node throws reaches the caller.
    void Call(const Flow& flow) const;
    FlowIn* target = nullptr;
};

struct ValueOutBase : GraphPort
{
    ValueOutBase(GraphNode* node, std::string id);
    virtual GraphValue Read() const = 0;
};

// Gives what was last stored, or what a function makes at each read.
template <class T>
struct ValueOut : ValueOutBase
{
    ValueOut(GraphNode* node, std::string id, std::function<T()> make = {})
        : ValueOutBase(node, std::move(id))
        , make(std::move(make))
    {
    }
    GraphValue Read() const override { return GraphValue::From(make ? make() : value); }
    std::function<T()> make;
    T value{};
};

struct ValueInBase : GraphPort
{
    ValueInBase(GraphNode* node, std::string id);
    virtual bool ReadAuthored(const JsonIn& in) = 0;
    ValueOutBase* source = nullptr;
    bool isRequired = false; // the checker reports it when it has neither a wire nor an authored value
    bool isAuthored = false;
};

// Evaluated at each read; without a wire it gives its authored value.
template <class T>
struct ValueIn : ValueInBase
{
    ValueIn(GraphNode* node, std::string id, T authored = {})
        : ValueInBase(node, std::move(id))
        , authored(std::move(authored))
    {
    }
    T Get() const
    {
        T value = authored;
        if (source != nullptr && !source->Read().To(value))
            throw std::runtime_error("port " + id + " got a value of another kind");
        return value;
    }
    bool ReadAuthored(const JsonIn& in) override
    {
        if constexpr (std::is_same_v<T, GraphValue>)
        {
            double number = 0;
            std::string text;
            authored = in.Get(number) ? GraphValue::From(number) : in.Get(text) ? GraphValue::From(text) : GraphValue();
            return isAuthored = true;
        }
        else
            return isAuthored = Records::Read(in, authored);
    }
    T authored;
};

// A step of a graph. Services come by Inject(…), before any flow fires; subscriptions and waits end with the graph.
//     struct OpenDoorNode : GraphNode { void Inject(Doors&); FlowIn In{this, "In", &OpenDoorNode::Open}; … };
class GraphNode : public Object
{
public:
    virtual void OnGraphStarted() {}
    virtual void OnAllNodesStarted() {}
    virtual void OnFrame() {}
    virtual void OnGraphStopped() {}

    Graph& GetGraph() const { return *_graph; }
    const std::string& GetName() const { return _name; }
    // Whoever fires a flow outside a call from the graph uses this: an error is logged.
    void Fire(const FlowOut& port, const Flow& flow = {}) const;

    std::vector<GraphPort*> ports;

private:
    friend class Graph;
    Graph* _graph = nullptr;
    std::string _name;
};

struct GraphNodeType
{
    std::string name;
    std::unique_ptr<GraphNode> (*make)();
    void (*inject)(GraphNode&, Container&);

    static bool Register(GraphNodeType type);
    static const GraphNodeType* Find(const std::string& name);

    template <class Node>
    static bool Add(const char* name)
    {
        return Register({name, []() -> std::unique_ptr<GraphNode> { return std::make_unique<Node>(); },
            [](GraphNode& node, Container& container) { container.InjectInto(static_cast<Node&>(node)); }});
    }
};
// In the node's .cpp.
#define REGISTER_NODE(Class) [[maybe_unused]] static const bool isRegistered##Class = GraphNodeType::Add<Class>(#Class);
