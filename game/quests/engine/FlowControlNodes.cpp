/*
 * Joins, splits and branches the flows of a quest graph. WaitAll only remembers which inputs were
 * reached, while WaitAllQuestNode also subscribes to the hub behind each input and takes the input
 * back when that hub gives up its result. To the hubs behind it, WaitAllQuestNode acts as a hub
 * itself: it puts itself into the flow it sends and hands their requests back to the hubs of its
 * inputs.
 */
#include "game/quests/engine/FlowControlNodes.h"

REGISTER_NODE(WaitAll)
REGISTER_NODE(WaitAllQuestNode)
REGISTER_NODE(SplitQuest)
REGISTER_NODE(FromSavedStateNode)
REGISTER_NODE(SetQuestStatusNode)

using ActionQueueExtensions::RunAction;

void QuestIdUser::AddQuestIdPort(GraphNode& node)
{
    // Without "customId" there is no port, and the null pointer makes GetQuestId read the flow.
    if (customId)
        _questId = &node.AddPort<RequiredIn<int>>(QuestSystem::Const::QuestId);
}

void WaitAll::RegisterPorts(const JsonIn&)
{
    // A negative count becomes 0 before the cast, which would otherwise turn it into a huge size.
    _portStatuses.assign(std::size_t(std::max(_inputPortsCount, 0)), false);
    for (std::size_t i = 0; i < _portStatuses.size(); ++i)
        AddPort<FlowIn>("In" + std::to_string(i),
            [this, i](const Flow& flow)
            {
                // Marks are never taken back. With two inputs, In0 alone sends nothing, In1 then
                // sends its flow, and a further In0 sends again.
                _portStatuses[i] = true;
                if (std::find(_portStatuses.begin(), _portStatuses.end(), false) == _portStatuses.end())
                    _out.Call(flow);
            });
}

void WaitAllQuestNode::RegisterPorts(const JsonIn&)
{
    _inputs.resize(std::size_t(std::max(_inputPortsCount, 0)));
    for (std::size_t i = 0; i < _inputs.size(); ++i)
        AddPort<FlowIn>("In" + std::to_string(i), [this, i](Flow flow) { Arrive(i, std::move(flow)); });
}

void WaitAllQuestNode::Forget(Input& input)
{
    if (input.hub)
        input.hub->ConditionActionEvent().Remove(this, input.subscription);
    input.hub = nullptr;
}

void WaitAllQuestNode::Arrive(std::size_t input, Flow flow)
{
    Input& place = _inputs[input];
    Forget(place); // the hub that filled it before has no say any more
    place.hub = QuestHelper::GetConditionHub(flow);
    // The handler keeps its own copy of the flow, since a retraction may come long after this
    // call.
    if (place.hub)
        place.subscription = place.hub->ConditionActionEvent().Add(
            this, [this, input, flow](HubActionAttribute action) { Retract(input, flow, action); });
    // An input reached again while all are reached changes nothing in CheckAll, so nothing is sent
    // a second time.
    place.isReached = true;
    CheckAll(flow);
}

void WaitAllQuestNode::Retract(std::size_t input, const Flow& flow, HubActionAttribute action)
{
    if (action == HubActionAttribute::StopTrackingNext)
    {
        // Forget destroys the handler that owns the flow, so the reference mustn't be used after
        // it.
        const Flow kept = flow; // it lies in the subscription that ends here
        _inputs[input].isReached = false;
        Forget(_inputs[input]);
        CheckAll(kept);
    }
    _conditionActionEvent.Raise(action);
}

void WaitAllQuestNode::CheckAll(const Flow& flow)
{
    const bool all = std::all_of(_inputs.begin(), _inputs.end(), [](const Input& input) { return input.isReached; });
    // The state starts empty, so even a first false counts as a change. With two inputs, the first
    // arrival sets false and the second sets true and sends the flow.
    if (_state == all)
        return;
    // Raised before the new state is set, so the hubs behind stop before a new flow can start
    // them.
    _conditionActionEvent.Raise(HubActionAttribute::StopTrackingNext);
    _state = all;
    RunAction(*this,
        [this, all]
        {
            for (IConditionHubStateObserver* observer : std::vector(_stateObservers))
                observer->HubStateHandle(all);
        });
    if (all)
        _out.Call(QuestHelper::NewFlow(flow, Ref<IConditionHubChain>(this)));
}

void WaitAllQuestNode::Attach(IConditionHubStateObserver& observer)
{
    RunAction(*this,
        [this, &observer]
        {
            if (std::find(_stateObservers.begin(), _stateObservers.end(), &observer) != _stateObservers.end())
                return;
            _stateObservers.push_back(&observer);
            observer.HubStateHandle(_state);
        });
}

void WaitAllQuestNode::DeAttach(IConditionHubStateObserver& observer)
{
    RunAction(*this, [this, &observer] { std::erase(_stateObservers, &observer); });
}

void WaitAllQuestNode::ConditionAction(HubActionAttribute action)
{
    // Goes by index and copies the reference, because a hub's answer may lead back into Retract,
    // which empties the input's place.
    for (std::size_t i = 0; i < _inputs.size(); ++i)
        if (const auto hub = _inputs[i].hub)
            hub->ConditionAction(action);
}

void SplitQuest::RegisterPorts(const JsonIn&)
{
    std::vector<const FlowOut*> outputs;
    for (int i = 0; i < _portCount; ++i)
        outputs.push_back(&AddPort<FlowOut>(std::to_string(i)));
    // The list of outputs is captured by value, as it is local to this method.
    AddPort<FlowIn>(QuestSystem::Const::In,
        [this, outputs](const Flow& flow)
        {
            for (const FlowOut* output : outputs) // a branch that fails leaves the others running
                Fire(*output, QuestHelper::NewFlow(flow, QuestHelper::GetConditionHub(flow)));
        });
}

void FromSavedStateNode::Branch(Flow flow)
{
    // A flow without a hub goes to "False", as does one from WaitAllQuestNode, which never reports
    // a saved state.
    const auto hub = QuestHelper::GetConditionHub(flow);
    (hub && hub->FromSavedState() ? True : False).Call(flow);
}
