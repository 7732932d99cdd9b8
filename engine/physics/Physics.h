#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/ObjectLayers.h"

// One touch, as it begins, told to the components of both objects.
struct Contact
{
    SceneObject& object; // the other one
    Collider& collider; // the other's
    Vector3 point;
    Vector3 normal; // away from the other
    Vector3 relativeVelocity; // of the other against this one, at the impact
};

struct RayHit
{
    Collider* collider = nullptr;
    SceneObject* object = nullptr;
    Vector3 point, normal;
    float distance = 0;
    explicit operator bool() const { return collider != nullptr; }
};

// What one may ask of the physical world.
namespace Physics
{
    // All layers but those that rays pass: "Ignore Raycast" and big zones.
    unsigned DefaultRayMask();
    inline constexpr float endless = 1e5f;
    inline constexpr float gravity = 9.81f; // downwards

    // The nearest hit. A ray that starts inside a shape ignores it.
    RayHit Raycast(const Vector3& origin, const Vector3& direction, float distance = endless,
        unsigned layerMask = DefaultRayMask(), bool alsoTriggers = false);
    inline bool IsBlocked(const Vector3& from, const Vector3& to, unsigned layerMask = DefaultRayMask())
    {
        return bool(Raycast(from, to - from, Distance(from, to), layerMask));
    }
    std::vector<Collider*> OverlapSphere(
        const Vector3& center, float radius, unsigned layerMask = ObjectLayers::all, bool alsoTriggers = false);

    // Off, nothing moves, falls or touches; it stays so across scenes.
    void SetSimulated(bool isSimulated);
    bool IsInFixedStep();

    // Makes moves of this frame known to queries at once, instead of before the next step.
    void SyncTransforms();
}
