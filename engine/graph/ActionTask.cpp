#include "engine/graph/ActionTask.h"

void ActionTaskBase::Begin(Flow flow)
{
    BreakOff();
    _flow = std::move(flow);
    _isRunning = true;
    const Ref<SceneObject> other = Agent.Get();
    SceneObject* object = other ? other.Get() : GetGraph().GetAgent();
    if (object == nullptr || !FindAgent(*object))
        return EndAction(false);
    OnExecute();
}

void ActionTaskBase::OnFrame()
{
    if (!_isRunning)
        return;
    if (!HasAgent())
        return EndAction(false);
    OnUpdate();
}

void ActionTaskBase::OnStateLeft()
{
    if (_flow.IsOver())
        BreakOff();
}

void ActionTaskBase::BreakOff()
{
    if (!std::exchange(_isRunning, false))
        return;
    if (HasAgent())
        OnStop();
}

void ActionTaskBase::EndAction(bool isSuccess)
{
    if (!std::exchange(_isRunning, false))
        return;
    if (HasAgent())
        OnStop();
    const Flow flow = _flow;
    (isSuccess ? Success : Failure).Call(flow);
}
