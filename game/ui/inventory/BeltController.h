#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/inventory/InventoryUiController.h"

class BeltController;
class HudHandler;
class PlayerControllerNew;
class PlayerInteractSystem;
class SettingsHolder;

struct IBeltBtnClick : IEvent<IBeltBtnClick, InventoryButtonType>
{
};

class BeltView : public InventoryView<BeltController, IBeltBtnClick>
{
    using Base = InventoryView<BeltController, IBeltBtnClick>;

public:
    Task<> Initialize() override;
    void SetUiControlActive(bool isActive) { _controllCanvasGroup->GetObject().SetActive(isActive); }
    void SetUiControlAlpha(float alpha) { _controllCanvasGroup->SetAlpha(alpha); }
    void Fold(); // half as large, or as large as before
    void Nod(); // folds for a moment: the backpack's button moves the belt, but leaves it as it was

private:
    Tween Scale(bool isFolded);

    Ref<Button> interactBeltBtn, openBackpackBtn;
    Ref<CanvasGroup> _controllCanvasGroup;
    bool _isFolded = false;
    BOOST_DESCRIBE_CLASS(BeltView, (Base), (), (), (interactBeltBtn, openBackpackBtn, _controllCanvasGroup))
};

// The slots at hand during play: a tap takes the item out, swaps it in, or puts it away.
class BeltController : public Extends<InventoryUiController<BeltView>, IBeltBtnClick>
{
public:
    BeltController(BeltView& view, ::IWindowHandler& windowHandler, InventoryUiServices& services,
        SettingsHolder& settingsHolder, HudHandler& hudHandler, PlayerControllerNew& playerController,
        PlayerInteractSystem& playerInteractSystem);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<IBeltBtnClick>, InventoryButtonType button) override;

private:
    Task<> BuildSlots() override;
    void ItemClicked(Item& item) override;
    void OnHudActiveSet(bool isActive) { ConcreteView.SetUiControlActive(isActive); }
    void HandleOpacityChanged(float opacity) { ConcreteView.SetUiControlAlpha(opacity); }

    SettingsHolder& _settingsHolder;
    HudHandler& _hudHandler;
    PlayerControllerNew& _playerController;
    PlayerInteractSystem& _playerInteractSystem;
};
