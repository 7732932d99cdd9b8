/*
 * Sets the throw and special buttons from what is held and looked at, then lights up the target.
 * Both buttons are reset first, so nothing lingers from an earlier call. The held thing has its
 * say next, and the target's own use comes in only if the held thing can't work on it.
 */
#include "game/player/hands/PlayerInteractHUDHelper.h"

#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/HeldItem.h"
#include "game/player/hands/PlayerInteractSystem.h"

static ThrowButtonStates GetThrowButtonState(PlayerInteractSystem& hands, SceneObject& held)
{
    if (hands.PlayerStateHolder().HasState(PlayerState::IsTakingItemFromInventory))
        return ThrowButtonStates::Inactive;
    const auto* backpackItem = held.Find<BackpackItem>();
    const Item* item = backpackItem == nullptr ? nullptr : hands.ReferencesMediator().GetItem(*backpackItem);
    // Only an item that the inventory knows can refuse to be thrown; anything else in the hands
    // can be.
    return item == nullptr || InventoryExtension::IsThrowable(*item) ? ThrowButtonStates::Throw
                                                                     : ThrowButtonStates::Inactive;
}

void PlayerInteractHUDHelper::UpdateHud(PlayerInteractSystem& hands)
{
    InputSystem& input = hands.InputSystem();
    SceneObject* target = hands.PlayerRaycaster().FoundTarget.Get();
    SceneObject* held = hands.ItemInHands();
    const IPlayerStateReader& state = hands.PlayerStateHolder();
    input.SetThrowButtonState(ThrowButtonStates::Inactive);
    input.SetSpecialButtonState(SpecialButtonStates::Inactive);
    // Cyan unless the held thing's handler writes another colour.
    Color color{0, 1, 1, 1};
    bool canInteract = false;
    // A thing being hidden or dropped counts as gone already: the buttons stay inactive and the
    // target is treated as if the hands were empty.
    if (held != nullptr && !state.HasState(PlayerState::IsHidingItem) && !state.HasState(PlayerState::IsDroppingItem))
    {
        SpecialButtonStates special = SpecialButtonStates::Inactive;
        if (auto* handler = held->Find<ISpecialButtonStateHandler>())
            handler->GetSpecialButtonParameters(target, special, color);
        if (auto* source = held->Find<IInteractionSource>())
            canInteract = source->CanInteract(target);
        input.SetSpecialButtonState(special);
        input.SetThrowButtonState(GetThrowButtonState(hands, *held));
    }
    // This runs after the buttons are set, so what the target puts on them stands.
    if (IInteractable* usable = canInteract ? nullptr : PlayerInteractSystem::FindUsable(target))
        usable->UpdateHud();
    HighlightTargetObject(hands, color);
}

void PlayerInteractHUDHelper::HighlightTargetObject(PlayerInteractSystem& hands, const Color& color)
{
    const SceneObject* target = hands.PlayerRaycaster().FoundTarget.Get();
    if (target == nullptr || !target->IsActive())
        return;
    auto* highlighted = target->Find<IHighlightableObject>();
    if (highlighted != nullptr && highlighted->IsHighlightEnabled())
        highlighted->HighLightObject(color);
}
