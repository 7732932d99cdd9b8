#include "engine/graph/BasicNodes.h"

#include "engine/base/Random.h"

REGISTER_NODE(GraphStartNode)
REGISTER_NODE(FunctionNode)
REGISTER_NODE(ReturnNode)
REGISTER_NODE(WaitNode)
REGISTER_NODE(UntilNode)
REGISTER_NODE(BranchNode)
REGISTER_NODE(OnceNode)
REGISTER_NODE(ForEachNode)
REGISTER_NODE(StateNode)
REGISTER_NODE(GetVariableNode)
REGISTER_NODE(SetVariableNode)
REGISTER_NODE(GetFieldNode)
REGISTER_NODE(NotNode)
REGISTER_NODE(CompareNode)
REGISTER_NODE(RandomNode)
REGISTER_NODE(AgentNode)
REGISTER_NODE(SetActiveNode)
REGISTER_NODE(CallOperationNode)
REGISTER_NODE(EntryNode)
REGISTER_NODE(ExitNode)
REGISTER_NODE(EntryValueNode)
REGISTER_NODE(ExitValueNode)
REGISTER_NODE(MacroNode)

void FunctionNode::RegisterPorts(const JsonIn&)
{
    for (const std::string& parameter : _parameters)
        _arguments.push_back(&AddPort<ValueOut<GraphValue>>(parameter));
}

void FunctionNode::Call(const std::vector<GraphValue>& arguments, const Flow& flow)
{
    if (arguments.size() != _arguments.size())
        throw std::invalid_argument("the graph's function " + GetName() + " takes " + std::to_string(_arguments.size())
            + " arguments, not " + std::to_string(arguments.size()));
    for (std::size_t i = 0; i < arguments.size(); ++i)
        _arguments[i]->value = arguments[i];
    Out.Call(flow);
}

Task<> WaitNode::Run(Flow flow)
{
    co_await Seconds(Time.Get());
    Out.Call(flow);
}

Task<> UntilNode::Run(Flow flow)
{
    while (!flow.IsOver() && !Condition.Get())
        co_await NextFrame();
    Out.Call(flow);
}

void OnceNode::Pass(Flow flow)
{
    if (!std::exchange(isPassed, true))
        Out.Call(flow);
}

void ForEachNode::Run(Flow flow)
{
    const std::vector<GraphValue> list = List.Get();
    for (std::size_t i = 0; i < list.size(); ++i)
    {
        Item.value = list[i];
        Index.value = int(i);
        Each.Call(flow);
    }
    Out.Call(flow);
}

void SetVariableNode::Set(Flow flow)
{
    GetGraph().variables.Set(Name.Get(), Value.Get());
    Out.Call(flow);
}

GraphValue GetFieldNode::Read() const
{
    const std::string name = Field.Get();
    if (auto found = Record.Get().Field(name))
        return *found;
    throw std::runtime_error("the record has no field \"" + name + "\"");
}

void GetFieldNode::Check(const JsonIn& place) const
{
    const GraphValue sample = Record.source == nullptr ? GraphValue() : Record.source->Sample();
    if (!sample.IsEmpty() && !Field.authored.empty() && !sample.Field(Field.authored))
        place.Report("finds no field \"" + Field.authored + "\" in the record");
}

RandomNode::RandomNode()
    : Value(this, "Value", [this] { return Random::Range(Low.Get(), High.Get()); })
{
}

void SetActiveNode::Set(Flow flow)
{
    if (const auto target = Target.Get())
        target->SetActive(Active.Get());
    Out.Call(flow);
}

void CallOperationNode::Call(Flow flow)
{
    const Ref<SceneObject> target = Target.Get();
    SceneObject* object = target ? target.Get() : GetGraph().GetAgent();
    const std::string operation = Operation.Get();
    CallValue value;
    const GraphValue given = Value.Get();
    if (!given.To(value.text))
        given.To(value.number);
    if (object == nullptr)
        throw std::runtime_error(GetName() + " has no object to call " + operation + " on");
    for (Component* component : object->FindAll<Component>())
        if (const auto call = component->GetType().call; call != nullptr && call(*component, operation, value))
            return Out.Call(flow);
    throw std::runtime_error(GetName() + ": nothing on \"" + object->name + "\" offers " + operation);
}

MacroNode::~MacroNode() = default;

void MacroNode::RegisterPorts(const JsonIn& in)
{
    if (_macro == nullptr)
        return in.Report("names no graph as \"macro\"");
    for (const Graph* graph = &GetGraph(); graph != nullptr; graph = graph->_outer)
        if (graph->_asset == _macro.get() || (!_macro->name.empty() && graph->_asset->name == _macro->name))
            return in.Report("would contain itself");
    _variables = std::make_unique<GraphVariables>(&GetGraph().variables);
    JsonReading reading; // its problems are told with its own file, but for those of a level's objects
    reading.isStrict = SceneReader::IsWholeScene(in);
    reading.context = in.reading->context;
    reading.source = "graphs/" + _macro->name + ": ";
    const auto declared
        = _macro->document.IsEmpty() ? std::nullopt : _macro->document.Root(reading).Member("variables");
    DeclareVariables(declared ? &*declared : nullptr, *_variables);
    _inner = std::make_unique<Graph>(*_macro, reading, _variables.get(), &GetGraph());
    in.reading->problems.insert(in.reading->problems.end(), reading.problems.begin(), reading.problems.end());

    for (EntryNode* entry : _inner->FindAll<EntryNode>())
        AddPort<FlowIn>(entry->GetName(), [this, entry](Flow flow) { Enter(*entry, std::move(flow)); });
    for (EntryValueNode* entry : _inner->FindAll<EntryValueNode>())
        if (HasPort(*entry))
            entry->Value.make = [port = &AddPort<ValueIn<GraphValue>>(entry->GetName())] { return port->Get(); };
    for (ExitNode* exit : _inner->FindAll<ExitNode>())
        exit->leave = [port = &AddPort<FlowOut>(exit->GetName())](const Flow& flow) { port->Call(flow); };
    for (ExitValueNode* exit : _inner->FindAll<ExitValueNode>())
        AddPort<ValueOut<GraphValue>>(exit->GetName(), [exit] { return exit->Value.Get(); });
}

void MacroNode::OnInjected(Container& container)
{
    if (_inner != nullptr)
        _inner->Inject(container);
}
void MacroNode::OnGraphStarted()
{
    if (_inner != nullptr)
        _inner->TellStarted();
}
void MacroNode::OnAllNodesStarted()
{
    if (_inner != nullptr)
        _inner->TellAllStarted();
}
void MacroNode::OnFrame()
{
    if (_inner != nullptr)
        _inner->Step();
}
void MacroNode::OnStateLeft()
{
    if (_inner != nullptr)
        _inner->TellStateLeft();
}
void MacroNode::OnGraphStopped()
{
    if (_inner != nullptr)
        _inner->Stop();
}
