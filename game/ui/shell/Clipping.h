#pragma once

#include "engine/scene/Component.h"

#include <boost/describe/enum.hpp>

class Animator;

enum class TypeClipping
{
    Clipping = 0, // covers the screen and uncovers it
    FadeIn = 1,
    FadeOut = 2
};
BOOST_DESCRIBE_ENUM(TypeClipping, Clipping, FadeIn, FadeOut)

// A transition over the whole screen, on an image with an animator. Its clips call OnHalfFade and OnFinishFade.
class Clipping : public Component
{
public:
    void Clip(TypeClipping type);
    void EnableInstantly(); // covered at once
    void OnHalfFade() { HalfFade.Raise(); }
    void OnFinishFade() { FinishFade.Raise(); }

    Signal<> HalfFade, FinishFade; // covered; over

private:
    BOOST_DESCRIBE_CLASS(Clipping, (), (OnHalfFade, OnFinishFade), (), ())
};
