#pragma once

#include "engine/base/Object.h"
#include "engine/input/Input.h"

// One event on its way to whoever takes it first.
struct PointerInput
{
    enum class Kind
    {
        Down,
        Move,
        Up
    };
    Kind kind;
    int finger;
    Vector2 position;
};

// Takes the frame's events before the game sees them: the user interface.
struct IInputTaker
{
    virtual ~IInputTaker() = default;
    virtual void TakePointer(const PointerInput& input) = 0;
    virtual bool TakeWheel(float steps) = 0; // true: taken
    virtual bool TakesText() const = 0; // a text field has the keyboard: keys don't steer
};

namespace Input
{
    void SetTaker(IInputTaker* taker);
    void Step(); // once per frame, in the input phase
    void Listen(); // joins the current frame loop
}
