/*
 * These nodes keep the state of a quest's tasks and show or remove the hints for them. The quest
 * comes from the flow, and so does the task for most of them, which is why an activated task is
 * written into the flow before it goes on. Screen hints can be held back until their panel
 * appears; the flow waits with them.
 */
#include "game/quests/nodes/HintNodes.h"

#include "game/core/constants/Const.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_NODE(SetTaskViewStatusNode)
REGISTER_NODE(ShowScreenHintNode)
REGISTER_NODE(HideScreenHintNode)
REGISTER_NODE(SetHelpArrowTargetNode)
REGISTER_NODE(RemoveHelpArrowTargetNode)
REGISTER_NODE(SetHintParametersNode)

static TaskId TaskOf(const Flow& flow) { return flow.Get<TaskId>(Const::FlowParamQuestTaskId); }

void SetTaskViewStatusNode::Set(Flow flow)
{
    const int questId = QuestHelper::GetQuestId(flow);
    const TaskId task = Id.Get();
    const TaskStatus status = Status.Get();
    QuestTaskStatuses tasks;
    if (_questViewStatusStatusHolder->Contains(questId))
        tasks = _questViewStatusStatusHolder->GetData(questId);
    // Keeps only earlier tasks. The task itself goes too, so adding it below replaces its old
    // entry: with tasks 1, 2, 3 in order, setting 2 leaves 1 and the new 2.
    std::erase_if(tasks.data, [task](const auto& each) { return !TaskIdHelper::GreaterThan(task, each.id); });
    tasks.data.push_back({task, status});
    _questViewStatusStatusHolder->SetData(questId, std::move(tasks));
    // With any other status the flow keeps the task it came with.
    if (status == TaskStatus::Active)
        flow.Set(Const::FlowParamQuestTaskId, task);
    Out.Call(flow);
}

void ShowScreenHintNode::Arrive(Flow flow)
{
    const ScreenHintType type = HintType.Get();
    if (_screenHintsHandler->Find(type) != nullptr)
        return Show(type, flow);
    // Only the first waiting flow subscribes, so the handler is called once per added panel.
    if (_waiting.empty())
        _screenHintsHandler->OnHintAdded.Add(this, &ShowScreenHintNode::OnHintAdded);
    _waiting.emplace_back(type, std::move(flow));
}

void ShowScreenHintNode::OnHintAdded(ScreenHintType type)
{
    // Showing a hint calls "Out", which can lead back to Arrive and change the list. The loop
    // therefore runs over a copy, and the entries are removed before anything is shown.
    const auto waiting = _waiting;
    std::erase_if(_waiting, [type](const auto& each) { return each.first == type; });
    if (_waiting.empty())
        _screenHintsHandler->OnHintAdded.Remove(this, &ShowScreenHintNode::OnHintAdded);
    for (const auto& [awaited, flow] : waiting)
        if (awaited == type)
            Log::Guard([&] { Show(awaited, flow); });
}

void ShowScreenHintNode::Show(ScreenHintType type, const Flow& flow)
{
    // The message is read now, not when the flow arrived, unlike the hint type.
    _questScreenHintWrapper->ShowScreenHint(QuestHelper::GetQuestId(flow), TaskOf(flow), type, Message.Get());
    Out.Call(flow);
}

void HideScreenHintNode::Hide(Flow flow)
{
    _questScreenHintWrapper->RemoveScreenHint(HintType.Get());
    Out.Call(flow);
}

void SetHelpArrowTargetNode::RegisterPorts(const JsonIn&)
{
    for (int i = 1; i <= _inputPortsCount; ++i)
    {
        const std::string name = "Target " + std::to_string(i);
        // The handler below keeps this reference, so the port must stay at its address as long as
        // the node lives.
        auto& target = AddPort<RequiredIn<Ref<Transform>>>(name);
        AddPort<FlowIn>("Set " + name, [this, &target](const Flow& flow) { SetTarget(target, flow); });
    }
}

void SetHelpArrowTargetNode::SetTarget(const ValueIn<Ref<Transform>>& target, const Flow& flow)
{
    const Ref<Transform> transform = target.Get();
    // Without a target the earlier arrow isn't touched, and the flow still goes on.
    if (!transform)
    {
        Log::Error(GetPlace() + " has no target to point at");
        return _out.Call(flow);
    }
    if (_autoAddOutlineToggler.Get())
    {
        auto& object = static_cast<SceneObject&>(*transform);
        auto* outline = object.Find<OutlineToggler>();
        // An outline that is already there is reused, so repeated calls don't add more.
        if (outline == nullptr)
            outline = &object.Add<OutlineToggler>();
        _isOutlineStatic.Get() ? outline->SetOutlineStatic() : outline->SetOutlineDynamic();
    }
    _helpArrow->SetQuestArrowHint(QuestHelper::GetQuestId(flow), TaskOf(flow), *transform, _priority.Get());
    _out.Call(flow);
}

void RemoveHelpArrowTargetNode::Remove(Flow flow)
{
    // The task comes from the input here, so the arrow of a task other than the flow's can be
    // removed.
    _helpArrow->RemoveQuestArrowHint(QuestHelper::GetQuestId(flow), TaskId.Get());
    Out.Call(flow);
}

void SetHintParametersNode::RegisterPorts(const JsonIn&)
{
    // The handler copies this list of pointers, in port order, which becomes the order of the
    // hint's parameters.
    std::vector<const ValueIn<GraphValue>*> parameters;
    for (int i = 1; i <= _inputPortsCount; ++i)
        parameters.push_back(&AddPort<ValueIn<GraphValue>>("Parameter " + std::to_string(i)));
    AddPort<FlowIn>("In",
        [this, parameters](const Flow& flow)
        {
            // The values are turned into text when the flow arrives; later changes need another
            // call.
            HintParameters hint{TaskOf(flow), _hintId.Get(), {}};
            for (const auto* parameter : parameters)
                hint.parameters.push_back(parameter->Get().ToText());
            _questHintHolder->SetParameters(QuestHelper::GetQuestId(flow), hint);
        });
}
