#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

// Turns the main camera a little after the pointer, within the pose of its parent: the picture gains depth.
class SpriteParallax : public Component
{
public:
    void OnFrame() override;

private:
    float multOffsetX = 2.5f, multOffsetY = 1.5f; // degrees at the screen's edges: up and down, sideways
    float _speedOffset = 1;
    Vector2 _currOffset;
    BOOST_DESCRIBE_CLASS(SpriteParallax, (), (), (), (multOffsetX, multOffsetY, _speedOffset))
};
