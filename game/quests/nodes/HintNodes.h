#pragma once

#include "game/player/effects/ScreenHintsHandler.h"
#include "game/quests/engine/QuestHelpArrowWrapper.h"
#include "game/quests/engine/QuestHelper.h"
#include "game/quests/engine/QuestScreenHintWrapper.h"
#include "game/quests/nodes/ContentPorts.h"

// Nodes that lead the player through the tasks of the flow's quest. SetTaskViewStatusNode comes first: a task that
// becomes active is the one that the hint nodes behind it belong to.

// Tasks that come later than this one are forgotten.
struct SetTaskViewStatusNode : GraphNode, IQuestFlowUser
{
    void Set(Flow flow);
    RequiredIn<TaskId> Id{this, "Id"};
    RequiredIn<TaskStatus> Status{this, "Status"};
    FlowOut Out{this, "Out"};
    FlowIn In{this, "In", &SetTaskViewStatusNode::Set};

private:
    Service<QuestTaskStatusHolder> _questViewStatusStatusHolder{this};
};

// A panel that the HUD doesn't have yet is waited for.
struct ShowScreenHintNode : GraphNode, IQuestFlowUser
{
    void Arrive(Flow flow);
    TermIn Message{this, "Message"};
    RequiredIn<ScreenHintType> HintType{this, "Hint Type"};
    FlowOut Out{this, "Out"};
    FlowIn In{this, "In", &ShowScreenHintNode::Arrive};

private:
    void OnHintAdded(ScreenHintType type);
    void Show(ScreenHintType type, const Flow& flow);
    std::vector<std::pair<ScreenHintType, Flow>> _waiting;
    Service<ScreenHintsHandler> _screenHintsHandler{this};
    Service<QuestScreenHintWrapper> _questScreenHintWrapper{this};
};

struct HideScreenHintNode : GraphNode
{
    void Hide(Flow flow);
    RequiredIn<ScreenHintType> HintType{this, "Hint Type"};
    FlowOut Out{this, "Out"};
    FlowIn In{this, "In", &HideScreenHintNode::Hide};

private:
    Service<QuestScreenHintWrapper> _questScreenHintWrapper{this};
};

// "Set Target 1" points the task's arrow at "Target 1", and so on. It shows while the task's arrow hint is open.
class SetHelpArrowTargetNode : public GraphNode, public IQuestFlowUser
{
public:
    void RegisterPorts(const JsonIn& in) override;

private:
    void SetTarget(const ValueIn<Ref<Transform>>& target, const Flow& flow);
    int _inputPortsCount = 1;
    FlowOut _out{this, "Out"};
    ValueIn<int> _priority{this, "Priority"};
    ValueIn<bool> _autoAddOutlineToggler{this, "Auto Add Outline Toggler", true};
    ValueIn<bool> _isOutlineStatic{this, "Is Outline Static"};
    Service<QuestHelpArrowWrapper> _helpArrow{this};
    BOOST_DESCRIBE_CLASS(SetHelpArrowTargetNode, (), (), (), (_inputPortsCount))
};

struct RemoveHelpArrowTargetNode : GraphNode, IQuestFlowUser
{
    void Remove(Flow flow);
    FlowOut Out{this, "Out"};
    RequiredIn<::TaskId> TaskId{this, "Task Id"};
    FlowIn In{this, "In", &RemoveHelpArrowTargetNode::Remove};

private:
    Service<QuestHelpArrowWrapper> _helpArrow{this};
};

// What the placeholders of the task's hint number "Hint Id", from 0, are filled with.
class SetHintParametersNode : public GraphNode, public IQuestFlowUser
{
public:
    void RegisterPorts(const JsonIn& in) override;

private:
    int _inputPortsCount = 1;
    ValueIn<int> _hintId{this, "Hint Id"};
    Service<QuestHintHolder> _questHintHolder{this};
    BOOST_DESCRIBE_CLASS(SetHintParametersNode, (), (), (), (_inputPortsCount))
};
