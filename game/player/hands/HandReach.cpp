/*
 * Decides whether a thing can be taken from where an eye is and, if not, looks for a place near
 * the thing from which it can. The search goes round the thing in rings and moves each spot onto
 * the navigation mesh. It returns the first eye that reaches the thing, has room and can be walked
 * to from his present feet. Rays and spheres here share one obstacle mask, while the walk is
 * judged by the mesh first and by physics where the mesh breaks off.
 */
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
    constexpr float longestGap = 2, bodyRadius = 0.3f, stepHeight = 0.4f;

    Vector3 MiddleOf(const SceneObject& thing)
    {
        const auto* collider = thing.FindInChildren<Collider>();
        return collider == nullptr ? thing.GetPosition() : collider->GetBounds().Center();
    }

    // Enemies and what lies in the hand layer are taken out of the mask, so they neither block a
    // ray nor fill a spot.
    unsigned Obstacles()
    {
        static const unsigned mask
            = Layers::PlayerRaycasterDefaultLayerMask() & ~ObjectLayers::Mask({"EnemyLayer", "HandLayer"});
        return mask;
    }

    // The mesh doesn't know of what came later, such as a lowered car.
    bool HasRoom(const Vector3& feet, const Vector3& eye)
    {
        // The line ends 0.2 m above the feet, or the ground itself would block it.
        return Physics::OverlapSphere(eye, 0.1f, Obstacles()).empty()
            && !Physics::IsBlocked(eye, feet + Vector3::up * 0.2f, Obstacles());
    }

    // He is thinner than the hunters, for whom the mesh is made.
    bool CanSqueeze(const Vector3& from, const Vector3& to)
    {
        const Vector3 way = to - from;
        if (way.Length() > longestGap || std::abs(way.y) > stepHeight)
            return false;
        constexpr int steps = 10;
        for (int i = 0; i <= steps; ++i)
        {
            // A gap is at most 2 m, so samples lie at most 0.2 m apart, less than the body's
            // radius of 0.3 m, and their spheres overlap.
            const Vector3 feet = from + way * (float(i) / steps);
            // Centres at 0.7, 1.0 and 1.3 m cover him from 0.4 to 1.6 m; what is lower counts as a
            // step.
            for (float height = stepHeight + bodyRadius; height < standing; height += bodyRadius)
                if (!Physics::OverlapSphere(feet + Vector3::up * height, bodyRadius, Obstacles()).empty())
                    return false;
            // Something must lie within 0.4 m above or below the feet, or the gap is a hole.
            if (!Physics::IsBlocked(feet + Vector3::up * stepHeight, feet - Vector3::up * stepHeight, Obstacles()))
                return false;
        }
        return true;
    }

    bool CanWalk(const Vector3& from, const Vector3& to)
    {
        // The path is taken backwards, so a partial one ends on the far side of the break, at the
        // point nearest to him.
        const NavigationPath back = Navigation::CalculatePath(to, from);
        if (back.status != PathStatus::Partial)
            return true; // also where no hunter could walk, but he can
        const Vector3& end = back.corners.back();
        const Vector3 way = from - end;
        // Only downwards: standing 1 m above that end and 1.5 m aside he can jump, at 2.5 m aside
        // he can't.
        if (way.y > lowestJump && Vector2{way.x, way.z}.Length() < jumpDown)
            return true;
        // The last corner of the way there is the near edge of the break, and the gap between both
        // edges is then tested.
        const NavigationPath there = Navigation::CalculatePath(from, end);
        return !there.corners.empty() && CanSqueeze(there.corners.back(), end);
    }
}

bool HandReach::CanTake(const Vector3& eye, const SceneObject& thing)
{
    const Vector3 way = MiddleOf(thing) - eye;
    if (way.Length() > Const::PlayerRaycastLength)
        return false;
    const RayHit hit = Physics::Raycast(eye, way, way.Length(), Obstacles());
    // Bodies are compared, not colliders, so a hit on another part of the same thing still counts.
    // This relies on the thing having a body.
    return !hit || hit.collider->GetRigidbody() == thing.Find<Rigidbody>();
}

std::optional<Vector3> HandReach::FindEye(const Vector3& eye, const SceneObject& thing)
{
    if (CanTake(eye, thing))
        return eye;
    const Vector3 middle = MiddleOf(thing), feet = eye - Vector3::up * standing;
    // Three rings of eight spots, the nearest ring first: the answer is the first that fits, not
    // the shortest walk.
    for (const float distance : rounds)
        for (int angle = 0; angle < 360; angle += 45)
        {
            const Vector3 beside = middle + Quaternion::Euler({0, float(angle), 0}) * Vector3{0, 0, distance};
            const NavigationPoint ground = Navigation::SamplePosition(beside, Const::PlayerRaycastLength);
            if (!ground)
                continue;
            // Standing is tried first, so an eye at 0.9 m means that he has to crouch there. The
            // path, tested last, is worked out only for eyes that passed the rest.
            for (const float height : {standing, crouching})
                if (const Vector3 there = ground.position + Vector3::up * height;
                    CanTake(there, thing) && HasRoom(ground.position, there) && CanWalk(feet, ground.position))
                    return there;
        }
    return {};
}
