#include "engine/physics/StairClimber.h"

#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(StairClimber)

namespace
{
    constexpr float reach = 0.08f, lowest = 0.02f, walkable = 0.7f; // metres; upward part of the ground's normal
}

void StairClimber::OnFixedStep()
{
    auto* body = GetObject().Find<Rigidbody>();
    const auto* capsule = GetObject().Find<CapsuleCollider>();
    if (body == nullptr || capsule == nullptr || body->IsKinematic() || !capsule->IsRunning())
        return;
    const Vector3 velocity = body->GetVelocity();
    if (velocity.y > _speed)
        return; // jumping
    const bool wasClimbing = std::exchange(_isClimbing, IsBeforeStair(*capsule, velocity));
    if (_isClimbing)
        body->SetVelocity({velocity.x, _speed, velocity.z});
    else if (wasClimbing && velocity.y > 0)
        body->SetVelocity({velocity.x, 0, velocity.z}); // no hop at the top
}

bool StairClimber::IsBeforeStair(const CapsuleCollider& capsule, const Vector3& velocity) const
{
    const Vector3 ahead = Vector3(velocity.x, 0, velocity.z).Normalized();
    if (ahead == Vector3::zero)
        return false;
    const Transform& transform = GetTransform();
    const float radius = capsule.GetRadius() * transform.GetScale().x;
    const Vector3 feet = transform.TransformPoint(capsule.GetCenter() - Vector3::up * (capsule.GetHeight() / 2));
    const float far = radius + reach;
    // A riser before the feet, room above it, and ground to stand on behind it.
    const RayHit riser = Physics::Raycast(feet + Vector3::up * lowest, ahead, far);
    if (!riser || riser.normal.y > walkable || Physics::Raycast(feet + Vector3::up * (_height + lowest), ahead, far))
        return false;
    const RayHit tread = Physics::Raycast(
        feet + ahead * (riser.distance + lowest) + Vector3::up * (_height + lowest), -Vector3::up, _height);
    return tread && tread.normal.y >= walkable && tread.collider->GetRigidbody() != capsule.GetRigidbody();
}
