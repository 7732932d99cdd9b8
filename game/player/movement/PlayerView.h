#pragma once

#include "game/player/PlayerIK.h"

// The first-person look: the look pad turns the body to the sides and the camera up and down; the chest follows half
// way.
class MouseLook
{
public:
    void Init(const Transform& body, const ChestBones& chest, const ChestBones& target);
    void LookRotation(Transform& body, const ChestBones& chest, const ChestBones& target, Transform& camera);
    // Goes on from a pose that was set from outside.
    void RestoreLocalRotation(const Transform& body, const ChestBones& chest, const Transform& camera);
    void SetRotation(const Quaternion& rotation);
    void SetDefaultLook();

    float XSensitivity = 0.2f, YSensitivity = 0.2f;
    float MinimumClamp = -70, MaximumClamp = 70; // degrees
    Vector3 offsetRotation; // of the chest's target

private:
    struct Rotations
    {
        Quaternion character, spine, spineTarget;
    };
    Rotations _look, _default;
};
BOOST_DESCRIBE_STRUCT(MouseLook, (), (XSensitivity, YSensitivity, MinimumClamp, MaximumClamp, offsetRotation))

class PlayerView
{
public:
    void Start(Transform& body, const ChestBones& chestBones);
    void RotateView();
    void RestoreLocalRotation();
    void SetDefaultLook() { _mouseLook.SetDefaultLook(); }
    void SetRotation(const Quaternion& rotation) { _mouseLook.SetRotation(rotation); }
    void SetSensitivity(float sensitivity) { _mouseLook.XSensitivity = _mouseLook.YSensitivity = sensitivity; }
    SceneObject& MainCamera() const { return *cameraContainer; }

    ChestBones _targetBones; // what the chest bones follow
    MouseLook _mouseLook;
    Ref<SceneObject> cameraContainer;

private:
    Ref<Transform> _body;
    ChestBones _chestBones;
};
BOOST_DESCRIBE_STRUCT(PlayerView, (), (_targetBones, _mouseLook, cameraContainer))
