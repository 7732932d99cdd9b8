#pragma once

#include "engine/ui/Pointers.h"
#include "game/ui/framework/Controller.h"

class HudHandler;
class HudTouchpad;
class PlayerInteractSystem;
class PlayerRaycaster;

// Lies below all buttons: dragging looks round (by the LookPad beside it), a tap uses what is touched.
class HudTouchpadView : public ViewUi<HudTouchpad>, public IPointerClick
{
public:
    void Initialize(PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem);
    using ScenarioView::Initialize;
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    void OnPointerClick(const PointerEvent& event) override;

private:
    float _longestTap = 5; // pixels
    PlayerRaycaster* _playerRaycaster = nullptr;
    PlayerInteractSystem* _playerInteractSystem = nullptr;
    BOOST_DESCRIBE_CLASS(HudTouchpadView, (ScenarioView), (), (), (_longestTap))
};

class HudTouchpad : public Extends<Controller<HudTouchpadView>>
{
public:
    HudTouchpad(HudTouchpadView& view, IWindowHandler& windowHandler, HudHandler& hudHandler,
        PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem);
    void Open(const std::any&) override;
    void OnClose() override;

private:
    void OnHudActiveSet(bool isActive) { ConcreteView.SetActive(isActive); }

    HudHandler& _hudHandler;
    PlayerRaycaster& _playerRaycaster;
    PlayerInteractSystem& _playerInteractSystem;
};
