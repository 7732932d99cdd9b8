#pragma once

#include "engine/animation/Animator.h"
#include "game/player/PlayerIK.h"

enum class TypeCarryAnimation
{
    Default = 0,
    Magnet = 1
};

// The player's two animators: of his body, and of the things before his eyes.
class PlayerAnimation
{
public:
    void SetBool(AnimatorName name, bool value) { animator->SetBool(name, value); }
    void SetInteger(AnimatorName name, int value) { animator->SetInteger(name, value); }
    void SetFloat(AnimatorName name, float value) { animator->SetFloat(name, value); }
    void SetTrigger(AnimatorName name) { animator->SetTrigger(name); }
    void ResetTrigger(AnimatorName name) { animator->ResetTrigger(name); }
    void AnimTrigger(AnimatorName name); // ends all others
    void ResetAllBool();

    void ItemSetBool(AnimatorName name, bool value) { itemAnimator->SetBool(name, value); }
    void ItemSetFloat(AnimatorName name, float value) { itemAnimator->SetFloat(name, value); }
    void ItemResetTrigger(AnimatorName name) { itemAnimator->ResetTrigger(name); }
    void ItemSetTrigger(const std::vector<AnimatorName>& names); // end all others
    void ItemSetTrigger(AnimatorName name) { ItemSetTrigger(std::vector{name}); }
    void ResetItemSize();

    void SetActionWhenAnimFinished(std::function<void()> action) { _customAction = std::move(action); }
    void TakeTabletAnimationEnd() const;
    PlayerIK& IK() const { return *playerIK; }

    Ref<Animator> animator, itemAnimator;
    Ref<PlayerIK> playerIK;

private:
    std::function<void()> _customAction;
};
BOOST_DESCRIBE_STRUCT(PlayerAnimation, (), (animator, itemAnimator, playerIK))

// Hears from the clips of the arms.
class PlayerAnimationEventReceiver : public Component
{
public:
    void OnMiddleCarryInteractAnimation() { MidCarryInteractAnimEvent.Raise(); }
    Signal<> MidCarryInteractAnimEvent;
    BOOST_DESCRIBE_CLASS(PlayerAnimationEventReceiver, (), (OnMiddleCarryInteractAnimation), (), ())
};

// The steps of both animators at each moment of handling a thing.
namespace PlayerAnimationHelper
{
    void OnEnable(PlayerAnimation& animation, bool hasItemInHands);
    void OnTakeFromInventory(PlayerAnimation& animation);
    void OnTakeFromInventoryWithoutAnim(PlayerAnimation& animation);
    void OnHideInventoryItem(PlayerAnimation& animation);
    void OnThrowItemWithoutAnimation(PlayerAnimation& animation);
    void OnCarryInteract(PlayerAnimation& animation, TypeCarryAnimation type);
    void OnThrowItem(PlayerAnimation& animation);
    void OnThrowEvent(PlayerAnimation& animation);
    void OnInsertItem(PlayerAnimation& animation);
    void OnStopPlayer(PlayerAnimation& animation);
    void OnTakeTablet(PlayerAnimation& animation);
    void OnHideTablet(PlayerAnimation& animation);
}
