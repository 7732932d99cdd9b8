/*
 * Connects a condition hub to the quest graph. RegisterPorts makes a sign and a condition input
 * for each named entry, and an incoming flow creates the hub, attaches the node as observer and
 * invokes it. Results come back through HubStateHandle, which fires the matching output with a new
 * flow that carries the hub for those behind it.
 */
#include "game/quests/engine/ConditionHubNode.h"

#include "game/quests/engine/QuestConditionProgress.h"

REGISTER_NODE(ConditionHubNode)

void ConditionHubNode::RegisterPorts(const JsonIn& in)
{
    for (const std::string& name : _conditionEntities)
    {
        // Names become port names, so each may occur only once.
        if (std::count(_conditionEntities.begin(), _conditionEntities.end(), name) > 1)
            return in.Report("has two conditions named \"" + name + "\"");
        auto& sign
            = AddPort<ValueIn<ConditionSign>>(PortName(QuestSystem::Const::Sign, QuestSystem::Const::Sign + name),
                _entities.empty() ? ConditionSign::None : ConditionSign::And);
        _entities.push_back({name, &sign, &AddPort<RequiredIn<Ref<QuestCondition>>>(name)});
    }
    if (QuestHelper::Contains(_conditionHubAttribute, ConditionHubAttribute::AlwaysOn))
        _alwaysOnOut = &AddPort<ValueIn<bool>>("AlwaysOnOut");
    _trueOutput = &AddPort<FlowOut>("True");
    _falseOutput = &AddPort<FlowOut>("False");
    AddPort<FlowIn>(QuestSystem::Const::In, [this](Flow flow) { Enter(std::move(flow)); });
}

void ConditionHubNode::Enter(Flow flow)
{
    _flow = std::move(flow);
    // The first flow settles the previous hub and the quest id; later flows reuse the hub.
    if (_conditionHub == nullptr)
        _conditionHub = std::make_unique<ConditionHub>(_conditionHubAttribute, &_isResetProgress,
            QuestHelper::GetConditionHub(_flow), &_entities, QuestHelper::GetQuestId(_flow), Uid(),
            *_conditionHubHolder);
    // Needed at each entry, since a cleared hub has dropped its observers. If the hub is still
    // built, neither call fires an output again for an unchanged result.
    _conditionHub->Attach(*this);
    _conditionHub->Invoke();
}

void ConditionHubNode::HubStateHandle(std::optional<bool> state)
{
    // The hub has no result, not yet or no longer, so there is nothing to fire.
    if (!state.has_value())
        return;
    const FlowOut& output = *state ? *_trueOutput : *_falseOutput;
    if (output.targets.empty())
        return;
    std::vector<std::shared_ptr<IProgress>> progress;
    for (const ConditionEntity& entity : _entities)
        Log::Guard( // a saved result may outlast what its conditions watched
            [&]
            {
                if (auto* condition = dynamic_cast<IQuestConditionProgress*>(entity.Condition->Get().Get()))
                    if (auto each = condition->Progress())
                        progress.push_back(std::move(each));
            });
    // If AlwaysOnOut gives true, the "True" flow carries the wrapper, which ignores requests to
    // stop, and the "False" flow carries the hub itself.
    const bool isAlwaysOn = _alwaysOnOut != nullptr && _alwaysOnOut->Get() == *state;
    Ref<IConditionHubChain> hub = *_conditionHub;
    if (isAlwaysOn)
        hub = _conditionHub->AlwaysOn;
    Fire(output,
        QuestHelper::NewFlow(_flow, hub, {{QuestSystem::Const::ProgressionConditions, GraphValue::From(progress)}}));
}

void ConditionHubNode::OnGraphStopped()
{
    if (_conditionHub != nullptr)
        _conditionHub->OnDeSpawn();
}
