#pragma once

#include "engine/scene/SceneObject.h"

// A twig on somebody who moves: its tip lags behind and swings back, the more the faster he goes.
class Sway : public Component
{
public:
    void OnStart() override;
    void OnLate() override;

private:
    Vector3 GetTipAtRest() const; // in the world
    float length = 0.5f, stiffness = 130, damping = 5; // metres; per second
    Quaternion _rest; // beside its parent
    Vector3 _tip, _velocity;
    BOOST_DESCRIBE_CLASS(Sway, (), (), (), (length, stiffness, damping))
};
