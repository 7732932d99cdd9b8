#pragma once

#include "engine/frame/Frame.h"
#include "engine/graph/GraphValue.h"

class Graph;
class GraphNode;

// What runs along the wires. Each copy may go its own way; the named parameters are shared by all copies made after the
// first of them was set.
class Flow
{
public:
    template <class T>
    void Set(const std::string& name, const T& value)
    {
        if (_parameters == nullptr)
            _parameters = std::make_shared<std::map<std::string, GraphValue>>();
        (*_parameters)[name] = GraphValue::From(value);
    }
    template <class T>
    bool Get(const std::string& name, T& value) const
    {
        if (_parameters == nullptr)
            return false;
        const auto found = _parameters->find(name);
        return found != _parameters->end() && found->second.To(value);
    }
    template <class T>
    T Get(const std::string& name) const // what the type starts with when there is none
    {
        T value{};
        Get(name, value);
        return value;
    }

    // A copy with parameters of its own: what is set from here on, neither hears of from the other.
    Flow Part() const;

    void Return(const GraphValue& value) const; // to whoever called the function this flow runs through
    bool IsOver() const; // belongs to a state that was left: it runs no further

private:
    friend class Graph;
    struct State
    {
        const Graph* graph;
        std::shared_ptr<State> outer;
        bool isOver = false;
    };
    std::shared_ptr<std::map<std::string, GraphValue>> _parameters;
    std::shared_ptr<const std::function<void(const GraphValue&)>> _return;
    std::shared_ptr<State> _state;
};

// "Out", or {"Start", "input_start"}: files wire a port by its identifier, which is its name unless it has one.
struct PortName
{
    PortName(const char* name)
        : id(name)
        , name(name)
    {
    }
    PortName(std::string name)
        : id(name)
        , name(std::move(name))
    {
    }
    PortName(std::string name, std::string id)
        : id(std::move(id))
        , name(std::move(name))
    {
    }
    std::string id, name;
};

// An error with the place where it happened: graph, node and port.
struct GraphError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

struct GraphPort
{
    GraphPort(GraphNode* node, PortName name);
    GraphPort(const GraphPort&) = delete;
    virtual ~GraphPort() = default;
    virtual void Check(const JsonIn&) const {} // for the checker: reports to the node's place, once all is wired
    std::string GetAddress() const; // "door.In"
    void Guard(const std::function<void()>& callback) const; // a std::exception leaves it as a GraphError
    GraphNode* node;
    std::string id, name;
    bool isConnected = false;
};

// Its handler takes the flow; one that waits is a coroutine: Task<> Run(Flow flow).
struct FlowIn : GraphPort
{
    template <class Node, class Result, class Class, class Argument>
    FlowIn(Node* node, PortName name, Result (Class::*handler)(Argument))
        : FlowIn(node, std::move(name),
            [this, node, handler](Flow flow) { Follow([&] { return (node->*handler)(std::move(flow)); }); })
    {
    }
    FlowIn(GraphNode* node, PortName name, std::function<void(Flow)> handler)
        : GraphPort(node, std::move(name))
        , handler(std::move(handler))
    {
    }
    void Watch(const Task<>& run) const; // its error, too, is logged with the place
    std::function<void(Flow)> handler;

private:
    template <class Call>
    void Follow(Call call) const
    {
        if constexpr (std::is_void_v<decltype(call())>)
            call();
        else
            Watch(call());
    }
};

struct FlowOut : GraphPort
{
    using GraphPort::GraphPort;
    // Runs the whole chain before it returns; what a node throws reaches the caller.
    void Call(const Flow& flow) const;
    std::vector<const FlowIn*> targets; // in the order of the wires
};

struct ValueOutBase : GraphPort
{
    using GraphPort::GraphPort;
    virtual GraphValue Read() const = 0;
    virtual GraphValue Sample() const = 0; // something of its type, for the checker
};

// Gives what was last stored in it, or what its function makes at each read.
template <class T>
struct ValueOut : ValueOutBase
{
    ValueOut(GraphNode* node, PortName name, std::function<T()> make = {})
        : ValueOutBase(node, std::move(name))
        , make(std::move(make))
    {
    }
    GraphValue Read() const override { return GraphValue::From(make ? make() : value); }
    GraphValue Sample() const override { return GraphValue::Sample<T>(); }
    std::function<T()> make;
    T value{};
};

struct ValueInBase : GraphPort
{
    using GraphPort::GraphPort;
    virtual void ReadAuthored(const JsonIn& in) = 0;
    virtual bool Accepts(const GraphValue& sample) const = 0;
    void Check(const JsonIn& place) const override;
    const ValueOutBase* source = nullptr;
    std::string variable; // authored as "$Name": read from the graph's variable at each read
    bool isRequired = false;

protected:
    GraphValue ReadSource() const;
    void WriteVariable(const GraphValue& value) const;
    [[noreturn]] void RefuseValue() const;
};

// Evaluated at each read; without a wire it gives its authored value, or the one the node gives it here.
template <class T>
struct ValueIn : ValueInBase
{
    ValueIn(GraphNode* node, PortName name, T authored = {})
        : ValueInBase(node, std::move(name))
        , authored(std::move(authored))
    {
    }
    T Get() const
    {
        if (source == nullptr && variable.empty())
            return authored;
        T value = authored;
        const GraphValue read = ReadSource();
        if (!read.IsEmpty() && !read.To(value))
        {
            if constexpr (!isRef<T>)
                RefuseValue();
            value = {}; // an object without the wanted component is none
        }
        return value;
    }
    // What is known of it before the graph runs: nothing when a wire brings it.
    std::optional<T> FindAuthored() const { return source == nullptr ? std::optional<T>(Get()) : std::nullopt; }
    void Set(const T& value) const { WriteVariable(GraphValue::From(value)); } // into the variable it is authored with
    void ReadAuthored(const JsonIn& in) override { Records::Read(in, authored); }
    bool Accepts(const GraphValue& sample) const override
    {
        T value{};
        return sample.IsEmpty() || sample.To(value);
    }
    T authored;
};

// A value input that the node can't do without: the checker reports it when nothing is connected or authored.
template <class T>
struct RequiredIn : ValueIn<T>
{
    RequiredIn(GraphNode* node, PortName name)
        : ValueIn<T>(node, std::move(name))
    {
        this->isRequired = true;
    }
    void Check(const JsonIn& place) const override
    {
        ValueIn<T>::Check(place);
        if constexpr (std::is_enum_v<T>)
            if (const auto value = this->FindAuthored();
                this->isConnected && value && Records::EnumToText(*value) == "Undefined")
                place.Report("needs another \"" + this->id + "\" than Undefined");
    }
};

// Needs an object with one of these components; an authored one is looked at.
template <class... Wanted>
struct ObjectWith : RequiredIn<Ref<SceneObject>>
{
    using RequiredIn::RequiredIn;
    void Check(const JsonIn& place) const override
    {
        RequiredIn::Check(place);
        const Ref<SceneObject> object = FindAuthored().value_or(nullptr);
        if (!object || ((object->Find<Wanted>() != nullptr) || ...))
            return;
        std::string names;
        ((names += (names.empty() ? "" : " or ") + std::string(NameOf<Wanted>())), ...);
        place.Report("names \"" + object->name + "\" for \"" + id + "\", which has no " + names);
    }
};

// A step of a graph. Ports and services are its members, filled before any flow fires; subscriptions and waits
// end with the graph:
//
//     struct OpenDoorNode : GraphNode
//     {
//         void Open(Flow flow) { _doors->Open(Door.Get()), Out.Call(flow); }
//         FlowIn In{this, "In", &OpenDoorNode::Open};
//         RequiredIn<Ref<::Door>> Door{this, "Door"};
//         FlowOut Out{this, "Out"};
//         Service<Doors> _doors{this};
//     …
//     REGISTER_NODE(OpenDoorNode)       in its .cpp
//
// Settings that are no ports are members named in BOOST_DESCRIBE_CLASS; they are read first, so that RegisterPorts can
// make ports that depend on them. Nodes that are one function are shorter still: see CallableNodes.h.
class GraphNode : public Object, public ServiceUser
{
public:
    virtual void RegisterPorts(const JsonIn&) {} // may report what is wrong with the settings
    virtual void Check(const JsonIn&) const {} // for the checker: reports what is wrong now that all is wired
    virtual void OnInjected(Container&) {}
    virtual void OnGraphStarted() {}
    virtual void OnAllNodesStarted() {}
    virtual void OnFrame() {}
    virtual void OnStateLeft() {} // some flows are over
    virtual void OnGraphStopped() {}

    template <class Port, class... Arguments>
    Port& AddPort(PortName name, Arguments&&... arguments)
    {
        auto port = std::make_unique<Port>(this, std::move(name), std::forward<Arguments>(arguments)...);
        Port& added = *port;
        _ownPorts.push_back(std::move(port));
        return added;
    }
    const std::vector<GraphPort*>& GetPorts() const { return _ports; }

    Graph& GetGraph() const { return *_graph; }
    const std::string& GetName() const { return _name; }
    std::string GetPlace() const; // "graphs/Yard: door", for messages
    // The object to work on. Null, and an error in the log, when there is none: the node then changes nothing and lets
    // the flow pass.
    template <class T>
    T* Need(const Ref<T>& object) const
    {
        if (!object)
            LogMissing(NameOf<T>());
        return object.Get();
    }
    // Whoever fires a flow outside a call from the graph uses this: an error is logged.
    void Fire(const FlowOut& port, const Flow& flow = {}) const;

private:
    void LogMissing(std::string_view what) const;
    friend class Graph;
    friend struct GraphPort;
    friend struct FlowOut;
    std::vector<GraphPort*> _ports;
    std::vector<std::unique_ptr<GraphPort>> _ownPorts;
    Graph* _graph = nullptr;
    std::string _name;
    std::string _missing; // why it couldn't be injected
};

struct GraphNodeType
{
    std::string name;
    std::unique_ptr<GraphNode> (*make)();
    void (*inject)(GraphNode&, Container&);
    void (*read)(GraphNode&, const JsonIn&, std::vector<const char*>& known); // its settings
    bool hasFrame;

    static bool Register(GraphNodeType type);
    static const GraphNodeType* Find(const std::string& name);
    static std::vector<std::string> ListNames();

    template <class Node>
    static bool Add(const char* name)
    {
        return Register({name, []() -> std::unique_ptr<GraphNode> { return std::make_unique<Node>(); },
            [](GraphNode& node, Container& container) { container.InjectInto(static_cast<Node&>(node)); },
            &ReadSettings<Node>, !std::is_same_v<decltype(&Node::OnFrame), void (GraphNode::*)()>});
    }
    template <class Node>
    static void ReadSettings(GraphNode& node, const JsonIn& in, std::vector<const char*>& known)
    {
        if constexpr (boost::describe::has_describe_members<Node>::value)
            boost::mp11::mp_for_each<boost::describe::describe_members<Node,
                boost::describe::mod_any_access | boost::describe::mod_inherited>>(
                [&](auto member)
                {
                    known.push_back(Records::NameIn(member.name));
                    if (const auto found = in.Member(known.back()))
                        Records::Read(*found, static_cast<Node&>(node).*member.pointer);
                });
    }
};
// In the node's .cpp. The second form is for class templates: REGISTER_NODE_AS(GetFlagNode, GetPropertyNode<bool>)
#define REGISTER_NODE(Class) REGISTER_NODE_AS(Class, Class)
#define REGISTER_NODE_AS(name, ...)                                                                                    \
    [[maybe_unused]] static const bool isRegistered##name = GraphNodeType::Add<__VA_ARGS__>(#name);
