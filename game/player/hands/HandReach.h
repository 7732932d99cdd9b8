#pragma once

#include "engine/base/Math.h"

#include <optional>

class SceneObject;

// From where the player can take a thing, which has a body.
namespace HandReach
{
    bool CanTake(const Vector3& eye, const SceneObject& thing);
    // An eye of his from which he can, there or after a walk. Empty: he can't get at it.
    std::optional<Vector3> FindEye(const Vector3& eye, const SceneObject& thing);
}
