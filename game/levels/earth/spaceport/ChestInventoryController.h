#pragma once

#include "engine/animation/Animator.h"
#include "game/level/furniture/IChest.h"
#include "game/player/IInteractable.h"

enum class WindowType : int;

class InputSystem;
class InventoryMapper;
class ItemsHolder;
struct IAudioSystem;
struct IInventoryProvider;
struct IMap;
struct IWindowHandler;

// The hub's chest as one sees it. Its lid's clips tell when they have ended.
class ChestInventoryView : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override { OnUpdatedHud.Raise(); }
    void OnAniamtionOpenFinished();
    void OnAnimationClosedFinished();
    void PlayOpenSound();
    void PlayCloseSound();
    Signal<> OnUpdatedHud, OnChestOpened, OnChestClosed;

    void OnWake() override { _capAnimator = GetObject().Find<Animator>(); }

private:
    Ref<Animator> _capAnimator;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(ChestInventoryView, (),
        (OnAniamtionOpenFinished, OnAnimationClosedFinished, PlayOpenSound, PlayCloseSound), (), ())
};

struct ChestInventoryControllerData
{
    Ref<::ChestInventoryView> ChestInventoryView;
    Ref<Animator> ChestViewAnimator;
};
BOOST_DESCRIBE_STRUCT(ChestInventoryControllerData, (), (ChestInventoryView, ChestViewAnimator))

// The hub's chest, locked until the alien tablet is taken. Who comes without an electronic card finds all that he
// carries in it, behind a new card.
class ChestInventoryController : public Implements<IChest, IInitializable>
{
public:
    ChestInventoryController(ChestInventoryControllerData& data, InputSystem& inputSystem,
        IWindowHandler& windowHandler, ItemsHolder& itemsHolder, IInventoryProvider& inventoryProvider, IMap& map,
        InventoryMapper& inventoryMapper, IAudioSystem& audioSystem);
    void Initialize() override { GatherBelongings(); }
    void SetLocked(bool isLocked) { _isLocked = isLocked; }
    void AnimateOpen() override {}
    void AnimateClose() override { _chestViewAnimator->SetBool("IsOpen", false); }

private:
    Task<> GatherBelongings();
    void HandleInteract();
    void UpdateHud();
    void ShowChestInventoryUi();
    void CloseChest(WindowType type);

    Ref<ChestInventoryView> _chestInventoryView;
    Ref<Animator> _chestViewAnimator;
    InputSystem& _inputSystem;
    IWindowHandler& _windowHandler;
    ItemsHolder& _itemsHolder;
    IInventoryProvider& _inventoryProvider;
    IMap& _map;
    InventoryMapper& _inventoryMapper;
    IAudioSystem& _audioSystem;
    bool _isOpened = false, _isLocked = true;
};
