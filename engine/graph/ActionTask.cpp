#include "engine/graph/ActionTask.h"

void ActionTaskBase::Begin(Flow flow)
{
    if (_result == TaskResult::Running)
        OnStop();
    _flow = std::move(flow);
    _result = TaskResult::Running;
    Ref<SceneObject> self;
    if (!GetGraph().variables.Get("self", self) || !self || !FindAgent(*self))
        return EndAction(false);
    OnExecute();
}

void ActionTaskBase::OnFrame()
{
    if (_result == TaskResult::Running)
        OnUpdate();
}

void ActionTaskBase::EndAction(bool isSuccess)
{
    if (_result != TaskResult::Running)
        return;
    _result = isSuccess ? TaskResult::Success : TaskResult::Failure;
    OnStop();
    (isSuccess ? Success : Failure).Call(_flow);
}
