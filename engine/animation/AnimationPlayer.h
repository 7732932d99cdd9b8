#pragma once

#include "engine/animation/AnimationClock.h"
#include "engine/scene/RegisterComponent.h"

// Base of what animates other objects: animators, clip players, timelines. While it runs it is advanced once per frame,
// after everything that moves by code, or once per fixed step.
class AnimationPlayer : public Component
{
public:
    AnimationClock clock = AnimationClock::Game;

    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void Advance(float seconds) = 0;

private:
    friend class AnimationStep;
    void AdvanceFrame();
    void AdvanceFixed();

    BOOST_DESCRIBE_CLASS(AnimationPlayer, (), (clock), (), ())
};
