#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

struct RayHit;

// Moves its object as an upright capsule that stops at walls and slides along them. Nothing meets the capsule itself.
class CharacterController : public Component
{
public:
    void Move(const Vector3& way); // now
    bool IsGrounded() const { return _isGrounded; } // after the last move: something lies below the feet

private:
    RayHit Sweep(const Vector3& way) const;

    float _radius = 0.3f, _height = 1.8f; // both ends included; the object's origin lies at the feet
    bool _isGrounded = false;
    BOOST_DESCRIBE_CLASS(CharacterController, (), (), (), (_radius, _height))
};
