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
    // Tilted like a compass that one looks down at: end-on, an arrow is but a disc.
    const float ahead = Dot(way, eyes.GetForward());
    GetTransform().SetRotation(Quaternion::LookRotation(way + eyes.GetUp() * ahead));
    // Small while he looks that way: it would hide the goal.
    constexpr float near = 10, aside = 35, smallest = 0.3f;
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
