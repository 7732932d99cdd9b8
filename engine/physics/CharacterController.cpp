#include "engine/physics/CharacterController.h"

#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CharacterController)

namespace
{
    constexpr float skin = 0.02f; // metres that it keeps away from everything
    constexpr float walkable = 0.7f; // upward part of the ground's normal
    constexpr int mostSlides = 4;
}

void CharacterController::Move(const Vector3& way)
{
    Vector3 rest = way;
    for (int i = 0; i < mostSlides && rest.Length() > 1e-5f; ++i)
    {
        const float length = rest.Length();
        const RayHit hit = Sweep(rest);
        if (!hit)
        {
            GetTransform().Translate(rest);
            break;
        }
        const float free = std::max(0.0f, hit.distance - skin);
        GetTransform().Translate(rest * (free / length));
        if (hit.normal.y >= walkable && way.x == 0 && way.z == 0)
            break; // it stands, and doesn't slip
        rest = ProjectOnPlane(rest * (1 - free / length), hit.normal);
    }
    const RayHit ground = Sweep(Vector3::up * (-2 * skin));
    _isGrounded = ground && ground.normal.y >= walkable;
}

RayHit CharacterController::Sweep(const Vector3& way) const
{
    const Vector3 middle = GetTransform().GetPosition() + Vector3::up * (_height / 2 + skin);
    return PhysicsWorld::Current().SweepCapsule(middle, way, _radius, _height, Physics::DefaultRayMask());
}
