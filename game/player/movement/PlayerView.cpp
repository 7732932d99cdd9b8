/*
 * Turns look input into rotations of the body, the camera and the chest bones. MouseLook
 * accumulates them in its own copy and writes that out on each RotateView, so a pose set from
 * outside is overwritten unless RestoreLocalRotation reads it back first. PlayerView supplies the
 * transforms, and its Start must come before RotateView, which uses the body unchecked.
 */
#include "game/player/movement/PlayerView.h"

#include "engine/input/Input.h"

namespace
{
    constexpr float degreesPerRadian = 57.29578f;

    // One part of a rotation as an angle, and back. Half a turn has no finite tangent: it counts as the limit.
    float ClampPart(float part, float w, float low, float high)
    {
        // A quaternion and its negative are the same turn: x -0.259 with w -0.966 gives -330
        // degrees, which wraps to 30.
        const float angle = 2 * std::atan2(part, w) * degreesPerRadian;
        const float limited = std::clamp(angle > 180 ? angle - 360 : angle < -180 ? angle + 360 : angle, low, high);
        return std::tan(limited / 2 / degreesPerRadian);
    }
    Quaternion ClampAroundX(const Quaternion& q, float low, float high)
    {
        // With w at 1 the part is the tangent of half the angle. Dropping y and z keeps sideways
        // tilt from building up.
        return Quaternion(ClampPart(q.x, q.w, low, high), 0, 0, 1).Normalized();
    }
}

void MouseLook::Init(const Transform& body, const ChestBones& chest, const ChestBones& target)
{
    _look = {body.GetLocalRotation(), chest.Spine ? chest.Spine->GetLocalRotation() : Quaternion(),
        target.Spine->GetLocalRotation()};
    _default = _look;
}

void MouseLook::LookRotation(Transform& body, const ChestBones& chest, const ChestBones& target, Transform& camera)
{
    const float yaw = Input::GetAxis("Horizontal_M") * XSensitivity;
    const float pitch = Input::GetAxis("Vertical_M") * YSensitivity;
    _look.character = _look.character * Quaternion::Euler({0, yaw, 0});
    _look.spineTarget = ClampAroundX(_look.spineTarget * Quaternion::Euler({-pitch, 0, 0}), MinimumClamp, MaximumClamp);
    _look.spine = ClampAroundX(_look.spine * Quaternion::Euler({-pitch / 2, 0, 0}), MinimumClamp, MaximumClamp);

    body.SetLocalRotation(_look.character);
    // The offset is added only on the way out, so it is neither accumulated nor clamped.
    target.Spine->SetLocalRotation(_look.spineTarget * Quaternion::Euler(offsetRotation));
    if (chest.Spine)
    {
        // The spine goes first, since moving it later would drag along any bones parented to it.
        chest.Spine->SetPosition(target.Spine->GetPosition());
        chest.Spine->SetLocalRotation(_look.spine);
        chest.Chest->SetPose(target.Chest->GetPosition(), target.Chest->GetRotation());
        chest.UpperChest->SetPose(target.UpperChest->GetPosition(), target.UpperChest->GetRotation());
    }
    camera.SetLocalRotation(_look.spineTarget);
}

void MouseLook::RestoreLocalRotation(const Transform& body, const ChestBones& chest, const Transform& camera)
{
    // The camera holds the pitch without offsetRotation; the target's spine would bring the offset
    // in a second time.
    _look = {body.GetLocalRotation(), chest.Spine ? chest.Spine->GetLocalRotation() : Quaternion(),
        camera.GetLocalRotation()};
}

void MouseLook::SetRotation(const Quaternion& rotation) { _look = {rotation, rotation, rotation}; }

void MouseLook::SetDefaultLook() { _look = _default; }

void PlayerView::Start(Transform& body, const ChestBones& chestBones)
{
    _body = body;
    _chestBones = chestBones;
    _mouseLook.Init(body, chestBones, _targetBones);
}

void PlayerView::RotateView() { _mouseLook.LookRotation(*_body, _chestBones, _targetBones, *cameraContainer); }

void PlayerView::RestoreLocalRotation()
{
    if (_body)
        _mouseLook.RestoreLocalRotation(*_body, _chestBones, *cameraContainer);
}
