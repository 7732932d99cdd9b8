#pragma once

#include "game/player/InputSystem.h"

struct Color;
class SceneObject;

// A held thing that is told when it is thrown or dropped: traps arm themselves.
struct IItemThrowHandler
{
    virtual ~IItemThrowHandler() = default;
    virtual void OnItemThrown() = 0;
};

// A held thing that chooses the face of the special button and the colour in which the target shines.
struct ISpecialButtonStateHandler
{
    virtual ~ISpecialButtonStateHandler() = default;
    virtual void GetSpecialButtonParameters(SceneObject* target, SpecialButtonStates& state, Color& color) = 0;
};
