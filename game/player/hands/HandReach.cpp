#include "game/player/hands/HandReach.h"

#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Layers.h"

namespace
{
    constexpr float standing = 1.55f, crouching = 0.9f; // metres from the feet to the eye
    constexpr float rounds[] = {0.6f, 1.2f, 1.8f}; // metres round the thing
    constexpr float jumpDown = 2, lowestJump = 0.5f; // metres ahead, metres down

    Vector3 MiddleOf(const SceneObject& thing)
    {
        const auto* collider = thing.FindInChildren<Collider>();
        return collider == nullptr ? thing.GetPosition() : collider->GetBounds().Center();
    }

    unsigned Obstacles()
    {
        static const unsigned mask
            = Layers::PlayerRaycasterDefaultLayerMask() & ~ObjectLayers::Mask({"EnemyLayer", "HandLayer"});
        return mask;
    }

    // The mesh doesn't know of what came later, such as a lowered car.
    bool HasRoom(const Vector3& feet, const Vector3& eye)
    {
        return Physics::OverlapSphere(eye, 0.1f, Obstacles()).empty()
            && !Physics::IsBlocked(eye, feet + Vector3::up * 0.2f, Obstacles());
    }

    bool CanWalk(const Vector3& from, const Vector3& to)
    {
        const NavigationPath back = Navigation::CalculatePath(to, from);
        if (back.status != PathStatus::Partial)
            return true; // also where no hunter could walk, but he can
        const Vector3 way = from - back.corners.back();
        return way.y > lowestJump && Vector2{way.x, way.z}.Length() < jumpDown;
    }
}

bool HandReach::CanTake(const Vector3& eye, const SceneObject& thing)
{
    const Vector3 way = MiddleOf(thing) - eye;
    if (way.Length() > Const::PlayerRaycastLength)
        return false;
    const RayHit hit = Physics::Raycast(eye, way, way.Length(), Obstacles());
    return !hit || hit.collider->GetRigidbody() == thing.Find<Rigidbody>();
}

std::optional<Vector3> HandReach::FindEye(const Vector3& eye, const SceneObject& thing)
{
    if (CanTake(eye, thing))
        return eye;
    const Vector3 middle = MiddleOf(thing), feet = eye - Vector3::up * standing;
    for (const float distance : rounds)
        for (int angle = 0; angle < 360; angle += 45)
        {
            const Vector3 beside = middle + Quaternion::Euler({0, float(angle), 0}) * Vector3{0, 0, distance};
            const NavigationPoint ground = Navigation::SamplePosition(beside, Const::PlayerRaycastLength);
            if (!ground)
                continue;
            for (const float height : {standing, crouching})
                if (const Vector3 there = ground.position + Vector3::up * height;
                    CanTake(there, thing) && HasRoom(ground.position, there) && CanWalk(feet, ground.position))
                    return there;
        }
    return {};
}
