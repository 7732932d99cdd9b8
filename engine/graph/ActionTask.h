#pragma once

#include "engine/graph/Graph.h"

// A step of a graph that takes time: begun by "In", stepped every frame until it ends, begun anew by another "In",
// broken off when its state is left. Its agent is the object that runs the graph, unless "Agent" names another.
class ActionTaskBase : public GraphNode
{
public:
    void Begin(Flow flow);
    void OnFrame() override;
    void OnStateLeft() override;
    void OnGraphStopped() override { BreakOff(); }
    void EndAction(bool isSuccess);

    FlowIn In{this, "In", &ActionTaskBase::Begin};
    FlowOut Success{this, "Success"}, Failure{this, "Failure"};
    ValueIn<Ref<SceneObject>> Agent{this, "Agent"};

protected:
    virtual bool FindAgent(SceneObject& object) = 0; // false: the object isn't of the wanted kind
    virtual bool HasAgent() const = 0;
    virtual void OnExecute() {} // once, when it begins
    virtual void OnUpdate() {} // every frame while it runs
    virtual void OnStop() {} // however it ends

private:
    void BreakOff();
    bool _isRunning = false;
    Flow _flow;
};

//     struct CatchPlayer : ActionTask<PlayerControllerNew> { void OnExecute() override { agent->Catch(); } };
template <class AgentType = SceneObject>
class ActionTask : public ActionTaskBase
{
protected:
    Ref<AgentType> agent;

private:
    bool FindAgent(SceneObject& object) override
    {
        return GraphValue::From(Ref<SceneObject>(object)).To(agent) && agent;
    }
    bool HasAgent() const override { return bool(agent); }
};
