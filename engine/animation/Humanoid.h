#pragma once

#include "engine/scene/RegisterComponent.h"

// What the bones of a human figure are for.
enum class HumanBone
{
    Hips,
    Spine,
    Chest,
    UpperChest,
    Neck,
    Head,
    LeftShoulder,
    LeftUpperArm,
    LeftLowerArm,
    LeftHand,
    LeftUpperLeg,
    LeftLowerLeg,
    LeftFoot,
    LeftToes,
    RightShoulder,
    RightUpperArm,
    RightLowerArm,
    RightHand,
    RightUpperLeg,
    RightLowerLeg,
    RightFoot,
    RightToes,
    LeftThumbProximal,
    LeftThumbIntermediate,
    LeftThumbDistal,
    LeftIndexProximal,
    LeftIndexIntermediate,
    LeftIndexDistal,
    LeftMiddleProximal,
    LeftMiddleIntermediate,
    LeftMiddleDistal,
    LeftRingProximal,
    LeftRingIntermediate,
    LeftRingDistal,
    LeftLittleProximal,
    LeftLittleIntermediate,
    LeftLittleDistal,
    RightThumbProximal,
    RightThumbIntermediate,
    RightThumbDistal,
    RightIndexProximal,
    RightIndexIntermediate,
    RightIndexDistal,
    RightMiddleProximal,
    RightMiddleIntermediate,
    RightMiddleDistal,
    RightRingProximal,
    RightRingIntermediate,
    RightRingDistal,
    RightLittleProximal,
    RightLittleIntermediate,
    RightLittleDistal
};
BOOST_DESCRIBE_ENUM(HumanBone, Hips, Spine, Chest, UpperChest, Neck, Head, LeftShoulder, LeftUpperArm, LeftLowerArm,
    LeftHand, LeftUpperLeg, LeftLowerLeg, LeftFoot, LeftToes, RightShoulder, RightUpperArm, RightLowerArm, RightHand,
    RightUpperLeg, RightLowerLeg, RightFoot, RightToes, LeftThumbProximal, LeftThumbIntermediate, LeftThumbDistal,
    LeftIndexProximal, LeftIndexIntermediate, LeftIndexDistal, LeftMiddleProximal, LeftMiddleIntermediate,
    LeftMiddleDistal, LeftRingProximal, LeftRingIntermediate, LeftRingDistal, LeftLittleProximal,
    LeftLittleIntermediate, LeftLittleDistal, RightThumbProximal, RightThumbIntermediate, RightThumbDistal,
    RightIndexProximal, RightIndexIntermediate, RightIndexDistal, RightMiddleProximal, RightMiddleIntermediate,
    RightMiddleDistal, RightRingProximal, RightRingIntermediate, RightRingDistal, RightLittleProximal,
    RightLittleIntermediate, RightLittleDistal)

enum class HumanHand
{
    Left,
    Right
};

// A human figure: the objects below are its bones, one each. A bone is the object named like its role, or as `names`
// says. Hands reach for goals after animation, before the late callbacks.
class Humanoid : public Component
{
public:
    SceneObject* GetBone(HumanBone bone) const; // null: it has none

    // In force for this frame; the weight says how far between the animated hand and the goal.
    void SetHandPosition(HumanHand hand, const Vector3& position, float weight = 1);
    void SetHandRotation(HumanHand hand, const Quaternion& rotation, float weight = 1);
    Signal<> placingHands; // in every frame, after animation: the time to set them
    void PlaceHands(); // at once, for whoever moves the shoulders after that

    void OnEnable() override;
    void OnDisable() override;

private:
    struct Goal
    {
        Vector3 position;
        Quaternion rotation;
        float positionWeight = 0, rotationWeight = 0;
    };
    void PlaceHand(HumanHand hand, const Goal& goal);

    std::map<std::string, std::string> _names; // by role: {"Hips": "BipRoot"}
    mutable std::vector<Ref<SceneObject>> _bones; // looked up once
    Goal _goals[2];

    BOOST_DESCRIBE_CLASS(Humanoid, (), (), (), (_names))
};
