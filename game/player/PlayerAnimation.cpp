#include "game/player/PlayerAnimation.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(PlayerAnimationEventReceiver)

void PlayerAnimation::AnimTrigger(AnimatorName name)
{
    animator->ResetTriggers();
    animator->SetTrigger(name);
}

void PlayerAnimation::ResetAllBool()
{
    for (const AnimatorParameter& parameter : animator->GetParameters())
        if (parameter.kind == AnimatorParameter::Kind::Bool)
            animator->SetBool(parameter.name, false);
}

void PlayerAnimation::ItemSetTrigger(const std::vector<AnimatorName>& names)
{
    itemAnimator->ResetTriggers();
    for (const AnimatorName& name : names)
        itemAnimator->SetTrigger(name);
}

void PlayerAnimation::ResetItemSize()
{
    for (const char* size : {"BigItem", "MiddleItem", "SmallItem", "PistolItem"})
        ItemSetBool(size, false);
}

void PlayerAnimation::TakeTabletAnimationEnd() const
{
    if (_customAction)
        _customAction();
}

static void SetCarry(PlayerAnimation& animation, bool isCarrying)
{
    animation.ItemSetBool("Carry", isCarrying);
    animation.SetBool("Carry", isCarrying);
}

static void LetGo(PlayerAnimation& animation)
{
    SetCarry(animation, false);
    animation.IK().SetItemSize(ItemSize::None);
    animation.ResetItemSize();
}

void PlayerAnimationHelper::OnEnable(PlayerAnimation& animation, bool hasItemInHands)
{
    if (!hasItemInHands)
        return;
    animation.ItemSetTrigger("ForceCarry");
    SetCarry(animation, true);
}

void PlayerAnimationHelper::OnTakeFromInventory(PlayerAnimation& animation)
{
    animation.ItemSetTrigger("TakeInventory");
    SetCarry(animation, true);
}

void PlayerAnimationHelper::OnTakeFromInventoryWithoutAnim(PlayerAnimation& animation) { SetCarry(animation, true); }

void PlayerAnimationHelper::OnHideInventoryItem(PlayerAnimation& animation)
{
    animation.ItemSetTrigger("Hide");
    LetGo(animation);
}

void PlayerAnimationHelper::OnThrowItemWithoutAnimation(PlayerAnimation& animation)
{
    animation.ItemSetTrigger("DropWithoutAnimation");
    LetGo(animation);
}

void PlayerAnimationHelper::OnCarryInteract(PlayerAnimation& animation, TypeCarryAnimation type)
{
    animation.ItemSetTrigger(
        {"ForceCarry", "CarryInteract", type == TypeCarryAnimation::Magnet ? "MagnetInteract" : "DefaultInteract"});
}

void PlayerAnimationHelper::OnThrowItem(PlayerAnimation& animation) { animation.ItemSetTrigger("Throw"); }

void PlayerAnimationHelper::OnThrowEvent(PlayerAnimation& animation) { LetGo(animation); }

void PlayerAnimationHelper::OnInsertItem(PlayerAnimation& animation) { LetGo(animation); }

void PlayerAnimationHelper::OnStopPlayer(PlayerAnimation& animation)
{
    for (const char* name : {"xAxis", "yAxis", "moveSpeed"})
        animation.SetFloat(name, 0);
    animation.ItemSetFloat("MoveSpeed", 0);
}

void PlayerAnimationHelper::OnTakeTablet(PlayerAnimation& animation) { animation.SetTrigger("TakeTablet"); }

void PlayerAnimationHelper::OnHideTablet(PlayerAnimation& animation) { animation.SetTrigger("HideTablet"); }
