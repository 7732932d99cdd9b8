#pragma once

#include "engine/graph/Graph.h"

enum class TaskResult
{
    Running,
    Success,
    Failure
};

// A step of a graph that takes time: begun by "In", stepped every frame until it ends, restarted by another "In". Its
// agent is the object the graph runs on.
class ActionTaskBase : public GraphNode
{
public:
    void Begin(Flow flow);
    void OnFrame() override;
    void EndAction(bool isSuccess);
    TaskResult GetResult() const { return _result; }

    FlowIn In{this, "In", &ActionTaskBase::Begin};
    FlowOut Success{this, "Success"}, Failure{this, "Failure"};

protected:
    virtual bool FindAgent(SceneObject& object) = 0; // false: the object isn't of the wanted kind
    virtual void OnExecute() {}
    virtual void OnUpdate() {}
    virtual void OnStop() {}

private:
    TaskResult _result = TaskResult::Success;
    Flow _flow;
};

template <class Agent>
class ActionTask : public ActionTaskBase
{
protected:
    Ref<Agent> agent;

private:
    bool FindAgent(SceneObject& object) override
    {
        return GraphValue::From(Ref<SceneObject>(object)).To(agent) && agent;
    }
};
