/*
 * Declares the belt's view, which holds the scene references, and the controller that fills and
 * updates it. The controller keeps plain references to the services it is given, so they have to
 * outlive it. Signals of the settings, the HUD, the inventory and the cells end in its private
 * handlers.
 */
#pragma once

#include "game/ui/framework/Controller.h"
#include "game/ui/hud/InventoryViewCell.h"

class BeltController;
class HudHandler;
class InventoryDataHolder;
class InventoryMapper;
class ItemsHolder;
class ItemsReferencesMediator;
class PlayerControllerNew;
class PlayerInteractSystem;
class PlayerStateHolder;
class SettingsHolder;
class ViewPool;
struct IAudioSystem;
struct IInventoryProvider;

class BeltView : public ViewUi<BeltController>
{
public:
    Transform& SlotPlace() const { return *_slotPlace; }
    // Switches the group's whole object on or off, whereas the alpha below leaves it active.
    void SetUiControlActive(bool isActive) { _controllCanvasGroup->GetObject().SetActive(isActive); }
    void SetUiControlAlpha(float alpha) { _controllCanvasGroup->SetAlpha(alpha); }

private:
    Ref<SceneObject> _slotPlace; // arranges the cells
    Ref<CanvasGroup> _controllCanvasGroup;
    BOOST_DESCRIBE_CLASS(BeltView, (ScenarioView), (), (), (_slotPlace, _controllCanvasGroup))
};

// The slots at hand during play: a tap takes the item out, swaps it in, or puts it away.
class BeltController : public Extends<Controller<BeltView>>
{
public:
    BeltController(BeltView& view, IWindowHandler& windowHandler, ViewPool& viewPool, IAudioSystem& audioSystem,
        InventoryMapper& inventoryMapper, InventoryDataHolder& inventoryDataHolder, ItemsHolder& itemsHolder,
        ItemsReferencesMediator& referencesMediator, SettingsHolder& settingsHolder, HudHandler& hudHandler,
        IInventoryProvider& inventoryProvider, PlayerControllerNew& playerController,
        PlayerStateHolder& playerStateHolder, PlayerInteractSystem& playerInteractSystem);
    void Open(const std::any&) override;

private:
    // Open starts it without awaiting it, so the belt can be open before its cells are there.
    Task<> Build();
    // Redraws one cell from the items holder, and clears it if the slot is empty.
    void ShowSlot(const Coord& coord);
    void OnMoveEvent(Item& item, Coord from, Coord to);
    void ResetCell(Item& item);
    void MoveItem(Item& item, Coord to);
    void DropItem(Item& item);
    void ItemClicked(Item& item);
    void OnHudActiveSet(bool isActive) { ConcreteView.SetUiControlActive(isActive); }
    void HandleOpacityChanged(float opacity) { ConcreteView.SetUiControlAlpha(opacity); }

    ViewPool& _viewPool;
    IAudioSystem& _audioSystem;
    InventoryMapper& _inventoryMapper;
    InventoryDataHolder& _inventoryDataHolder;
    ItemsHolder& _itemsHolder;
    ItemsReferencesMediator& _referencesMediator;
    SettingsHolder& _settingsHolder;
    HudHandler& _hudHandler;
    IInventoryProvider& _inventoryProvider;
    PlayerControllerNew& _playerController;
    PlayerStateHolder& _playerStateHolder;
    PlayerInteractSystem& _playerInteractSystem;
    // Grows while Build runs. Both ShowSlot and ResetCell check a Ref before they follow it.
    std::vector<Ref<InventoryViewCell>> _cells;
    // Says that Build was started, not that _cells is complete.
    bool _isBuilt = false;
};
