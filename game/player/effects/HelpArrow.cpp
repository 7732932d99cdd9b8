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
    const Vector3 aside = eyes.GetRight();
    const float right = Dot(way, aside), forward = Dot(way, Cross(aside, Vector3::up));
    // To what lies behind he has to turn: down would read as "here". The side stays while it is straight behind him.
    constexpr float straightBehind = 0.35f;
    if (forward > 0 || std::abs(right) > -forward * straightBehind)
        _isRight = right > 0;
    const float turned = forward > 0 ? right : std::hypot(right, forward) * (_isRight ? 1.0f : -1.0f);
    const float ahead = std::max(forward, 0.0f);
    // Like a compass that one looks down at, ahead is up, whether he looks at the floor or not. End-on, an arrow is but
    // a disc: to what lies at his feet it hardly points away from him.
    const Vector3 seen = aside * turned + eyes.GetUp() * (2 * ahead + way.y / 2);
    GetTransform().SetRotation(Quaternion::LookRotation(seen + eyes.GetForward() * std::min(ahead, seen.Length() / 2)));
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
