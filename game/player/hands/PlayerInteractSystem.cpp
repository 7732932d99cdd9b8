/*
 * Keeps track of what the player holds and carries out taking, swapping, hiding, dropping and
 * inserting. SetHeld is the one place that changes the held thing, and it keeps the events and the
 * subscription in step. The player's state flags and the HUD are updated around it, and UpdateHud
 * reads both, so it has to follow the changes that it is to show. Several actions are tasks that
 * wait; the hands may hold something else afterwards, so they compare before they act. Throws with
 * a swing are passed on to PlayerThrow.
 */
#include "game/player/hands/PlayerInteractSystem.h"

#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Layers.h"
#include "game/core/helpers/Utilities.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/BackpackItem.h"
#include "game/items/IGunItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/hands/PlayerInteractCollider.h"
#include "game/player/hands/PlayerInteractHUDHelper.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/WorldItem.h"

static constexpr const char* hangUpSound = "event:/UI/InventoryUI/HangUpOfBackpack";
// The tasks wait for these fixed times and don't ask the animation whether it has ended.
static constexpr double takeSeconds = 1.2, hideSeconds = 0.2, swipeSeconds = 0.5;

PlayerInteractSystem::PlayerInteractSystem(PlayerInteractSystemSettings& settings, IAudioSystem& audioSystem,
    ::PlayerRaycaster& playerRaycaster, ::PlayerStateHolder& playerStateHolder,
    PlayerInteractCollider& playerInteractCollider, PlayerInteractItem& playerInteractItem,
    PlayerControllerSettings& playerControllerSettings, ::InputSystem& inputSystem,
    ItemsReferencesMediator& itemsReferencesMediator, ItemsHolder& itemsHolder)
    : _settings(settings)
    , _audioSystem(audioSystem)
    , _playerRaycaster(playerRaycaster)
    , _playerStateHolder(playerStateHolder)
    , _playerInteractCollider(playerInteractCollider)
    , _playerInteractItem(playerInteractItem)
    , _playerAnimation(playerControllerSettings.playerAnimation)
    , _inputSystem(inputSystem)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _itemsHolder(itemsHolder)
    , _throw(std::make_unique<PlayerThrow>(*this, playerStateHolder, playerInteractCollider, playerInteractItem,
          _playerAnimation, itemsReferencesMediator))
{
}

IPlayerStateReader& PlayerInteractSystem::PlayerStateHolder() const { return _playerStateHolder; }

void PlayerInteractSystem::SetPlayerController(PlayerControllerNew& playerController)
{
    _playerController = playerController;
}

void PlayerInteractSystem::UpdateHud() { PlayerInteractHUDHelper::UpdateHud(*this); }

void PlayerInteractSystem::Start(Camera* mainCamera)
{
    _playerStateHolder.SetState(PlayerState::CarryItem, false);
    _playerStateHolder.SetState(PlayerState::IsSwipingItem, false);
    _playerStateHolder.SetState(PlayerState::CanTakeItem, true);
    _playerStateHolder.SetState(PlayerState::CanTakeOtherItem, true);
    // Without a camera the aim is the zero point and things let go aren't kept before walls.
    _playerInteractItem.SetMainCamera(mainCamera);
}

void PlayerInteractSystem::Enable()
{
    _throw->Enable();
    _playerStateHolder.SetState(PlayerState::CanTakeItem, true);
    // While this flag is set the HUD treats the hands as empty, so it mustn't outlast a hide that
    // was broken off.
    _playerStateHolder.SetState(PlayerState::IsHidingItem, false);
    PlayerAnimationHelper::OnEnable(_playerAnimation, bool(_itemInHands));
    if (_itemInHands)
        if (auto* item = _itemInHands->Find<WorldItem>())
            item->PlaceItemLogic();
}

bool PlayerInteractSystem::InventoryItemInHands() const
{
    return _itemInHands && _itemInHands->Find<BackpackItem>() != nullptr;
}

// What is held.

void PlayerInteractSystem::SetHeld(SceneObject* item)
{
    // Holding the same thing again raises no events and doesn't subscribe a second time.
    if (item == _itemInHands.Get())
    {
        _itemInHands = item; // a dead one is forgotten
        return;
    }
    // The former thing is told and unsubscribed while the fields still point to it; after they
    // change, its view could no longer be reached.
    if (_itemInHands)
    {
        _playerInteractItem.FireRemoveFromHandsEvent(*_itemInHands);
        if (_itemViewInHands)
            _itemViewInHands->Push.Remove(this, &PlayerInteractSystem::OnPushItemInHands);
    }
    _itemViewInHands = nullptr;
    _itemInHands = item;
    // The throw hears of every change, also of empty hands, before the new thing gets its own
    // event.
    _throw->HandleHeldItem(item);
    if (item == nullptr)
        return;
    _playerInteractItem.FireTakeInHandsEvent(*item);
    _itemViewInHands = item->Find<View>();
    // The view's push is how a held thing leaves the hands by itself, for instance when
    // OnItemCleared raises it.
    if (_itemViewInHands)
        _itemViewInHands->Push.Add(this, &PlayerInteractSystem::OnPushItemInHands);
}

void PlayerInteractSystem::OnPushItemInHands()
{
    // The hands are emptied first, so the HUD update below no longer finds the thing that was
    // pushed.
    SetHeld(nullptr);
    _playerInteractItem.ClearInHandsAttribute();
    UpdateHud();
    _playerStateHolder.SetState(PlayerState::CanTakeOtherItem, true);
    PlayerAnimationHelper::OnThrowEvent(_playerAnimation);
    _playerStateHolder.SetState(PlayerState::CarryItem, false);
}

void PlayerInteractSystem::TakeInHands(SceneObject& item)
{
    // In this layer the rays for aim and walls pass through the thing. Without colliders and with
    // a kinematic body it follows the hand instead of the physics.
    Utilities::ChangeLayersRecursively(item, Layers::ItemInHands());
    Utilities::SetColliders(&item, false);
    if (auto* body = item.Find<Rigidbody>())
    {
        body->SetContinuous(true);
        body->SetKinematic(true);
    }
    _playerInteractCollider.DisableThrowCollider(0);
    // Cleared before it is set, so the mark moves from the former item to this one.
    _playerInteractItem.ClearInHandsAttribute();
    _playerInteractItem.AddInHandsAttribute(item);
}

void PlayerInteractSystem::SetItemInHands(Transform& transform)
{
    SceneObject& item = transform.GetObject();
    TakeInHands(item);
    item.SetActive(true);
    // The hands have to be filled before UpdateHud, which reads the held thing to choose the
    // buttons.
    SetHeld(&item);
    UpdateHud();
    _playerStateHolder.SetState(PlayerState::CarryItem, true);
}

void PlayerInteractSystem::MakeFree(SceneObject& item)
{
    // Gives the thing back to the physics but leaves it in _itemInHands; callers empty the hands
    // themselves.
    _playerInteractItem.ClearInHandsAttribute();
    if (auto* body = item.Find<Rigidbody>())
        body->SetKinematic(false);
    // The colliders come back before KeepBeforeWalls, which measures by them. That call puts the
    // thing into the layer of held items, so the default layer has to be set after it.
    Utilities::SetColliders(&item, true);
    _playerInteractItem.KeepBeforeWalls(item);
    Utilities::ChangeLayersRecursively(item, Layers::Default());
    _playerInteractCollider.DisableThrowCollider(0);
}

void PlayerInteractSystem::ClearItemInHands()
{
    // A copy, because OnItemCleared raises the view's push, which runs OnPushItemInHands and
    // empties _itemInHands in the middle of the call.
    const Ref<SceneObject> item = _itemInHands;
    if (item)
        _playerInteractItem.OnItemCleared(*item, _settings.inventoryTransform.Get());
    // Does the work for a thing without a view; after a push the hands are empty already and
    // nothing happens.
    SetHeld(nullptr);
}

// What the player looks at.

IInteractionSource* PlayerInteractSystem::HeldSource() const
{
    return _itemInHands ? _itemInHands->Find<IInteractionSource>() : nullptr;
}

IInteractable* PlayerInteractSystem::FindUsable(const SceneObject* target)
{
    if (target == nullptr)
        return nullptr;
    // An item with a use of its own decides itself whether it can be taken.
    auto* found = dynamic_cast<IInteractable*>(target->Find<BackpackItem>());
    if (found == nullptr)
        found = target->Find<IInteractable>();
    // The cast to a reference throws if an interactable isn't a component, so each one has to be
    // both. A disabled one counts as none.
    return found != nullptr && dynamic_cast<Component&>(*found).IsEnabled() ? found : nullptr;
}

void PlayerInteractSystem::InteractWithItem()
{
    if (_playerStateHolder.HasState(PlayerState::IsDroppingItem)
        || _playerStateHolder.HasState(PlayerState::IsControlDisabled))
        return;
    SceneObject* target = _playerRaycaster.FoundTarget.Get();
    // A held thing that can act on targets has the sole say: if it can't act on this one, the
    // target's own use isn't tried either.
    if (IInteractionSource* source = HeldSource())
    {
        if (source->CanInteract(target))
            source->Interact(target);
        return;
    }
    if (IInteractable* usable = FindUsable(target))
        usable->Interact();
}

bool PlayerInteractSystem::IsValidTarget(SceneObject* target) const
{
    // The same precedence as in InteractWithItem, so a target is valid only for what a press would
    // address.
    if (IInteractionSource* source = HeldSource())
        return source->IsValidTarget(target);
    return FindUsable(target) != nullptr;
}

bool PlayerInteractSystem::NeedResetTarget(SceneObject* target) const
{
    IInteractionSource* source = HeldSource();
    return source != nullptr && source->CanInteract(target);
}

void PlayerInteractSystem::SeeTarget() { UpdateHud(); }

void PlayerInteractSystem::LostTarget()
{
    // The light goes out on the thing looked at before; UpdateHud then lights the present target,
    // if there is one.
    if (const Ref<SceneObject> previous = _playerRaycaster.PreviousTarget)
        if (auto* highlighted = previous->Find<IHighlightableObject>())
            highlighted->DisableHighLightObject();
    UpdateHud();
}

// Taking.

Task<> PlayerInteractSystem::TakeItemDelay(int milliseconds)
{
    _playerStateHolder.SetState(PlayerState::CanTakeItem, false);
    co_await Seconds(milliseconds / 1000.0);
    _playerStateHolder.SetState(PlayerState::CanTakeItem, true);
}

void PlayerInteractSystem::EnableCanTakeItems() { _playerStateHolder.SetState(PlayerState::CanTakeItem, true); }

void PlayerInteractSystem::PlaceInHands(BackpackItem& item)
{
    item.GetObject().SetActive(true);
    if (WorldItem* worldItem = item.GetWorldItem())
        worldItem->PlaceItemLogic();
}

void PlayerInteractSystem::TakeFromInventory(BackpackItem& item) { TakeFromInventoryTask(item); }

Task<> PlayerInteractSystem::TakeFromInventoryTask(Ref<BackpackItem> item)
{
    PlaceInHands(*item);
    PlayerAnimationHelper::OnTakeFromInventory(_playerAnimation);
    _audioSystem.PlaySound(hangUpSound);
    _playerStateHolder.SetState(PlayerState::IsTakingItemFromInventory, true);
    UpdateHud();
    // Each take gets a number, and only the latest lowers the flag. If a second begins 0.5 s after
    // the first, the first wakes at 1.2 s, sees the higher number and leaves; the second ends it
    // at 1.7 s.
    const int take = ++_takes;
    co_await Seconds(takeSeconds);
    if (take != _takes)
        co_return;
    _playerStateHolder.SetState(PlayerState::IsTakingItemFromInventory, false);
    // The thing may have left the hands during the wait, so the flag follows what is held now.
    _playerStateHolder.SetState(PlayerState::CarryItem, bool(_itemInHands));
    UpdateHud();
}

void PlayerInteractSystem::TakeFromInventoryWithoutAnim(BackpackItem& item)
{
    PlaceInHands(item);
    PlayerAnimationHelper::OnTakeFromInventoryWithoutAnim(_playerAnimation);
    _audioSystem.PlaySound(hangUpSound);
    UpdateHud();
}

void PlayerInteractSystem::TakeOtherItemFromInventory(BackpackItem& item) { TakeOtherItemFromInventoryTask(item); }

Task<> PlayerInteractSystem::TakeOtherItemFromInventoryTask(Ref<BackpackItem> item)
{
    // A swap asked for during another one is dropped, not queued.
    if (_playerStateHolder.HasState(PlayerState::IsSwipingItem))
        co_return;
    _playerStateHolder.SetState(PlayerState::IsSwipingItem, true);
    co_await HideInventoryItemCor();
    // The item may have been destroyed while the former one was being hidden.
    if (item)
        TakeFromInventory(*item);
    // The take isn't awaited. Counted from the start, it begins at 0.2 s, swiping ends at 0.7 s
    // and the take itself at 1.4 s.
    co_await Seconds(swipeSeconds);
    _playerStateHolder.SetState(PlayerState::IsSwipingItem, false);
}

void PlayerInteractSystem::TakeOtherItemFromInventoryWithoutAnim(BackpackItem& item)
{
    if (_playerStateHolder.HasState(PlayerState::IsSwipingItem))
        return;
    // Nothing waits here, so the flag only turns away a swap that is asked for from within this
    // call.
    _playerStateHolder.SetState(PlayerState::IsSwipingItem, true);
    TakeFromInventoryWithoutAnim(item);
    _playerStateHolder.SetState(PlayerState::IsSwipingItem, false);
}

Task<Ref<BackpackItem>> PlayerInteractSystem::FindObjectOf(Ref<Item> item)
{
    // The name is read before the wait, as the item may be gone when the warning needs it.
    const std::string type = boost::describe::enum_to_string(item->Type(), "?");
    Ref<BackpackItem> found;
    try
    {
        found = co_await _itemsReferencesMediator.FindReferenceAsync(item);
    }
    catch (const std::exception&)
    {
        // A failed load ends like a missing object: callers get an empty reference and needn't
        // catch anything.
        Log::Exception(std::current_exception());
    }
    if (!found)
        Log::Warning("Could not find reference in inventory for " + type + " whilst trying to do it !!!");
    co_return found;
}

Task<> PlayerInteractSystem::SwapToItem(Ref<Item> item, bool hideIfSame)
{
    const auto* held = _itemInHands ? _itemInHands->Find<BackpackItem>() : nullptr;
    // Compared by id, since the same item needn't be loaded to be recognised.
    if (held != nullptr && item->HasUid(held->Uid))
    {
        if (!hideIfSame)
            co_return;
        if (_itemInHands->Find<IGunItem>() != nullptr)
            _inputSystem.SetSpecialButtonState(SpecialButtonStates::Inactive);
        HideInventoryItem(nullptr);
        co_return;
    }
    // Remembered so that a change of hands during the load can be noticed.
    const Ref<SceneObject> before = _itemInHands;
    const Ref<BackpackItem> found = co_await FindObjectOf(item);
    if (!found)
        co_return;
    if (_itemInHands.Get() != before.Get()) // something else came into the hands while it was being loaded
    {
        // The loaded object is given back unless it is the very thing now held, as when another
        // swap to the same item was quicker.
        if (_itemInHands != &found->GetObject())
            _itemsReferencesMediator.ReleaseReference(found.Get());
        co_return;
    }
    if (InventoryItemInHands())
    {
        // Kept out of sight while the former item is put away; PlaceInHands switches it on again.
        found->GetObject().SetActive(false);
        TakeOtherItemFromInventory(*found);
        co_return;
    }
    // What isn't an inventory item can't be put away, so it is dropped to free the hands.
    if (_itemInHands)
        ThrowItemNoAnim();
    TakeFromInventory(*found);
}

// Putting away.

void PlayerInteractSystem::HideItemInHands()
{
    if (_throw->IsBegun()) // no longer the inventory's: it flies now
    {
        ThrowEvent();
        return;
    }
    Item* item = _itemsHolder.GetItemByAttribute(ItemAttribute::InHands);
    if (item == nullptr && _itemInHands && !InventoryItemInHands()) // one without the mark is being hidden already
        return ThrowItemNoAnim();
    if (item != nullptr)
    {
        item->RemoveAttribute(ItemAttribute::InHands);
        _playerStateHolder.SetState(PlayerState::CarryItem, false);
        PlayerAnimationHelper::OnHideInventoryItem(_playerAnimation);
    }
    // Also reached when HideInventoryItemTask has taken the mark already. The hands are then
    // emptied at once, and the waiting hide finds nothing left to clear.
    if (_itemInHands)
    {
        ClearItemInHands();
        UpdateHud();
    }
}

void PlayerInteractSystem::HideInventoryItem(std::function<void()> onHidden)
{
    HideInventoryItemTask(std::move(onHidden));
}

Task<> PlayerInteractSystem::HideInventoryItemTask(std::function<void()> onHidden)
{
    if (_throw->IsBegun())
        ThrowEvent();
    // The mark goes before the wait, so a search by the mark no longer finds this item during the
    // 0.2 s of hiding.
    _playerInteractItem.RemoveInHandsAttribute(_itemInHands.Get());
    co_await HideInventoryItemCor();
    _audioSystem.PlaySound(hangUpSound);
    // Called even if the hands were empty from the start.
    if (onHidden)
        onHidden();
}

Task<> PlayerInteractSystem::HideInventoryItemCor()
{
    const Ref<SceneObject> hidden = _itemInHands;
    _playerStateHolder.SetState(PlayerState::IsHidingItem, true);
    UpdateHud();
    PlayerAnimationHelper::OnHideInventoryItem(_playerAnimation);
    _playerStateHolder.SetState(PlayerState::CarryItem, false);
    co_await Seconds(hideSeconds);
    // Only the thing that was held at the start is cleared; one that came into the hands during
    // the wait stays.
    if (hidden && hidden == _itemInHands)
        ClearItemInHands();
    _playerStateHolder.SetState(PlayerState::IsHidingItem, false);
    UpdateHud();
}

// Throwing.

bool PlayerInteractSystem::ThrowItem(float powerMultiplier) { return _throw->Begin(powerMultiplier); }

void PlayerInteractSystem::ThrowEvent() { _throw->OpenHand(); }

void PlayerInteractSystem::ThrowItemAsync(std::function<void()> onThrown) { _throw->LetFall(std::move(onThrown)); }

void PlayerInteractSystem::ThrowItemNoAnim()
{
    const Ref<SceneObject> item = _itemInHands;
    if (!item)
        return;
    // Detached first, so the hand no longer carries it along when MakeFree moves it out of a wall.
    item->SetParent(nullptr);
    MakeFree(*item);
    PlayerAnimationHelper::OnThrowItemWithoutAnimation(_playerAnimation);
    _playerStateHolder.SetState(PlayerState::CarryItem, false);
    // The thing hears that it was thrown before SetHeld tells it that it left the hands. No force
    // is applied, so it just falls.
    _playerInteractItem.NotifyItemThrown(*item);
    SetHeld(nullptr);
    UpdateHud();
}

// Putting into a socket.

void PlayerInteractSystem::InsertItem(BackpackItem& item, Transform& parent, bool makeColliderTrigger)
{
    PlayerAnimationHelper::OnInsertItem(_playerAnimation);
    _playerStateHolder.SetState(PlayerState::CarryItem, false);
    // An item that isn't held goes straight into the socket. A held one is freed before that,
    // because MakeFree may move it and would shift it out of its place afterwards.
    if (_itemInHands == &item.GetObject())
    {
        MakeFree(item.GetObject());
        SetHeld(nullptr);
    }
    BackpackItemExtentions::InsertIntoParent(item, parent, makeColliderTrigger);
    UpdateHud();
}

void PlayerInteractSystem::InsertItemFromInventory(BackpackItem& item, Transform& destination)
{
    InsertItem(item, destination, false);
    // The inserted item has left the hands by now, so this is for something else that may still be
    // held.
    HideItemInHands();
    _itemsReferencesMediator.RemoveFromInventory(item, true);
    SceneObject& object = item.GetObject();
    object.SetLayer(Layers::Default());
    // Only direct children are reached; anything deeper keeps its layer.
    for (std::size_t i = 0; i < object.GetChildCount(); ++i)
        object.GetChild(i).SetLayer(Layers::Default());
}

void PlayerInteractSystem::CancelEffects() { _playerInteractCollider.CancelEffects(); }
