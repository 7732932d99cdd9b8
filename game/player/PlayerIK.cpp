/*
 * Lays the hands on a held thing in two stages. Init takes the bones from the figure, and
 * SetItemSize, SetAcnhors and the finger setters say what is held and how. In each late step the
 * hands first go back onto their wrists; if something is held, the arms then reach for its grips,
 * the hand anchors move onto the grips, and the bones copy the anchors. Poses are thus written to
 * anchors and reach the bones just through UpdateIK.
 */
#include "game/player/PlayerIK.h"

#include "engine/animation/Animator.h"
#include "game/core/constants/Layers.h"
#include "game/player/PlayerStateHolder.h"

REGISTER_COMPONENT(PlayerIK)

// The joints in the order of the figure's bones.
static constexpr Quaternion FingerTransforms::*poses[]{&FingerTransforms::thumbProximal,
    &FingerTransforms::thumbIntermediate, &FingerTransforms::thumbDistal, &FingerTransforms::indexProximal,
    &FingerTransforms::indexIntermediate, &FingerTransforms::indexDistal, &FingerTransforms::middleProximal,
    &FingerTransforms::middleIntermediate, &FingerTransforms::middleDistal, &FingerTransforms::ringProximal,
    &FingerTransforms::ringIntermediate, &FingerTransforms::ringDistal, &FingerTransforms::littleProximal,
    &FingerTransforms::littleIntermediate, &FingerTransforms::littleDistal};
// Runs in step with poses: one index means the same joint in both, and in _fingers too. Index 7,
// for example, is the middle finger's intermediate joint in each. Change the order in one and the
// others must follow.
static constexpr Ref<SceneObject> HandBone::*anchors[]{&HandBone::andchorThumbProximal,
    &HandBone::andchorThumbIntermediate, &HandBone::andchorThumbDistal, &HandBone::andchorIndexProximal,
    &HandBone::andchorIndexIntermediate, &HandBone::andchorIndexDistal, &HandBone::andchorMiddleProximal,
    &HandBone::andchorMiddleIntermediate, &HandBone::andchorMiddleDistal, &HandBone::andchorRingProximal,
    &HandBone::andchorRingIntermediate, &HandBone::andchorRingDistal, &HandBone::andchorLittleProximal,
    &HandBone::andchorLittleIntermediate, &HandBone::andchorLittleDistal};

// Counts on the 15 joints of a hand having successive values in HumanBone, beginning with the
// thumb's proximal one. The wrist offset is read here, before UpdateIK has moved the hand.
void HandBone::Start(const Humanoid& figure, HumanHand side)
{
    const bool isLeft = side == HumanHand::Left;
    _hand = figure.GetBone(isLeft ? HumanBone::LeftHand : HumanBone::RightHand);
    if (_hand)
        _wrist = _hand->GetLocalPosition();
    const int first = int(isLeft ? HumanBone::LeftThumbProximal : HumanBone::RightThumbProximal);
    // Without this a second Start would leave 30 entries, and the first 15 would still be the old
    // figure's.
    _fingers.clear();
    for (std::size_t i = 0; i < std::size(anchors); ++i)
        _fingers.emplace_back(figure.GetBone(HumanBone(first + int(i))));
}

// Turns the anchors, not the bones. While a thing is held, OnLate turns the hand anchor to the
// grip again, so pose.hand lasts only until then.
void HandBone::SetFingers(const FingerTransforms& pose)
{
    if (handAnchor)
        handAnchor->SetRotation(pose.hand);
    for (std::size_t i = 0; i < std::size(anchors); ++i)
        if (const auto& anchor = this->*anchors[i])
            anchor->SetRotation(pose.*poses[i]);
}

// The reverse of SetFingers. It needs a hand anchor; a finger joint without an anchor keeps the
// default rotation in the result.
FingerTransforms HandBone::SaveFingers() const
{
    FingerTransforms pose;
    pose.hand = handAnchor->GetRotation();
    for (std::size_t i = 0; i < std::size(anchors); ++i)
        if (const auto& anchor = this->*anchors[i])
            pose.*poses[i] = anchor->GetRotation();
    return pose;
}

void HandBone::UpdateIK() const
{
    // The hand goes first, because moving it carries the finger bones along; their own rotations
    // are set afterwards. Fingers are only turned, so their lengths stay those of the skeleton.
    if (_hand && handAnchor)
        _hand->SetPose(handAnchor->GetPosition(), handAnchor->GetRotation());
    for (std::size_t i = 0; i < _fingers.size(); ++i)
        if (const auto& anchor = this->*anchors[i]; anchor && _fingers[i])
            _fingers[i]->SetRotation(anchor->GetRotation());
}

void HandBone::Release() const
{
    if (_hand)
        _hand->SetLocalPosition(_wrist);
}

Animator* PlayerIK::Anim() const { return GetObject().Find<Animator>(); }

void PlayerIK::Init(PlayerStateHolder& playerStateHolder)
{
    _playerStateHolder = &playerStateHolder;
    auto* figure = GetObject().Find<Humanoid>();
    // Without a figure the hands and chest keep their empty references.
    if (figure == nullptr)
        return;
    leftHand.Start(*figure, HumanHand::Left);
    rightHand.Start(*figure, HumanHand::Right);
    for (const HumanBone arm : {HumanBone::LeftUpperArm, HumanBone::RightUpperArm})
        if (::SceneObject* bone = figure->GetBone(arm))
            bone->SetLayer(Layers::Hand(), true);
    chestBones = {
        figure->GetBone(HumanBone::Spine), figure->GetBone(HumanBone::Chest), figure->GetBone(HumanBone::UpperChest)};
}

void PlayerIK::SetAcnhors(SceneObject* right, SceneObject* left)
{
    _rightGrip = right;
    // The size is judged now, not when the grip is used, so SetItemSize has to come before
    // SetAcnhors. With the size still None the left grip is dropped, and a later change to Big
    // doesn't bring it back.
    _leftGrip = IsTwoHanded() ? left : nullptr;
}

bool PlayerIK::IsHolding() const
{
    return itemSize != ItemSize::None && _rightGrip && _playerStateHolder != nullptr
        && _playerStateHolder->HasState(PlayerState::CarryItem);
}

void PlayerIK::ReachForGrips()
{
    // IsHolding has already made sure of the right grip; the left one may be missing and is
    // tested.
    auto& figure = *GetObject().Find<Humanoid>();
    figure.SetHandPosition(HumanHand::Right, _rightGrip->GetPosition());
    if (!IsTwoHanded())
        figure.SetHandRotation(HumanHand::Right, _rightGrip->GetRotation());
    else if (_leftGrip)
        figure.SetHandPosition(HumanHand::Left, _leftGrip->GetPosition());
    figure.PlaceHands();
}

// The look has turned the chest by now: the shoulders are where they stay in this frame.
void PlayerIK::OnLate()
{
    // Comes before the test for holding, so that a hand is also put back in the first frame after
    // the thing is gone.
    leftHand.Release();
    rightHand.Release();
    if (!IsHolding())
        return;
    // Arms before hands: placing the arms moves the hand bones with them and would undo a pose set
    // earlier.
    ReachForGrips();
    const auto follow = [](HandBone& hand, const Ref<SceneObject>& grip)
    {
        if (!grip || !hand.handAnchor)
            return;
        hand.handAnchor->SetPose(grip->GetPosition(), grip->GetRotation());
        hand.UpdateIK();
    };
    // With a one-handed thing _leftGrip is null, so the left hand is left to the animation.
    follow(leftHand, _leftGrip);
    follow(rightHand, _rightGrip);
}
