/*
 * Declares the bar of action buttons: a view that holds the buttons, screen hints and canvas
 * group, and a controller that wires them up. The controller reaches the buttons through the
 * view's accessors, and its handlers carry visibility, opacity and the sit animation from
 * HudHandler and SettingsHolder to the view.
 */
#pragma once

#include "game/player/effects/ScreenHintsHandler.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/hud/HudActionButtons.h"

class HudControllerBar;
class HudHandler;
class SettingsHolder;

class HudControllerBarView : public ViewUi<HudControllerBar>
{
public:
    SitJumpButtonController& SitJumpBtn() const { return *_sitJumpButton; }
    ThrowButtonController& ThrowBtn() const { return *_takeThrowBtn; }
    SpecialActionButtonController& SpecialActionBtn() const { return *_specialActionBtn; }
    // Returned by reference, without a copy; the constructor of the controller hands the list to
    // ScreenHintsHandler.
    const std::vector<Ref<ScreenHint>>& ScreenHints() const { return _screenHints; }
    void SetControlsActive(bool isActive) { GetObject().SetActive(isActive); }
    void SetUiControllAlpha(float alpha) { _controllCanvasGroup->SetAlpha(alpha); }

private:
    Ref<SitJumpButtonController> _sitJumpButton;
    Ref<ThrowButtonController> _takeThrowBtn;
    Ref<SpecialActionButtonController> _specialActionBtn;
    Ref<CanvasGroup> _controllCanvasGroup;
    std::vector<Ref<ScreenHint>> _screenHints;
    // A field must be named in this list to be visible to code that goes through the description
    // of the class.
    BOOST_DESCRIBE_CLASS(HudControllerBarView, (ScenarioView), (), (),
        (_sitJumpButton, _takeThrowBtn, _specialActionBtn, _controllCanvasGroup, _screenHints))
};

// The buttons of the player's actions: their presses go to the touch facade, their faces come from there.
class HudControllerBar : public Extends<Controller<HudControllerBarView>>
{
public:
    // The hints handler is needed only during construction, so unlike the other arguments it isn't
    // kept as a field.
    HudControllerBar(HudControllerBarView& view, IWindowHandler& windowHandler, InputSystem& inputSystem,
        HudHandler& hudHandler, ScreenHintsHandler& screenHintsHandler, SettingsHolder& settingsHolder);
    void Open(const std::any&) override;

private:
    void Subscribe();
    void OnHudActiveSet(bool isActive) { ConcreteView.SetControlsActive(isActive); }
    void OnControllsOpacityChanged(float opacity) { ConcreteView.SetUiControllAlpha(opacity); }
    void OnSitButtonAnimate(bool isOn) { ConcreteView.SitJumpBtn().ShowSitAnimation(isOn); }
    // True gives the button a canvas above the current top window, false takes that canvas away
    // again.
    void OnMakeSpecialButtonOnTopOfAllWindows(bool isOnTop);

    InputSystem& _inputSystem;
    HudHandler& _hudHandler;
    SettingsHolder& _settingsHolder;
};
