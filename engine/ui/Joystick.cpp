/*
 * Turns fingers, keys and the mouse into values of Input's virtual axes. Joystick sets its axes to
 * a position, while LookPad adds amounts to them. Both join Pointers' told list while enabled;
 * through it they follow what no pointer event brings: keys, the mouse and gliding.
 */
#include "engine/ui/Joystick.h"

#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(Joystick)
REGISTER_COMPONENT(LookPad)

void Joystick::OnEnable() { Pointers::Current().told.Add(this, &Joystick::FollowKeys); }

void Joystick::OnDisable()
{
    Pointers::Current().told.Remove(this, &Joystick::FollowKeys);
    // Otherwise the axes would keep their last push.
    Release();
}

void Joystick::FollowKeys()
{
    GetObject().Find<CanvasGroup>()->SetAlpha(Input::AreKeysUsed() ? 0 : 1);
    if (_isHeld)
        return;
    const Vector2 way{Input::GetKeyAxis(_horizontal), Input::GetKeyAxis(_vertical)};
    const bool isPushed = way != Vector2() && Pointers::Current().IsReachable(GetObject());
    // Once the keys are let go, a single push of zero brings axes and knob back; after that the
    // axes are left alone.
    if (isPushed || _isPushedByKeys)
        Push(isPushed ? way : Vector2());
    _isPushedByKeys = isPushed;
}

void Joystick::OnPointerDown(const PointerEvent& event)
{
    _isHeld = true;
    Follow(event.position);
}

void Joystick::OnPointerDrag(const PointerEvent& event)
{
    // After Release a finger still lying there has no effect until it presses again.
    if (_isHeld)
        Follow(event.position);
}

void Joystick::Release()
{
    _isHeld = false;
    Push({});
}

void Joystick::Follow(Vector2 screen)
{
    const RectTransform& rect = *RectTransform::Of(GetObject());
    const Rect area = rect.GetRect();
    // Half the shorter side is a full push: in an area of 300 by 200, 50 pixels right of the
    // middle give 0.5.
    const Vector2 way
        = (rect.ToLocal(screen) - area.GetCenter()) / std::max(1.0f, std::min(area.width, area.height) / 2);
    Push(way);
}

void Joystick::Push(Vector2 way)
{
    // Two keys at once give (1, 1), which becomes about (0.71, 0.71), no faster than straight on.
    if (way.Length() > 1)
        way = way.Normalized();
    Input::SetAxis(_horizontal, way.x);
    Input::SetAxis(_vertical, way.y);
    const Rect area = RectTransform::Of(GetObject())->GetRect();
    if (_knob)
        _knob->SetAnchoredPosition(way * (std::min(area.width, area.height) / 2));
}

void LookPad::OnPointerDrag(const PointerEvent& event)
{
    // On a screen 2160 high, 20 pixels count as 10.
    const Vector2 way = event.delta * (_sensitivity * 1080 / float(std::max(1, Screen::GetHeight())));
    const Clock& clock = FrameLoop::Current().GetClock();
    _speed = way / std::max(float(clock.realStep), 0.001f);
    _dragFrame = clock.frame;
    _isGliding = false;
    Look(way);
}

void LookPad::OnPointerDragEnd(const PointerEvent&)
{
    constexpr long restFrames = 2; // a finger that lay still before it was lifted has ended the turn
    // With the last drag in frame 100, lifting in frame 102 still glides, in 103 no more.
    _isGliding = PreserveInertia && FrameLoop::Current().GetClock().frame - _dragFrame <= restFrames;
}

void LookPad::Glide()
{
    constexpr float slowest = 5;
    const auto step = float(FrameLoop::Current().GetClock().realStep);
    // Friction 3 and a step of 0.02 s keep 94 percent; the clamp stops a long step from reversing
    // the turn.
    _speed = _speed * (1 - std::clamp(Friction * step, 0.0f, 1.0f));
    _isGliding = _speed.Length() > slowest;
    Look(_speed * step);
}

void LookPad::OnEnable()
{
    Pointers::Current().told.Add(this, &LookPad::FollowMouse);
    _isGliding = false;
}

void LookPad::OnDisable()
{
    Pointers::Current().told.Remove(this, &LookPad::FollowMouse);
    if (std::exchange(_isLocking, false))
        Input::SetCursorLocked(false);
}

void LookPad::FollowMouse()
{
    if (_isGliding)
        Glide();
    const bool isReachable = _takesMouse && Pointers::Current().IsReachable(GetObject());
    // Under a passing curtain no cursor flickers up; a window that halts the game wants it.
    const bool isCovered = _takesMouse && _isLocking && FrameLoop::Current().GetClock().scale > 0;
    const bool isLocking = isReachable || isCovered;
    // The call that locks or frees the cursor skips the mouse's move.
    if (std::exchange(_isLocking, isLocking) != isLocking)
        Input::SetCursorLocked(isLocking);
    else if (isReachable)
        Look(Input::GetCursorMove() * _mouseSensitivity);
}

void LookPad::Look(Vector2 way)
{
    Input::AddAxis(_horizontal, way.x);
    Input::AddAxis(_vertical, way.y);
}
