#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class CapsuleCollider;

// Lets an upright capsule with a Rigidbody walk up stairs: beside it, on whoever writes the body's velocity.
class StairClimber : public Component
{
public:
    static constexpr int callOrder = 100; // after the walking of this step
    void OnFixedStep() override;

private:
    bool IsBeforeStair(const CapsuleCollider& capsule, const Vector3& velocity) const;

    float _height = 0.35f; // of a step that one takes without jumping
    float _speed = 2.5f; // upwards
    bool _isClimbing = false;
    BOOST_DESCRIBE_CLASS(StairClimber, (), (), (), (_height, _speed))
};
