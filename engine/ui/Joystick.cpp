#include "engine/ui/Joystick.h"

#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(Joystick)
REGISTER_COMPONENT(LookPad)

void Joystick::OnPointerDown(const PointerEvent& event)
{
    _isHeld = true;
    Follow(event.position);
}

void Joystick::OnPointerDrag(const PointerEvent& event)
{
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
    const Vector2 way
        = (rect.ToLocal(screen) - area.GetCenter()) / std::max(1.0f, std::min(area.width, area.height) / 2);
    Push(way.Length() > 1 ? way.Normalized() : way);
}

void Joystick::Push(Vector2 way)
{
    Input::SetAxis(_horizontal, way.x);
    Input::SetAxis(_vertical, way.y);
    const Rect area = RectTransform::Of(GetObject())->GetRect();
    if (_knob)
        _knob->SetAnchoredPosition(way * (std::min(area.width, area.height) / 2));
}

void LookPad::OnPointerDrag(const PointerEvent& event)
{
    const Vector2 way = event.delta * (_sensitivity * 1080 / float(std::max(1, Screen::GetHeight())));
    Input::AddAxis(_horizontal, way.x);
    Input::AddAxis(_vertical, way.y);
}
