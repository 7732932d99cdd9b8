#include "engine/graph/CharacterNodes.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"

REGISTER_NODE(MoveToObjectTask)
REGISTER_NODE(PatrolTask)
REGISTER_NODE(CanSeeNode)

void MoveToObjectTask::OnExecute()
{
    lastRequest.reset();
    agent->speed = speed.Get();
    OnUpdate();
}

void MoveToObjectTask::OnUpdate()
{
    const Ref<SceneObject> object = target.Get();
    if (!object)
        return EndAction(false);
    const Vector3 goal = object->GetPosition();
    if ((!lastRequest || !(*lastRequest == goal)) && !agent->SetDestination(goal))
        return EndAction(false);
    lastRequest = goal;
    if (HasArrived())
        EndAction(true);
}

bool MoveToObjectTask::HasArrived() const
{
    return !agent->IsPathPending() && agent->GetRemainingDistance() <= agent->stoppingDistance + keepDistance.Get();
}

void MoveToObjectTask::OnStop()
{
    lastRequest.reset();
    agent->ResetPath();
}

void PatrolTask::OnExecute()
{
    const auto places = points.Get();
    if (places.empty())
        return EndAction(false);
    const int count = int(places.size());
    _next = isRandom.Get() && count > 1 ? (_next + Random::Range(1, count)) % count : _next % count;
    const Ref<SceneObject> place = places[std::size_t(_next)];
    if (!isRandom.Get())
        ++_next;
    agent->speed = speed.Get();
    if (!place || !agent->SetDestination(place->GetPosition()))
        EndAction(false);
}

void PatrolTask::OnUpdate()
{
    if (!agent->IsPathPending() && agent->GetRemainingDistance() <= agent->stoppingDistance + 0.1f)
        EndAction(true);
}

void PatrolTask::OnStop() { agent->ResetPath(); }

bool CanSeeNode::CanSee() const
{
    const Ref<SceneObject> target = Target.Get();
    const SceneObject* self = GetGraph().GetAgent();
    if (!target || !target->IsActive() || self == nullptr)
        return false;
    if (const auto* shape = target->Find<Collider>(); shape != nullptr && !shape->isSeen)
        return false;
    const Vector3 eyes = self->GetPosition() + Vector3::up * EyeHeight.Get(),
                  way = target->GetPosition() - self->GetPosition();
    const float distance = way.Length();
    if (distance > AwarenessDistance.Get()
        && (distance > Distance.Get() || ::Angle(self->GetForward(), way) > Angle.Get()))
        return false;
    const RayHit hit = Physics::Raycast(eyes, way.Normalized(), distance);
    for (const SceneObject* object = hit.object; object != nullptr; object = object->GetParent())
        if (object == target.Get() || object == self)
            return true;
    return !hit;
}
