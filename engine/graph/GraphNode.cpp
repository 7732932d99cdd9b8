#include "engine/graph/GraphNode.h"

FlowIn::FlowIn(GraphNode* node, std::string id, std::function<void(Flow)> handler)
    : GraphPort(node, std::move(id))
    , handler(std::move(handler))
{
    node->ports.push_back(this);
}

FlowOut::FlowOut(GraphNode* node, std::string id)
    : GraphPort(node, std::move(id))
{
    node->ports.push_back(this);
}

void FlowOut::Call(const Flow& flow) const
{
    if (target != nullptr)
        target->handler(flow);
}

ValueOutBase::ValueOutBase(GraphNode* node, std::string id)
    : GraphPort(node, std::move(id))
{
    node->ports.push_back(this);
}

ValueInBase::ValueInBase(GraphNode* node, std::string id)
    : GraphPort(node, std::move(id))
{
    node->ports.push_back(this);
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

bool GraphNodeType::Register(GraphNodeType type) { return NodeTypes().emplace(type.name, type).second; }

const GraphNodeType* GraphNodeType::Find(const std::string& name)
{
    const auto found = NodeTypes().find(name);
    return found == NodeTypes().end() ? nullptr : &found->second;
}
