#include "engine/graph/GraphNode.h"

#include "engine/graph/Graph.h"

Flow Flow::Part() const
{
    Flow parted = *this;
    if (_parameters != nullptr)
        parted._parameters = std::make_shared<std::map<std::string, GraphValue>>(*_parameters);
    return parted;
}

void Flow::Return(const GraphValue& value) const
{
    if (_return != nullptr)
        (*_return)(value);
}

bool Flow::IsOver() const
{
    for (const State* state = _state.get(); state != nullptr; state = state->outer.get())
        if (state->isOver)
            return true;
    return false;
}

GraphPort::GraphPort(GraphNode* node, PortName name)
    : node(node)
    , id(std::move(name.id))
    , name(std::move(name.name))
{
    node->_ports.push_back(this);
}

std::string GraphPort::GetAddress() const { return node->GetName() + "." + id; }

void GraphPort::Guard(const std::function<void()>& callback) const
{
    try
    {
        callback();
    }
    catch (const GraphError&)
    {
        throw;
    }
    catch (const std::exception& error)
    {
        throw GraphError(node->GetPlace() + "." + id + ": " + error.what());
    }
}

static Task<> NameFailure(GraphNode& node, std::string port, Task<> run)
{
    try
    {
        co_await run;
    }
    catch (const GraphError&)
    {
        throw;
    }
    catch (const std::exception& error)
    {
        throw GraphError(node.GetPlace() + "." + port + ": " + error.what());
    }
}

void FlowIn::Watch(const Task<>& run) const
{
    if (!run.IsDone() || run.GetOutcome()->error != nullptr)
        NameFailure(*node, id, run);
}

void FlowOut::Call(const Flow& flow) const
{
    constexpr int deepest = 1000; // nodes in one chain without a wait
    static int depth = 0;
    static bool isEndless = false; // then all of the chain ends at once
    struct Step
    {
        Step() { ++depth; }
        ~Step() { isEndless = --depth > 0 && isEndless; }
    };
    const Step step;
    std::exception_ptr failure;
    for (const FlowIn* target : targets)
    {
        if (isEndless || flow.IsOver() || target->node->IsGone())
            continue;
        try
        {
            isEndless = depth > deepest;
            if (isEndless)
                throw std::runtime_error("an endless flow: from " + GetAddress() + " to " + target->GetAddress());
            if (!target->node->_missing.empty())
                throw std::runtime_error(target->GetAddress() + " can't run: " + target->node->_missing);
            target->Guard([&] { target->handler(flow); });
        }
        catch (...)
        {
            if (failure == nullptr)
                failure = std::current_exception();
            else
                Log::Exception(std::current_exception());
        }
    }
    if (failure != nullptr)
        std::rethrow_exception(failure);
}

void ValueInBase::Check(const JsonIn& place) const
{
    if (const GraphValue* given = node->GetGraph().variables.Find(variable); given != nullptr && !Accepts(*given))
        place.Report("gets a value of another kind for \"" + id + "\" from $" + variable);
}

GraphValue ValueInBase::ReadSource() const
{
    if (source != nullptr)
        return source->Read();
    const GraphValue* found = node->GetGraph().variables.Find(variable);
    return found == nullptr ? GraphValue() : *found;
}

void ValueInBase::WriteVariable(const GraphValue& value) const
{
    if (variable.empty())
        throw std::logic_error(GetAddress() + " wants a variable to write into, like \"$Name\"");
    node->GetGraph().variables.Set(variable, value);
}

void ValueInBase::RefuseValue() const { throw std::runtime_error(GetAddress() + " got a value of another kind"); }

std::string GraphNode::GetPlace() const { return _graph->GetSource() + _name; }

void GraphNode::LogMissing(std::string_view what) const
{
    Log::Error(GetPlace() + ": there is no " + std::string(what) + " to work on");
}

void GraphNode::Fire(const FlowOut& port, const Flow& flow) const
{
    Log::Guard([&] { port.Call(flow); });
}

static std::map<std::string, GraphNodeType>& NodeTypes()
{
    static std::map<std::string, GraphNodeType> types;
    return types;
}

bool GraphNodeType::Register(GraphNodeType type)
{
    if (!NodeTypes().emplace(type.name, type).second)
        throw std::logic_error("two nodes are called " + type.name); // the program doesn't even start
    return true;
}

const GraphNodeType* GraphNodeType::Find(const std::string& name)
{
    const auto found = NodeTypes().find(name);
    return found == NodeTypes().end() ? nullptr : &found->second;
}

std::vector<std::string> GraphNodeType::ListNames()
{
    std::vector<std::string> names;
    for (const auto& [name, type] : NodeTypes())
        names.push_back(name);
    return names;
}
