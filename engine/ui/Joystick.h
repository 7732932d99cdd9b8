#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Pointers.h"

// Writes two virtual axes from -1 to 1 while a finger or the keys of those axes push it; "knob" shows where to. It is
// invisible once keys are used.
class Joystick : public Component, public IPointerDown, public IPointerDrag, public IPointerUp
{
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { Release(); }
    void OnWake() override { GetObject().Add<CanvasGroup>(); }
    void OnEnable() override;
    void OnDisable() override;
    void Release(); // as if the finger had been lifted: it has to press again

private:
    void FollowKeys();
    void Follow(Vector2 screen);
    void Push(Vector2 way); // cut to length 1

    std::string _horizontal = "Horizontal", _vertical = "Vertical";
    Ref<RectTransform> _knob;
    bool _isHeld = false, _isPushedByKeys = false;
    BOOST_DESCRIBE_CLASS(Joystick, (), (), (), (_horizontal, _vertical, _knob))
};

// Turns dragging over it into amounts of this frame: looking round. Ways are pixels of a screen 1080 high. While it
// takes the mouse, that looks round without a button, where a finger could; the cursor is hidden.
class LookPad : public Component, public IPointerDrag
{
public:
    void OnPointerDragPossible(const PointerEvent&) override { Rest(); }
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerDragEnd(const PointerEvent&) override;
    void OnEnable() override;
    void OnDisable() override;
    void SetTakesMouse(bool takesMouse) { _takesMouse = takesMouse; }
    void Rest() { _speed = {}; } // nothing glides on

    bool PreserveInertia = false; // the turn glides out after a drag
    float Friction = 3; // how much of its speed a glide loses, per second

private:
    void FollowMouse();
    void Glide();
    void Look(Vector2 way);

    std::string _horizontal = "Horizontal_M", _vertical = "Vertical_M";
    float _sensitivity = 1, _mouseSensitivity = 0.5f;
    bool _takesMouse = false, _isLocking = false, _isGliding = false;
    Vector2 _speed; // of the last drag, per second
    long _dragFrame = 0;
    BOOST_DESCRIBE_CLASS(LookPad, (), (PreserveInertia, Friction), (),
        (_horizontal, _vertical, _sensitivity, _mouseSensitivity, _takesMouse))
};
