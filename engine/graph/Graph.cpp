#include "engine/graph/Graph.h"

#include "engine/graph/BasicNodes.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_ASSET(GraphAsset, "graphs")
REGISTER_COMPONENT(GraphRunner)

void GraphAsset::Read(const JsonIn& in)
{
    document = in.Copy();
    if (in.reading->isStrict) // building it finds everything that is wrong with it
        Graph(*this, *in.reading);
}

const GraphValue* GraphVariables::Find(const std::string& name) const
{
    if (const auto found = _values.find(name); found != _values.end())
        return &found->second;
    return _parent == nullptr ? nullptr : _parent->Find(name);
}

GraphValue& GraphVariables::Place(const std::string& name)
{
    for (GraphVariables* store = this; store != nullptr; store = store->_parent)
        if (const auto found = store->_values.find(name); found != store->_values.end())
            return found->second;
    return _values[name];
}

Graph::Graph(const GraphAsset& asset, JsonReading& reading, GraphVariables* parentVariables)
    : variables(parentVariables)
{
    const JsonIn root = asset.document.Root(reading);
    if (const auto declared = root.Member("variables"))
        declared->EachMember(
            [&](const std::string& name, const JsonIn& in)
            {
                double number = 0;
                bool flag = false;
                std::string text;
                variables.Declare(name,
                    in.Get(flag)         ? GraphValue::From(flag)
                        : in.Get(number) ? GraphValue::From(number)
                        : in.Get(text)   ? GraphValue::From(text)
                                         : GraphValue());
            });
    if (const auto nodes = root.Member("nodes"))
        nodes->EachMember([&](const std::string& name, const JsonIn& in) { ReadNode(name, in); });
    if (const auto wires = root.Member("flows"))
        ReadWires(*wires, true);
    if (const auto wires = root.Member("values"))
        ReadWires(*wires, false);
    Records::ReportUnknown(root, {"variables", "nodes", "flows", "values"});
    for (const auto& node : _nodes)
        for (const GraphPort* port : node->ports)
            if (const auto* in = dynamic_cast<const ValueInBase*>(port);
                in != nullptr && in->isRequired && in->source == nullptr && !in->isAuthored)
                root.Report(node->GetName() + "." + in->id + " is not connected");
}

Graph::~Graph() { Stop(); }

void Graph::ReadNode(const std::string& name, const JsonIn& in)
{
    in.EachMember(
        [&](const std::string& typeName, const JsonIn& authored)
        {
            const GraphNodeType* type = GraphNodeType::Find(typeName);
            if (type == nullptr)
                return authored.Report("is no known node");
            GraphNode& node = *_nodes.emplace_back(type->make());
            _types.push_back(type);
            node._graph = this;
            node._name = name;
            const bool isMacro = type->name == "MacroNode";
            if (isMacro)
            {
                std::shared_ptr<GraphAsset> asset;
                if (const auto graph = authored.Member("graph");
                    graph && Records::Read(*graph, asset) && asset != nullptr)
                    static_cast<MacroNode&>(node).Load(asset, *in.reading, variables);
                else
                    return _nodes.pop_back(), _types.pop_back(), authored.Report("names no graph");
            }
            std::vector<const char*> known;
            if (isMacro)
                known.push_back("graph");
            for (GraphPort* port : node.ports)
                if (auto* value = dynamic_cast<ValueInBase*>(port))
                {
                    known.push_back(value->id.c_str());
                    if (const auto member = authored.Member(value->id.c_str()))
                        value->ReadAuthored(*member);
                }
            Records::ReportUnknown(authored, known);
        });
}

template <class Port>
Port* Graph::FindPort(const std::string& address, const JsonIn& in) const
{
    const auto dot = address.find('.');
    const GraphNode* node = FindNode(address.substr(0, dot));
    if (node == nullptr || dot == address.npos)
        return in.Report("finds no node of \"" + address + "\""), nullptr;
    for (GraphPort* port : node->ports)
        if (port->id == address.substr(dot + 1))
            if (auto* found = dynamic_cast<Port*>(port))
                return found;
    return in.Report("finds no port \"" + address + "\""), nullptr;
}

void Graph::ReadWires(const JsonIn& in, bool isFlow)
{
    for (std::size_t i = 0; i < in.Count(); ++i)
    {
        const JsonIn wire = in.At(i);
        std::string text;
        const auto arrow = wire.Get(text) ? text.find(" > ") : text.npos;
        if (arrow == text.npos)
        {
            wire.Report("wants \"node.Port > node.Port\"");
            continue;
        }
        const std::string from = text.substr(0, arrow), to = text.substr(arrow + 3);
        if (isFlow)
        {
            auto* out = FindPort<FlowOut>(from, wire);
            auto* target = FindPort<FlowIn>(to, wire);
            if (out != nullptr && out->target != nullptr)
                wire.Report("is a second wire from \"" + from + "\"");
            if (out != nullptr)
                out->target = target;
        }
        else
        {
            auto* source = FindPort<ValueOutBase>(from, wire);
            if (auto* target = FindPort<ValueInBase>(to, wire))
                target->source = source;
        }
    }
}

void Graph::Start(Container& container)
{
    for (std::size_t i = 0; i < _nodes.size(); ++i)
        _types[i]->inject(*_nodes[i], container);
    _isRunning = true;
    for (const auto& node : _nodes)
        node->OnGraphStarted();
    for (std::size_t i = 0; i < _nodes.size() && _isRunning; ++i)
        _nodes[i]->OnAllNodesStarted();
}

void Graph::Step()
{
    for (std::size_t i = 0; i < _nodes.size() && _isRunning; ++i)
        Log::Guard([&] { _nodes[i]->OnFrame(); });
}

void Graph::Stop()
{
    if (!std::exchange(_isRunning, false))
        return;
    for (const auto& node : _nodes)
        Log::Guard([&] { node->OnGraphStopped(); });
    for (const auto& node : _nodes)
        node->Vanish(); // ends its subscriptions and waits
}

GraphNode* Graph::FindNode(const std::string& name) const
{
    for (const auto& node : _nodes)
        if (node->_name == name)
            return node.get();
    return nullptr;
}

void Graph::CallFunction(const std::string& name, Flow& flow)
{
    auto* function = dynamic_cast<FunctionNode*>(FindNode(name));
    if (function == nullptr)
        throw std::invalid_argument("the graph has no function " + name);
    function->Out.Call(flow);
}

// Ids in a graph name objects of the scene it runs in.
struct SceneFinder : IObjectFinder
{
    const Scene& scene;
    explicit SceneFinder(const Scene& scene)
        : scene(scene)
    {
    }
    SceneObject* FindObject(const std::string& id) const override { return scene.FindById(id); }
};

void GraphRunner::OnEnable()
{
    if (_graph == nullptr)
        return;
    JsonReading reading;
    SceneFinder finder(GetScene());
    reading.context = static_cast<IObjectFinder*>(&finder);
    reading.source = "graphs/" + _graph->name + ": ";
    _running = std::make_unique<Graph>(*_graph, reading);
    for (const std::string& problem : reading.problems)
        Log::Error(problem);
    _running->variables.Set("self", Ref<SceneObject>(GetObject()));
    _running->Start(*_container);
}

void GraphRunner::OnFrame()
{
    if (_running != nullptr)
        _running->Step();
}

void GraphRunner::OnDisable()
{
    if (_running != nullptr)
        FrameLoop::Current().Retire(std::move(_running)); // one of its own nodes may be running
}
