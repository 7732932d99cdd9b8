#include "game/player/effects/HelpArrow.h"

#include "engine/scene/RegisterComponent.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(HelpArrow)

void HelpArrow::OnFrame()
{
    if (!_target)
        return;
    if (_playerStateHolder->HasState(PlayerState::IsCaught)) // it would stand in the catcher's face
        return GetTransform().SetLocalScale({});
    const Transform& eyes = *GetObject().GetParent();
    const Vector3 way = (_target->GetPosition() - GetTransform().GetPosition()).Normalized();
    // Like a compass that one looks down at, ahead is up, whether he looks at the floor or not: end-on, an arrow is but
    // a disc.
    const Vector3 aside = eyes.GetRight(), ahead = Cross(aside, Vector3::up);
    const float height = way.y / 2;
    GetTransform().SetRotation(Quaternion::LookRotation(
        aside * Dot(way, aside) + eyes.GetForward() * Dot(way, ahead) + eyes.GetUp() * (2 * Dot(way, ahead) + height)));
    // Small while he looks that way: it would hide the goal.
    constexpr float near = 10, far = 35, smallest = 0.3f;
    const float turn = Angle(way, eyes.GetForward());
    GetTransform().SetLocalScale(Vector3::one * std::clamp((turn - near) / (far - near), smallest, 1.0f));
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
