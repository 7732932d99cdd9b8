#include "engine/graph/Graph.h"

#include "engine/graph/BasicNodes.h"
#include "engine/scene/RegisterComponent.h"

#include <fmt/format.h>

REGISTER_ASSET(GraphAsset, "graphs")
REGISTER_COMPONENT(GraphRunner)

void GraphAsset::Read(const JsonIn& in)
{
    document = in.Copy();
    if (in.reading->isStrict) // building it finds everything that is wrong with it
        Graph(*this, *in.reading);
}

void GraphAsset::VisitAll(const char* nodeType, const std::function<void(const JsonIn&)>& visit)
{
    for (const std::string& name : Assets::List<GraphAsset>())
    {
        const auto graph = Assets::Load<GraphAsset>(name);
        JsonReading reading;
        if (graph == nullptr || graph->document.IsEmpty())
            continue;
        if (const auto nodes = graph->document.Root(reading).Member("nodes"); nodes && nodes->IsObject())
            nodes->EachMember(
                [&](const std::string&, const JsonIn& node)
                {
                    if (const auto authored = node.IsObject() ? node.Member(nodeType) : std::nullopt;
                        authored && authored->IsObject())
                        visit(*authored);
                });
    }
}

GraphValue GraphValue::Read(const JsonIn& in)
{
    bool flag = false;
    std::int64_t whole = 0;
    double number = 0;
    std::string text;
    if (in.Get(flag))
        return From(flag);
    if (in.Get(whole))
        return From(whole);
    if (in.Get(number))
        return From(number);
    if (in.Get(text))
        return From(text);
    GraphValue value;
    if (in.IsList())
    {
        std::vector<GraphValue> list;
        for (std::size_t i = 0; i < in.Count(); ++i)
            list.push_back(Read(in.At(i)));
        value._value = std::move(list);
    }
    else if (in.IsObject() && in.Count() == 1 && in.Member("object"))
    {
        Ref<SceneObject> object;
        Records::Read(*in.Member("object"), object);
        value = From(object);
    }
    else if (in.IsObject())
        value._value = in.Copy();
    return value;
}

std::string GraphValue::ToText() const
{
    if (const bool* flag = std::get_if<bool>(&_value))
        return *flag ? "True" : "False";
    if (const std::int64_t* whole = std::get_if<std::int64_t>(&_value))
        return std::to_string(*whole);
    if (const double* number = std::get_if<double>(&_value))
        return fmt::format("{}", float(*number) == *number ? float(*number) : *number);
    if (const std::string* text = std::get_if<std::string>(&_value))
        return *text;
    if (const auto* enumeration = std::get_if<Enumeration>(&_value))
        return enumeration->toText(enumeration->number);
    if (const auto* document = std::get_if<JsonDocument>(&_value))
        return document->ToText();
    if (const auto* other = std::get_if<Other>(&_value))
        return other->type->toText(other->value.get());
    return {};
}

std::optional<GraphValue> GraphValue::Field(const std::string& name) const
{
    if (const auto* other = std::get_if<Other>(&_value))
        return other->type->field(other->value.get(), name);
    if (const auto* document = std::get_if<JsonDocument>(&_value))
    {
        JsonReading reading;
        if (const auto member = document->Root(reading).Member(name.c_str()))
            return Read(*member);
    }
    return {};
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

bool Records::Custom<GraphVariables>::Read(const JsonIn& in, GraphVariables& variables)
{
    if (!in.IsObject())
        return in.Report("wants an object of variables"), false;
    in.EachMember(
        [&](const std::string& name, const JsonIn& value) { variables.Declare(name, GraphValue::Read(value)); });
    return true;
}

Graph::Graph(const GraphAsset& asset, JsonReading& reading, GraphVariables* store, Graph* outer)
    : _ownVariables(store == nullptr ? std::make_unique<GraphVariables>() : nullptr)
    , variables(store == nullptr ? *_ownVariables : *store)
    , _asset(&asset)
    , _outer(outer)
    , _source(asset.name.empty() ? std::string() : "graphs/" + asset.name + ": ")
{
    if (asset.document.IsEmpty())
        return;
    const JsonIn root = asset.document.Root(reading);
    if (const auto declared = root.Member("variables"))
        Records::Read(*declared, variables);
    if (const auto nodes = root.Member("nodes"); nodes && nodes->IsObject())
        nodes->EachMember([&](const std::string& name, const JsonIn& in) { ReadNode(name, in); });
    if (const auto wires = root.Member("flows"))
        ReadWires(*wires, true);
    if (const auto wires = root.Member("values"))
        ReadWires(*wires, false);
    Records::ReportUnknown(root, {"variables", "nodes", "flows", "values"});
    if (reading.isStrict)
        CheckNodes(_places);
    _places.clear();
    _asset = nullptr;
}

Graph::~Graph() { Stop(); }

void Graph::ReadNode(const std::string& name, const JsonIn& in)
{
    if (name.empty() || name.find_first_of(".>") != name.npos)
        return in.Report("is no name for a node");
    if (!in.IsObject() || in.Count() != 1)
        return in.Report("wants {\"the node's type\": {…}}");
    in.EachMember(
        [&](const std::string& typeName, const JsonIn& authored)
        {
            const GraphNodeType* type = GraphNodeType::Find(typeName);
            if (type == nullptr)
                return authored.Report("is no known node" + Records::Suggest(typeName, GraphNodeType::ListNames()));
            if (!authored.IsObject())
                return authored.Report("wants an object");
            AddNode(name, *type, authored);
        });
}

GraphNode* Graph::AddNode(const std::string& name, const GraphNodeType& type, const JsonIn& authored)
{
    GraphNode& node = *_nodes.emplace_back(type.make());
    _types.push_back(&type);
    _places.push_back(authored);
    if (type.hasFrame)
        _stepped.push_back(&node);
    node._graph = this;
    node._name = name;
    std::vector<const char*> known;
    type.read(node, authored, known);
    node.RegisterPorts(authored);
    for (GraphPort* port : node._ports)
        if (auto* value = dynamic_cast<ValueInBase*>(port))
        {
            known.push_back(value->id.c_str());
            if (const auto member = authored.Member(value->id.c_str()))
                ReadValue(*value, *member);
        }
    Records::ReportUnknown(authored, known);
    return &node;
}

void Graph::ReadValue(ValueInBase& port, const JsonIn& in)
{
    port.isConnected = true;
    std::string text;
    if (in.Get(text) && text.size() > 1 && text[0] == '$' && (std::isalpha(text[1]) || text[1] == '_'))
    {
        port.variable = text.substr(1);
        if (in.reading->isStrict && variables.Find(port.variable) == nullptr)
            in.Report("finds no variable \"" + port.variable + "\"; declare it, as null if it is given from outside");
    }
    else if (!ReadInlineNode(port, in))
        port.ReadAuthored(in);
}

// {"FindDoorNode": {…}} in place of a value. Members of records begin with small letters, nodes with capitals.
bool Graph::ReadInlineNode(ValueInBase& port, const JsonIn& in)
{
    if (!in.IsObject() || in.Count() != 1)
        return false;
    bool isNode = false;
    in.EachMember(
        [&](const std::string& member, const JsonIn& authored)
        {
            const auto dot = member.find('.');
            const GraphNodeType* type = GraphNodeType::Find(member.substr(0, dot));
            isNode = type != nullptr || (std::isupper(member[0]) && authored.IsObject());
            if (!isNode)
                return;
            if (type == nullptr)
                return authored.Report(
                    "is no known node" + Records::Suggest(member.substr(0, dot), GraphNodeType::ListNames()));
            if (!authored.IsObject())
                return authored.Report("wants an object");
            const GraphNode* node = AddNode(port.GetAddress(), *type, authored);
            if (auto* source
                = FindPort<ValueOutBase>(*node, dot == member.npos ? "" : member.substr(dot + 1), authored))
                Join(*source, port, authored);
        });
    return isNode;
}

template <class Port>
Port* Graph::FindPort(const GraphNode& node, const std::string& id, const JsonIn& in)
{
    std::vector<Port*> fitting;
    std::string names;
    for (GraphPort* port : node._ports)
        if (auto* each = dynamic_cast<Port*>(port))
        {
            fitting.push_back(each);
            names += (names.empty() ? "\"" : ", \"") + each->id + "\"";
        }
    for (Port* port : fitting)
        if (id.empty() ? fitting.size() == 1 || port->id == "In" || port->id == "Out" || port->id == "Value"
                       : port->id == id)
            return port;
    if (id.empty())
        in.Report("needs a port: \"" + node.GetName() + "\" has " + (names.empty() ? "none" : names));
    else
        in.Report("finds no port \"" + node.GetName() + "." + id + "\"; there "
            + (names.empty() ? "is none" : "is " + names));
    return nullptr;
}

template <class Port>
Port* Graph::FindPort(const std::string& address, const JsonIn& in) const
{
    const auto dot = address.find('.');
    if (const GraphNode* node = FindNode(address.substr(0, dot)))
        return FindPort<Port>(*node, dot == address.npos ? "" : address.substr(dot + 1), in);
    std::vector<std::string> names;
    for (const auto& node : _nodes)
        names.push_back(node->GetName());
    in.Report("finds no node of \"" + address + "\"" + Records::Suggest(address.substr(0, dot), names));
    return nullptr;
}

void Graph::Join(ValueOutBase& source, ValueInBase& target, const JsonIn& in)
{
    if (target.source != nullptr)
        in.Report("is a second wire into \"" + target.GetAddress() + "\"");
    else if (!target.Accepts(source.Sample()))
        in.Report("joins values of different kinds");
    target.source = &source;
    source.isConnected = target.isConnected = true;
}

void Graph::ReadWires(const JsonIn& in, bool isFlow)
{
    const std::string arrow = " > ";
    for (std::size_t i = 0; in.IsList() && i < in.Count(); ++i)
    {
        const JsonIn wire = in.At(i);
        std::string text;
        if (!wire.Get(text) || text.find(arrow) == text.npos)
        {
            wire.Report("wants \"node.Port > node.Port\"");
            continue;
        }
        for (auto next = text.find(arrow); next != text.npos; next = text.find(arrow))
        {
            const std::string from = text.substr(0, next);
            text = text.substr(next + arrow.size());
            const std::string to = text.substr(0, text.find(arrow));
            if (isFlow)
            {
                auto* out = FindPort<FlowOut>(from, wire);
                auto* target = FindPort<FlowIn>(to, wire);
                if (out == nullptr || target == nullptr)
                    continue;
                out->targets.push_back(target);
                out->isConnected = target->isConnected = true;
                continue;
            }
            auto* source = FindPort<ValueOutBase>(from, wire);
            auto* target = FindPort<ValueInBase>(to, wire);
            if (source != nullptr && target != nullptr)
                Join(*source, *target, wire);
        }
    }
}

void Graph::CheckNodes(const std::vector<JsonIn>& places) const
{
    for (std::size_t i = 0; i < _nodes.size(); ++i)
    {
        bool isUsed = false, hasFlowIn = false, hasFlowOut = false, hasValueOut = false;
        for (const GraphPort* port : _nodes[i]->_ports)
        {
            port->Check(places[i]);
            const auto* in = dynamic_cast<const ValueInBase*>(port);
            const bool isFlowIn = dynamic_cast<const FlowIn*>(port) != nullptr,
                       isValueOut = dynamic_cast<const ValueOutBase*>(port) != nullptr;
            if (in != nullptr && in->isRequired && !in->isConnected)
                places[i].Report("needs something for \"" + in->id + "\"");
            isUsed |= port->isConnected && (isFlowIn || isValueOut);
            hasFlowIn |= isFlowIn;
            hasValueOut |= isValueOut;
            hasFlowOut |= in == nullptr && !isFlowIn && !isValueOut;
        }
        const bool isBeginning = !hasFlowIn && (hasFlowOut || !hasValueOut);
        if (!isUsed && !isBeginning && dynamic_cast<const MacroNode*>(_nodes[i].get()) == nullptr)
            places[i].Report("is never reached");
        _nodes[i]->Check(places[i]);
    }
}

void Graph::Start(Container& container)
{
    Inject(container);
    TellStarted();
    TellAllStarted();
}

// What one node throws is logged with its place and ends only that callback.
void Graph::Tell(GraphNode& node, void (GraphNode::*callback)())
{
    Log::Guard(
        [&]
        {
            try
            {
                (node.*callback)();
            }
            catch (const GraphError&)
            {
                throw;
            }
            catch (const std::exception& error)
            {
                throw GraphError(node.GetPlace() + ": " + error.what());
            }
        });
}

void Graph::Inject(Container& container)
{
    for (std::size_t i = 0; i < _nodes.size(); ++i)
        try
        {
            _nodes[i]->TakeServices(container);
            _types[i]->inject(*_nodes[i], container);
            _nodes[i]->OnInjected(container);
        }
        catch (const std::exception& error) // the rest of the graph does without it
        {
            _nodes[i]->_missing = error.what();
            Log::Error(_nodes[i]->GetPlace() + " (" + _types[i]->name + "): " + error.what());
        }
    _isRunning = true;
}

void Graph::TellStarted()
{
    for (std::size_t i = 0; i < _nodes.size() && _isRunning; ++i)
        if (_nodes[i]->_missing.empty())
            Tell(*_nodes[i], &GraphNode::OnGraphStarted);
}

void Graph::TellAllStarted()
{
    for (std::size_t i = 0; i < _nodes.size() && _isRunning; ++i)
        if (_nodes[i]->_missing.empty())
            Tell(*_nodes[i], &GraphNode::OnAllNodesStarted);
}

void Graph::TellStateLeft()
{
    for (const auto& node : _nodes)
        Tell(*node, &GraphNode::OnStateLeft);
}

void Graph::Step()
{
    for (std::size_t i = 0; i < _stepped.size() && _isRunning; ++i)
        if (_stepped[i]->_missing.empty())
            Tell(*_stepped[i], &GraphNode::OnFrame);
}

void Graph::Stop()
{
    if (!std::exchange(_isRunning, false))
        return;
    for (const auto& node : _nodes)
        Tell(*node, &GraphNode::OnGraphStopped);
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

SceneObject* Graph::GetAgent() const
{
    const Graph* graph = this;
    while (!graph->agent && graph->_outer != nullptr)
        graph = graph->_outer;
    return graph->agent.Get();
}

Flow Graph::EnterState(Flow flow)
{
    auto outer = flow._state;
    while (outer != nullptr && outer->graph == this)
        outer = outer->outer;
    if (_state != nullptr)
        _state->isOver = true;
    flow._state = _state = std::make_shared<Flow::State>(Flow::State{this, std::move(outer)});
    TellStateLeft();
    return flow;
}

GraphValue Graph::CallFunction(const std::string& name, const std::vector<GraphValue>& arguments)
{
    const auto result = std::make_shared<GraphValue>();
    CallFunctionAsync(
        name, [result](const GraphValue& value) { *result = value; }, arguments);
    return *result;
}

void Graph::CallFunctionAsync(
    const std::string& name, std::function<void(const GraphValue&)> callback, const std::vector<GraphValue>& arguments)
{
    auto* function = dynamic_cast<FunctionNode*>(FindNode(name));
    if (function == nullptr)
        throw std::invalid_argument("the graph has no function " + name);
    Flow flow;
    flow._return = std::make_shared<const std::function<void(const GraphValue&)>>(std::move(callback));
    function->Call(arguments, flow);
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

void GraphRunner::OnStart()
{
    _isStarted = true;
    if (_running == nullptr)
        Begin();
}

void GraphRunner::OnEnable()
{
    if (_isStarted && _running == nullptr)
        Begin();
}

void GraphRunner::OnDisable() { End(); }

void GraphRunner::CheckAuthored(const JsonIn& in) const
{
    if (_graph == nullptr || !SceneReader::IsWholeScene(in))
        return;
    GraphVariables store = variables;
    Graph(*_graph, *in.reading, &store); // now with the ids of the scene
}

void GraphRunner::SetGraph(std::shared_ptr<GraphAsset> graph)
{
    _graph = std::move(graph);
    if (_isStarted)
        Restart();
}

void GraphRunner::Restart()
{
    End();
    if (IsRunning())
        Begin();
}

void GraphRunner::Begin()
{
    if (_graph == nullptr)
        return;
    JsonReading reading;
    SceneFinder finder(GetScene());
    reading.context = static_cast<IObjectFinder*>(&finder);
    reading.source = "graphs/" + _graph->name + ": ";
    _running = std::make_unique<Graph>(*_graph, reading, &variables);
    for (const std::string& problem : reading.problems)
        Log::Error(problem);
    _running->agent = GetObject();
    _running->Start(*_container);
}

void GraphRunner::End()
{
    if (_running == nullptr)
        return;
    std::unique_ptr<Graph> ended = std::move(_running);
    ended->Stop();
    FrameLoop::Current().Retire(std::move(ended)); // one of its own nodes may be running
}

void GraphRunner::OnFrame()
{
    if (_running != nullptr)
        _running->Step();
}
