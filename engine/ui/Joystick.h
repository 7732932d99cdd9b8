#pragma once

#include "engine/ui/Pointers.h"

// Writes two virtual axes from -1 to 1 while a finger holds it; "knob" follows the finger.
class Joystick : public Component, public IPointerDown, public IPointerDrag, public IPointerUp
{
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { Release(); }
    void OnDisable() override { Release(); }
    void Release(); // as if the finger had been lifted: it has to press again

private:
    void Follow(Vector2 screen);
    void Push(Vector2 way); // at most of length 1

    std::string _horizontal = "Horizontal", _vertical = "Vertical";
    Ref<RectTransform> _knob;
    bool _isHeld = false;
    BOOST_DESCRIBE_CLASS(Joystick, (), (), (), (_horizontal, _vertical, _knob))
};

// Turns dragging over it into amounts of this frame: looking round. Ways are pixels of a screen 1080 high.
class LookPad : public Component, public IPointerDrag
{
public:
    void OnPointerDrag(const PointerEvent& event) override;

private:
    std::string _horizontal = "Horizontal_M", _vertical = "Vertical_M";
    float _sensitivity = 1;
    BOOST_DESCRIBE_CLASS(LookPad, (), (), (), (_horizontal, _vertical, _sensitivity))
};
