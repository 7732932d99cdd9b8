#pragma once

#include "engine/scene/SceneReader.h"

class DifficultyDataHolder;
struct IAudioSystem;

// A thing under current: whoever touches it is shocked and thrown back.
class ShockOnTouch : public Component
{
public:
    void OnContact(const Contact& contact) override;

private:
    Task<> Push(Ref<SceneObject> victim, Vector3 way);

    float pushTime = 0.3f, pushDistance = 1.5f; // seconds, metres
    Service<IAudioSystem> _audioSystem{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    BOOST_DESCRIBE_CLASS(ShockOnTouch, (), (), (), (pushTime, pushDistance))
};
