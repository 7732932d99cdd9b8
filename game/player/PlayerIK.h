#pragma once

#include "engine/animation/Humanoid.h"
#include "engine/scene/SceneReader.h"
#include "game/player/hands/ItemSize.h"

class Animator;
class PlayerStateHolder;

struct ChestBones
{
    Ref<SceneObject> Spine, Chest, UpperChest;
};
BOOST_DESCRIBE_STRUCT(ChestBones, (), (Spine, Chest, UpperChest))

// How a hand and its fingers are turned while it holds a thing; all in one frame.
struct FingerTransforms
{
    Quaternion hand;
    Quaternion thumbProximal, thumbIntermediate, thumbDistal, indexProximal, indexIntermediate, indexDistal,
        middleProximal, middleIntermediate, middleDistal, ringProximal, ringIntermediate, ringDistal, littleProximal,
        littleIntermediate, littleDistal;
};
BOOST_DESCRIBE_STRUCT(FingerTransforms, (),
    (hand, thumbProximal, thumbIntermediate, thumbDistal, indexProximal, indexIntermediate, indexDistal, middleProximal,
        middleIntermediate, middleDistal, ringProximal, ringIntermediate, ringDistal, littleProximal,
        littleIntermediate, littleDistal))

// A hand of the figure, and the anchors that it follows while it holds something.
struct HandBone
{
    Ref<SceneObject> handAnchor;
    Ref<SceneObject> andchorThumbProximal, andchorThumbIntermediate, andchorThumbDistal, andchorIndexProximal,
        andchorIndexIntermediate, andchorIndexDistal, andchorMiddleProximal, andchorMiddleIntermediate,
        andchorMiddleDistal, andchorRingProximal, andchorRingIntermediate, andchorRingDistal, andchorLittleProximal,
        andchorLittleIntermediate, andchorLittleDistal;

    void Start(const Humanoid& figure, HumanHand side);
    void SetFingers(const FingerTransforms& pose);
    FingerTransforms SaveFingers() const;
    void UpdateIK() const; // bones after anchors
    void Release() const; // back onto the wrist: clips turn the hand, they don't move it

private:
    Ref<SceneObject> _hand;
    Vector3 _wrist; // the hand's place on the arm
    std::vector<Ref<SceneObject>> _fingers;
};
BOOST_DESCRIBE_STRUCT(HandBone, (),
    (handAnchor, andchorThumbProximal, andchorThumbIntermediate, andchorThumbDistal, andchorIndexProximal,
        andchorIndexIntermediate, andchorIndexDistal, andchorMiddleProximal, andchorMiddleIntermediate,
        andchorMiddleDistal, andchorRingProximal, andchorRingIntermediate, andchorRingDistal, andchorLittleProximal,
        andchorLittleIntermediate, andchorLittleDistal))

// Lays the player's hands on what he holds: the arms reach for the grips, then hands and fingers take the thing's pose.
class PlayerIK : public Component
{
public:
    static constexpr int callOrder = 20; // after the look has turned chest and camera

    void Init(PlayerStateHolder& playerStateHolder);
    void SetItemSize(ItemSize size) { itemSize = size; }
    void SetAcnhors(SceneObject* right, SceneObject* left);
    void SetLeftFingers(const FingerTransforms& pose) { leftHand.SetFingers(pose); }
    void SetRightFingers(const FingerTransforms& pose) { rightHand.SetFingers(pose); }
    const HandBone& LeftHand() const { return leftHand; }
    const HandBone& RightHand() const { return rightHand; }
    const ::ChestBones& ChestBones() const { return chestBones; }
    Animator* Anim() const;

    void OnLate() override;

private:
    void ReachForGrips();
    bool IsHolding() const;
    bool IsTwoHanded() const { return itemSize == ItemSize::Big || itemSize == ItemSize::Middle; }

    HandBone leftHand, rightHand;
    ItemSize itemSize = ItemSize::None;
    ::ChestBones chestBones;
    Ref<SceneObject> _rightGrip, _leftGrip; // on the held thing
    PlayerStateHolder* _playerStateHolder = nullptr;
    BOOST_DESCRIBE_CLASS(PlayerIK, (), (), (), (leftHand, rightHand))
};
