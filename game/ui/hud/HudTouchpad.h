#pragma once

#include "engine/ui/Pointers.h"
#include "game/ui/framework/Controller.h"

class HudHandler;
class HudLoaderBase;
class LookPad;
class HudTouchpad;
class PlayerInteractSystem;
class PlayerRaycaster;

// Lies below all buttons: dragging looks round (by the LookPad beside it), a tap uses what is touched, or tells it. The
// mouse looks round without a button, until a window has buttons to press or a key asks for the cursor.
class HudTouchpadView : public ViewUi<HudTouchpad>, public IPointerClick
{
public:
    void Initialize(PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem);
    using ScenarioView::Initialize;
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    void SetCursorWanted(bool isWanted); // by windows
    void OnFrame() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    void UpdateMouse();

    float _longestTap = 5; // on a screen 1080 high
    bool _isCursorWanted = false, _isCursorAsked = false;
    PlayerRaycaster* _playerRaycaster = nullptr;
    PlayerInteractSystem* _playerInteractSystem = nullptr;
    BOOST_DESCRIBE_CLASS(HudTouchpadView, (ScenarioView), (), (), (_longestTap))
};

class HudTouchpad : public Extends<Controller<HudTouchpadView>>
{
public:
    HudTouchpad(HudTouchpadView& view, IWindowHandler& windowHandler, HudHandler& hudHandler,
        PlayerRaycaster& playerRaycaster, PlayerInteractSystem& playerInteractSystem, HudLoaderBase* hudLoader);
    void Open(const std::any&) override;

private:
    void OnHudActiveSet(bool isActive) { ConcreteView.SetActive(isActive); }
    void OnWindowOpened(WindowType type);
    void OnWindowClosed(WindowType type);

    HudHandler& _hudHandler;
    PlayerRaycaster& _playerRaycaster;
    PlayerInteractSystem& _playerInteractSystem;
    std::vector<WindowType> _hudWindows, _windowsWithButtons;
};
