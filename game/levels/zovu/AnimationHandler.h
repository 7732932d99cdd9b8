#pragma once

#include "engine/scene/Component.h"

// Tells code what an animation has come to: clips of its object call StartAnimation and EndAnimation.
class AnimationHandler : public Component
{
public:
    void StartAnimation() { OnAnimationStart.Raise(); }
    void EndAnimation() { OnAnimationEnd.Raise(); }
    Signal<> OnAnimationStart, OnAnimationEnd;
    BOOST_DESCRIBE_CLASS(AnimationHandler, (), (StartAnimation, EndAnimation), (), ())
};
