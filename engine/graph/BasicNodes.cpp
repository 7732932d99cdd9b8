#include "engine/graph/BasicNodes.h"

REGISTER_NODE(GraphStartNode)
REGISTER_NODE(FunctionNode)
REGISTER_NODE(WaitNode)
REGISTER_NODE(BranchNode)
REGISTER_NODE(SequenceNode)
REGISTER_NODE(GetVariableNode)
REGISTER_NODE(SetVariableNode)
REGISTER_NODE(EntryNode)
REGISTER_NODE(ExitNode)
REGISTER_NODE(MacroNode)

Task<> WaitNode::Run(Flow flow)
{
    co_await Seconds(Time.Get());
    Out.Call(flow);
}

void SequenceNode::Run(Flow flow)
{
    for (const FlowOut* port : {&First, &Second, &Third, &Fourth})
        port->Call(flow);
}

void SetVariableNode::Set(Flow flow)
{
    GetGraph().variables.Set(Name.Get(), Value.Get());
    Out.Call(flow);
}

void MacroNode::Load(const std::shared_ptr<GraphAsset>& asset, JsonReading& reading, GraphVariables& parent)
{
    _inner = std::make_unique<Graph>(*asset, reading, &parent);
    for (EntryNode* entry : _inner->FindAll<EntryNode>())
        _ownPorts.push_back(
            std::make_unique<FlowIn>(this, entry->GetName(), [entry](Flow flow) { entry->Out.Call(flow); }));
    for (ExitNode* exit : _inner->FindAll<ExitNode>())
    {
        auto port = std::make_unique<FlowOut>(this, exit->GetName());
        exit->leave = [out = port.get()](Flow flow) { out->Call(flow); };
        _ownPorts.push_back(std::move(port));
    }
}
