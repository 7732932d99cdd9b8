#include "game/player/effects/HelpArrow.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(HelpArrow)

void HelpArrow::OnFrame()
{
    if (!_target)
        return;
    const Transform& eyes = *GetObject().GetParent();
    const Vector3 way = (_target->GetPosition() - GetTransform().GetPosition()).Normalized();
    const Vector3 sight = (GetTransform().GetPosition() - eyes.GetPosition()).Normalized();
    // Like a compass that one looks down at: ahead is up. It leans but little into the picture: end-on, an arrow is a
    // ball.
    const float ahead = Dot(way, sight);
    const Vector3 across = way + (eyes.GetUp() - sight) * ahead;
    GetTransform().SetRotation(Quaternion::LookRotation(across.Normalized() + sight * (0.5f * ahead)));
    // Small while he looks that way: it would hide the goal.
    constexpr float near = 10, aside = 35, smallest = 0.5f;
    const float turn = Angle(way, eyes.GetForward());
    GetTransform().SetLocalScale(Vector3::one * std::clamp((turn - near) / (aside - near), smallest, 1.0f));
}

void HelpArrow::SetTarget(Transform* target)
{
    if (_outlineToggler)
        _outlineToggler->OutlineOff();
    _target = target;
    _outlineToggler = target == nullptr ? nullptr : static_cast<SceneObject*>(target)->Find<OutlineToggler>();
    if (_outlineToggler)
        _outlineToggler->OutlineOn();
    GetObject().SetActive(target != nullptr);
}

void HelpArrow::SetVisible(bool isVisible)
{
    if (visual)
        visual->SetActive(isVisible);
}
