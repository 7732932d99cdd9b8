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
        Up,
        Cancel // taken off by the system: no click
    };
    Kind kind;
    int finger;
    Vector2 position;
};

// Takes the frame's events before the game sees them: the user interface. True: taken.
struct IInputTaker
{
    virtual ~IInputTaker() = default;
    virtual bool TakePointer(const PointerInput& input) = 0;
    virtual bool TakeWheel(float steps) = 0;
    virtual bool TakeKey(const std::string& key) = 0; // pressed, or repeated while it is held
    virtual bool TakeText(const std::string& text) = 0;
    virtual void EndInput() = 0; // after all of the frame's events
};

namespace Input
{
    void SetTaker(IInputTaker* taker);
    void Step(); // once per frame, in the input phase
    void Listen(); // joins the current frame loop
}
