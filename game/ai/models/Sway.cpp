#include "game/ai/models/Sway.h"

#include "engine/frame/Frame.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(Sway)

void Sway::OnStart()
{
    _rest = GetTransform().GetLocalRotation();
    _tip = GetTipAtRest();
}

Vector3 Sway::GetTipAtRest() const
{
    const auto* parent = GetTransform().GetParent();
    const Quaternion outer = parent == nullptr ? Quaternion() : parent->GetRotation();
    return GetTransform().GetPosition() + outer * _rest * Vector3{0, length, 0};
}

void Sway::OnLate()
{
    const Vector3 foot = GetTransform().GetPosition(), rest = GetTipAtRest();
    const float step = std::min(float(FrameLoop::Current().GetClock().step), 0.03f);
    _velocity = (_velocity + (rest - _tip) * (stiffness * step)) * std::exp(-damping * step);
    _tip = _tip + _velocity * step;
    if (Distance(_tip, rest) > length) // he was put somewhere else, or is faster than any twig
        _tip = rest + (_tip - rest) * (length / Distance(_tip, rest));
    GetTransform().SetLocalRotation(_rest);
    GetTransform().SetRotation(Quaternion::FromTo(rest - foot, _tip - foot) * GetTransform().GetRotation());
}
