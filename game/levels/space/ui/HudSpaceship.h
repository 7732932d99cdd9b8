/*
 * Declares the flight controls as a view and its controller, joined by one event. The view turns
 * its two fire buttons into a single held-or-not value, and the controller hands that to the
 * ship's input. The controller in turn drives the view's visibility, opacity and button colour.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

class CanvasGroup;
class HudHandler;
// Named ahead because the view's base takes the controller as a template argument before that
// class is defined.
class HudSpaceship;
class PlayerSpaceShipInput;
class SettingsHolder;

struct IFireButtonClick : IEvent<IFireButtonClick, bool> // pressed or released
{
};

// The stick and the fire button. Beside all elements the whole screen fires, too: so does the mouse, whose cursor stays
// free.
class HudSpaceshipView : public ViewUi<HudSpaceship, IFireButtonClick>
{
public:
    Task<> Initialize() override;
    void SetActiveFireButton(bool isActive);
    void SetOpacity(float opacity);
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }

private:
    // Either one held is enough to fire; only fireButton changes its colour.
    Ref<Button> fireButton, fireArea;
    Color activeColorFireButton;
    Ref<CanvasGroup> controlsGroup;
    BOOST_DESCRIBE_CLASS(
        HudSpaceshipView, (ScenarioView), (), (), (fireButton, fireArea, activeColorFireButton, controlsGroup))
};

class HudSpaceship : public Extends<Controller<HudSpaceshipView>, IFireButtonClick>
{
public:
    HudSpaceship(PlayerSpaceShipInput& playerSpaceShipInput, HudSpaceshipView& view, IWindowHandler& windowHandler,
        HudHandler& hudHandler, SettingsHolder& settingsHolder);
    void Open(const std::any& openData) override;
    // Runs at each press and release, not every frame, so IsFireHold keeps its value in between.
    void OnEvent(EventTag<IFireButtonClick>, bool isPressed) override;

private:
    PlayerSpaceShipInput& _playerSpaceShipInput;
    HudHandler& _hudHandler;
    SettingsHolder& _settingsHolder;
};
