#pragma once

#include "engine/scene/SceneReader.h"
#include "game/player/hands/PlayerThrow.h"

class BackpackItem;
class Camera;
class Collider;
class InputSystem;
class Item;
class ItemsHolder;
class PlayerControllerNew;
class PlayerRaycaster;
class View;
struct IAudioSystem;
struct IInteractable;
struct IInteractionSource;
struct IPlayerStateReader;
struct PlayerControllerSettings;

// Where the hands hold things; authored with the player.
struct PlayerInteractSystemSettings
{
    Ref<SceneObject> bigItemHoldPosition, midItemHoldPosition, smallItemHoldPosition, pistolItemHoldPosition;
    Ref<SceneObject> inventoryTransform; // where things that no pool takes back are parked
    Ref<Collider> throwCollider; // stretched in front of the player while he throws
};
BOOST_DESCRIBE_STRUCT(PlayerInteractSystemSettings, (),
    (bigItemHoldPosition, midItemHoldPosition, smallItemHoldPosition, pistolItemHoldPosition, inventoryTransform,
        throwCollider))

// The player's hands: at most one object at a time, taken, hidden, swapped, thrown, put into a socket or used on what
// the player looks at. Most steps take time and go on in the background; the player's flags keep them apart.
class PlayerInteractSystem : public Object
{
public:
    PlayerInteractSystem(PlayerInteractSystemSettings& settings, IAudioSystem& audioSystem,
        ::PlayerRaycaster& playerRaycaster, ::PlayerStateHolder& playerStateHolder,
        PlayerInteractCollider& playerInteractCollider, PlayerInteractItem& playerInteractItem,
        PlayerControllerSettings& playerControllerSettings, ::InputSystem& inputSystem,
        ItemsReferencesMediator& itemsReferencesMediator, ItemsHolder& itemsHolder);

    void Start(Camera* mainCamera);
    void Enable(); // with the player component
    void Disable() { _throw->Disable(); }
    void SetPlayerController(PlayerControllerNew& playerController);

    SceneObject* ItemInHands() const { return _itemInHands.Get(); }
    ::PlayerRaycaster& PlayerRaycaster() const { return _playerRaycaster; }
    IPlayerStateReader& PlayerStateHolder() const;
    ::InputSystem& InputSystem() const { return _inputSystem; }
    ItemsReferencesMediator& ReferencesMediator() const { return _itemsReferencesMediator; }
    PlayerControllerNew* PlayerController() const { return _playerController.Get(); }
    bool InventoryItemInHands() const; // what is held belongs to the inventory

    static IInteractable* FindUsable(const SceneObject* target); // null: nothing there, or switched off
    void InteractWithItem(); // the interact button
    // What the raycaster asks.
    bool IsValidTarget(SceneObject* target) const;
    bool NeedResetTarget(SceneObject* target) const;
    void SeeTarget();
    void LostTarget();

    Task<> TakeItemDelay(int milliseconds); // nothing can be picked up meanwhile
    void EnableCanTakeItems();
    void SetItemInHands(Transform& item); // a thing that has its place there already

    // Belt selection: takes the item out, swaps it for the held one, or puts it away when it is the held one.
    Task<> SwapToItem(Ref<Item> item, bool hideIfSame);
    void TakeFromInventory(BackpackItem& item);
    void TakeFromInventoryWithoutAnim(BackpackItem& item);
    void TakeOtherItemFromInventory(BackpackItem& item);
    void TakeOtherItemFromInventoryWithoutAnim(BackpackItem& item);

    void HideItemInHands(); // at once; what isn't the inventory's is dropped
    void HideInventoryItem(std::function<void()> onHidden); // with its animation
    Task<> HideInventoryItemCor();
    void ClearItemInHands();

    bool ThrowItem(float powerMultiplier); // false: refused
    void ThrowEvent(); // the hand opens
    void ThrowItemAsync(std::function<void()> onThrown); // lets it fall
    void ThrowItemNoAnim();

    void InsertItem(BackpackItem& item, Transform& parent, bool makeColliderTrigger);
    void InsertItemFromInventory(BackpackItem& item, Transform& destination);

    void CancelEffects();

    // For the throw.
    void SetHeld(SceneObject* item);
    void MakeFree(SceneObject& item); // a body among others again
    void UpdateHud();

    Signal<> OnThrowItem; // a throw is over
    Signal<SceneObject&> ThrownConcreteItem; // it has just left the hand

private:
    void OnPushItemInHands();
    void TakeInHands(SceneObject& item);
    void PlaceInHands(BackpackItem& item);
    Task<> TakeFromInventoryTask(Ref<BackpackItem> item);
    Task<> TakeOtherItemFromInventoryTask(Ref<BackpackItem> item);
    Task<> HideInventoryItemTask(std::function<void()> onHidden);
    Task<Ref<BackpackItem>> FindObjectOf(Ref<Item> item);
    IInteractionSource* HeldSource() const;

    PlayerInteractSystemSettings& _settings;
    IAudioSystem& _audioSystem;
    ::PlayerRaycaster& _playerRaycaster;
    ::PlayerStateHolder& _playerStateHolder;
    PlayerInteractCollider& _playerInteractCollider;
    PlayerInteractItem& _playerInteractItem;
    PlayerAnimation& _playerAnimation;
    ::InputSystem& _inputSystem;
    ItemsReferencesMediator& _itemsReferencesMediator;
    ItemsHolder& _itemsHolder;

    Ref<PlayerControllerNew> _playerController;
    Ref<SceneObject> _itemInHands;
    Ref<View> _itemViewInHands;
    int _takes = 0; // out of the inventory: only the last one ends the taking
    const std::unique_ptr<PlayerThrow> _throw;
};
