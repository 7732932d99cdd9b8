#pragma once

#include "game/core/pause/ActionQueue.h"
#include "game/quests/engine/QuestHelper.h"
#include "game/quests/engine/QuestStatusHolder.h"

// Passes on each flow that comes once all its inputs, "In0", "In1" …, have been reached.
class WaitAll : public GraphNode
{
public:
    void RegisterPorts(const JsonIn& in) override;

private:
    int _inputPortsCount = 0;
    std::vector<bool> _portStatuses;
    FlowOut _out{this, QuestSystem::Const::Out};
    BOOST_DESCRIBE_CLASS(WaitAll, (), (), (), (_inputPortsCount))
};

// The same as a member of the chain of hubs: an input counts only as long as the hub that fired it keeps its result.
class WaitAllQuestNode : public GraphNode, public IConditionHubChain, public IActionQueue
{
public:
    void RegisterPorts(const JsonIn& in) override;

    ConditionHubAttribute Attribute() const override { return ConditionHubAttribute::None; }
    bool FromSavedState() const override { return false; }
    Signal<HubActionAttribute>& ConditionActionEvent() override { return _conditionActionEvent; }
    void Attach(IConditionHubStateObserver& observer) override;
    void DeAttach(IConditionHubStateObserver& observer) override;
    void ConditionAction(HubActionAttribute action) override; // to the hubs of all inputs
    void QueueCompleted() override {}

private:
    struct Input
    {
        bool isReached = false;
        Ref<IConditionHubChain> hub;
        std::size_t subscription = 0;
    };
    void Arrive(std::size_t input, Flow flow);
    void Retract(std::size_t input, const Flow& flow, HubActionAttribute action);
    void Forget(Input& input);
    void CheckAll(const Flow& flow);

    int _inputPortsCount = 0;
    std::optional<bool> _state;
    std::vector<Input> _inputs;
    std::vector<IConditionHubStateObserver*> _stateObservers;
    Signal<HubActionAttribute> _conditionActionEvent;
    FlowOut _out{this, QuestSystem::Const::Out};
    BOOST_DESCRIBE_CLASS(WaitAllQuestNode, (), (), (), (_inputPortsCount))
};

// Sends a flow of its own to each output, "0", "1" …, so that the branches share no parameters.
class SplitQuest : public GraphNode
{
public:
    void RegisterPorts(const JsonIn& in) override;

private:
    int _portCount = 4;
    BOOST_DESCRIBE_CLASS(SplitQuest, (), (), (), (_portCount))
};

// "True" when the hub that fired took its result from the save.
struct FromSavedStateNode : GraphNode
{
    void Branch(Flow flow);
    FlowOut True{this, "True"}, False{this, "False"};
    FlowIn In{this, QuestSystem::Const::In, &FromSavedStateNode::Branch};
};

// Common to nodes that deal with one quest: that of the flow, or with "customId" the one given to "QuestId".
class QuestIdUser : public IQuestFlowUser
{
public:
    bool NeedsQuestFlow() const override { return !customId; }

protected:
    void AddQuestIdPort(GraphNode& node);
    int GetQuestId(const Flow& flow) const
    {
        return _questId == nullptr ? QuestHelper::GetQuestId(flow) : _questId->Get();
    }
    bool customId = false;
    BOOST_DESCRIBE_CLASS(QuestIdUser, (), (), (customId), ())

private:
    ValueIn<int>* _questId = nullptr;
};

// Stores one value for a quest.
template <class T, class Holder>
class SetQuestDataNode : public GraphNode, public QuestIdUser
{
public:
    void RegisterPorts(const JsonIn&) override
    {
        AddQuestIdPort(*this);
        AddPort<FlowIn>(QuestSystem::Const::In,
            [this](const Flow& flow)
            {
                _questDataHolder->SetData(GetQuestId(flow), Data.Get());
                Out.Call(flow);
            });
    }
    FlowOut Out{this, QuestSystem::Const::Out};
    RequiredIn<T> Data{this, std::string(NameOf<T>())};

private:
    Service<Holder> _questDataHolder{this};
    BOOST_DESCRIBE_CLASS(SetQuestDataNode, (QuestIdUser), (), (), ())
};
using SetQuestStatusNode = SetQuestDataNode<QuestStatus, QuestStatusHolder>;
