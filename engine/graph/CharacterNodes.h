#pragma once

#include "engine/graph/ActionTask.h"
#include "engine/navigation/NavigationAgent.h"

// Walks to an object, which may move; succeeds beside it, fails when there is no way.
class MoveToObjectTask : public ActionTask<NavigationAgent>
{
public:
    ValueIn<Ref<SceneObject>> target{this, "target"};
    ValueIn<float> speed{this, "speed", 4};
    ValueIn<float> keepDistance{this, "keepDistance", 0.1f};

protected:
    void OnExecute() override;
    void OnUpdate() override;
    void OnStop() override;
    bool HasArrived() const;
    std::optional<Vector3> lastRequest;
};

// Walks to the next of its points, round and round: one point each time it is begun.
class PatrolTask : public ActionTask<NavigationAgent>
{
public:
    RequiredIn<std::vector<Ref<SceneObject>>> points{this, "points"};
    ValueIn<float> speed{this, "speed", 2};
    ValueIn<bool> isRandom{this, "isRandom"};

protected:
    void OnExecute() override;
    void OnUpdate() override;
    void OnStop() override;

private:
    int _next = 0;
};

// Does the character see the target: near enough, in front of it, nothing between them. Within the awareness distance
// the direction doesn't matter.
struct CanSeeNode : GraphNode
{
    ValueIn<Ref<SceneObject>> Target{this, "target"};
    ValueIn<float> Distance{this, "distance", 20}, Angle{this, "angle", 70}; // to each side
    ValueIn<float> AwarenessDistance{this, "awarenessDistance", 0}, EyeHeight{this, "eyeHeight", 1.5f};
    ValueOut<bool> Value{this, "Value", [this] { return CanSee(); }};
    bool CanSee() const;
};
