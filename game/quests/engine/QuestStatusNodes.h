#pragma once

#include "game/quests/engine/ConditionHubNode.h"
#include "game/quests/engine/FlowControlNodes.h"

// Goes on by the output named like the quest's saved status.
class QuestStatusNode : public GraphNode, public QuestIdUser
{
public:
    void RegisterPorts(const JsonIn& in) override;

private:
    Service<QuestStatusHolder> _questStatusHolder{this};
    BOOST_DESCRIBE_CLASS(QuestStatusNode, (QuestIdUser), (), (), ())
};

// The same for chosen statuses; the others leave by "Else".
class QuestStatusSelectedNode : public GraphNode, public QuestIdUser
{
public:
    void RegisterPorts(const JsonIn& in) override;
    bool Selects(QuestStatus status) const
    {
        return std::find(selectedStatus.begin(), selectedStatus.end(), status) != selectedStatus.end();
    }

private:
    std::vector<QuestStatus> selectedStatus;
    Service<QuestStatusHolder> _questStatusHolder{this};
    BOOST_DESCRIBE_CLASS(QuestStatusSelectedNode, (QuestIdUser), (), (), (selectedStatus))
};

// Forgets the statuses of all quests.
struct ClearQuestStatusNode : GraphNode
{
    void Clear(Flow flow);
    FlowOut Out{this, QuestSystem::Const::Out};
    FlowIn In{this, QuestSystem::Const::In, &ClearQuestStatusNode::Clear};

private:
    Service<QuestStatusHolder> _statusHolder{this};
};

// Is the saved result of a hub the wanted one. It knows what was saved when it began to track, and no more.
class ConditionHubSavedStatusCondition : public QuestCondition, public IQuestDataObserver<ConditionHubStatus>
{
public:
    ConditionHubSavedStatusCondition(
        ConditionHubHolder& conditionHubHolder, int questId, std::string conditionHubUId, bool targetState);
    void Update(int questId, const ConditionHubStatus& status) override;

protected:
    void StartTracking() override { _conditionHubHolder.Attach(_questId, *this); }
    void StopTracking() override { _conditionHubHolder.Detach(_questId, *this); }

private:
    int _questId;
    std::string _conditionHubUId;
    bool _targetState;
    ConditionHubHolder& _conditionHubHolder;
};

// "uId" is that of a hub in the same graph.
class ConditionHubSavedStatusConditionNode : public GraphNode
{
public:
    void Check(const JsonIn& place) const override;
    ConditionHubNode* TargetConditionHubNode() const; // null: the graph has none with that uid

private:
    QuestCondition& GetCondition();
    std::string _uId;
    ValueIn<bool> _targetState{this, "Target State"};
    ValueOut<Ref<QuestCondition>> _output{this, "Condition", [this] { return Ref<QuestCondition>(GetCondition()); }};
    Service<ConditionHubHolder> _conditionHubHolder{this};
    std::unique_ptr<ConditionHubSavedStatusCondition> _condition;
    BOOST_DESCRIBE_CLASS(ConditionHubSavedStatusConditionNode, (), (), (), (_uId))
};
