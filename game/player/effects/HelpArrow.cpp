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
    const float turn = Angle(way, eyes.GetForward());
    // Downwards, too, to what lies behind him: end-on, an arrow is but a disc.
    const float down = std::clamp((turn - 100) / 50, 0.f, 1.f);
    GetTransform().SetRotation(Quaternion::LookRotation(way - eyes.GetUp() * down));
    // Small while he looks that way: it would hide the goal.
    constexpr float ahead = 10, aside = 35, smallest = 0.3f;
    GetTransform().SetLocalScale(Vector3::one * std::clamp((turn - ahead) / (aside - ahead), smallest, 1.0f));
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
