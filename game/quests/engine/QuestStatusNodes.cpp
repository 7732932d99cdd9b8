#include "game/quests/engine/QuestStatusNodes.h"

#include "engine/graph/Graph.h"

REGISTER_NODE(QuestStatusNode)
REGISTER_NODE(QuestStatusSelectedNode)
REGISTER_NODE(ClearQuestStatusNode)
REGISTER_NODE(ConditionHubSavedStatusConditionNode)

static QuestStatus StatusOf(QuestStatusHolder& holder, int questId)
{
    return holder.Contains(questId) ? holder.GetData(questId) : QuestStatus::None;
}

void QuestStatusNode::RegisterPorts(const JsonIn&)
{
    AddQuestIdPort(*this);
    std::map<QuestStatus, const FlowOut*> outputs;
    for (const Records::EnumName& status : Records::EnumNames<QuestStatus>())
        outputs[QuestStatus(status.value)] = &AddPort<FlowOut>(status.name);
    AddPort<FlowIn>(QuestSystem::Const::In,
        [this, outputs](const Flow& flow)
        {
            const auto found = outputs.find(StatusOf(*_questStatusHolder, GetQuestId(flow)));
            if (found != outputs.end())
                found->second->Call(flow);
        });
}

void QuestStatusSelectedNode::RegisterPorts(const JsonIn& in)
{
    AddQuestIdPort(*this);
    std::map<QuestStatus, const FlowOut*> outputs;
    for (const QuestStatus status : selectedStatus)
    {
        if (outputs.contains(status))
            return in.Report("selects " + Records::EnumToText(status) + " twice");
        outputs[status] = &AddPort<FlowOut>(Records::EnumToText(status));
    }
    const FlowOut& other = AddPort<FlowOut>("Else");
    AddPort<FlowIn>(QuestSystem::Const::In,
        [this, outputs, &other](const Flow& flow)
        {
            const auto found = outputs.find(StatusOf(*_questStatusHolder, GetQuestId(flow)));
            (found == outputs.end() ? other : *found->second).Call(flow);
        });
}

void ClearQuestStatusNode::Clear(Flow flow)
{
    _statusHolder->Clear();
    Out.Call(flow);
}

ConditionHubSavedStatusCondition::ConditionHubSavedStatusCondition(
    ConditionHubHolder& conditionHubHolder, int questId, std::string conditionHubUId, bool targetState)
    : _questId(questId)
    , _conditionHubUId(std::move(conditionHubUId))
    , _targetState(targetState)
    , _conditionHubHolder(conditionHubHolder)
{
}

void ConditionHubSavedStatusCondition::Update(int, const ConditionHubStatus& status)
{
    for (const ConditionHubStatus::Container& hub : status.data)
        if (hub.uid == _conditionHubUId)
            return SetState(hub.invokeStatus == _targetState);
    SetState(false);
}

ConditionHubNode* ConditionHubSavedStatusConditionNode::TargetConditionHubNode() const
{
    for (ConditionHubNode* hub : GetGraph().FindAll<ConditionHubNode>())
        if (hub->Uid() == _uId)
            return hub;
    return nullptr;
}

void ConditionHubSavedStatusConditionNode::Check(const JsonIn& place) const
{
    if (TargetConditionHubNode() == nullptr)
        place.Report("finds no condition hub \"" + _uId + "\" in its graph");
}

QuestCondition& ConditionHubSavedStatusConditionNode::GetCondition()
{
    if (_condition == nullptr)
    {
        int questId = 0;
        GetGraph().variables.Get(QuestSystem::Const::QuestId, questId);
        _condition = std::make_unique<ConditionHubSavedStatusCondition>(
            *_conditionHubHolder, questId, _uId, _targetState.Get());
    }
    return *_condition;
}
