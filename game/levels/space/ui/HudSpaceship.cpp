/*
 * Passes the fire controls on to the ship's input and keeps the HUD in line with the settings. A
 * press or release in the view becomes an event with the joint state of both buttons, which the
 * controller writes to IsFireHold and shows by the button's colour. Visibility and opacity are set
 * on opening and then follow their signals.
 */
#include "game/levels/space/ui/HudSpaceship.h"

#include "engine/ui/Canvas.h"
#include "game/data/records/SettingsHolder.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(HudSpaceshipView)

Task<> HudSpaceshipView::Initialize()
{
    // Each change sends the state of both together, not of the one that changed: letting go of
    // fireArea while fireButton is still held sends true, and the firing goes on.
    for (const Ref<Button>& each : {fireButton, fireArea})
        for (Signal<>* change : {&each->pressed, &each->released})
            change->Add(this, [this] { Event1(fireButton->IsPressed() || fireArea->IsPressed()); });
    co_return;
}

void HudSpaceshipView::SetActiveFireButton(bool isActive)
{
    fireButton->GetObject().Find<Image>()->SetColor(isActive ? activeColorFireButton : Color());
}

void HudSpaceshipView::SetOpacity(float opacity) { controlsGroup->SetAlpha(opacity); }

HudSpaceship::HudSpaceship(PlayerSpaceShipInput& playerSpaceShipInput, HudSpaceshipView& view,
    ::IWindowHandler& windowHandler, HudHandler& hudHandler, SettingsHolder& settingsHolder)
    : Extends(view, windowHandler)
    , _playerSpaceShipInput(playerSpaceShipInput)
    , _hudHandler(hudHandler)
    , _settingsHolder(settingsHolder)
{
}

void HudSpaceship::Open(const std::any&)
{
    // The signals only tell of changes, so the present values are applied first.
    ConcreteView.SetActive(_hudHandler.IsHudActive());
    ConcreteView.SetOpacity(_settingsHolder.ControlsUIOpacity());
    Opening.Listen(_hudHandler.OnHudActiveSet, &ConcreteView, &HudSpaceshipView::SetActive);
    Opening.Listen(_settingsHolder.OnControlsOpacityChanged, &ConcreteView, &HudSpaceshipView::SetOpacity);
}

void HudSpaceship::OnEvent(EventTag<IFireButtonClick>, bool isPressed)
{
    _playerSpaceShipInput.IsFireHold = isPressed;
    ConcreteView.SetActiveFireButton(isPressed);
}
