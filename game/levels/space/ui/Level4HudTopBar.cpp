/*
 * Fills the bar at the top of the flight and answers its two buttons. On opening the controller
 * shows the present visibility, opacity and balance, then listens for changes to them and ties the
 * ship's health signal straight to the health bar. Clicks come from the view as one event with the
 * button's kind: the balance leads to the shop, the other to the settings.
 */
#include "game/levels/space/ui/Level4HudTopBar.h"

#include "engine/ui/Canvas.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/levels/space/ship/PlayerHealthBar.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

using Level4HudTopBarEvents::BtnType;

REGISTER_COMPONENT(Level4HudTopBarView)

Task<> Level4HudTopBarView::Initialize()
{
    OnClick(_settingsBtn, [this] { Event1(BtnType::Settings); });
    OnClick(_balanceBtn, [this] { Event1(BtnType::Balance); });
    co_return;
}

void Level4HudTopBarView::SetInteractableBalanceButton(bool isInteractable)
{
    // The text and the images are separate graphics beside the button, so they are given its
    // disabled alpha here to turn pale along with it.
    const float alpha = isInteractable ? 1 : _balanceBtn->GetDisabledAlpha();
    for (Graphic* each :
        std::initializer_list<Graphic*>{_balanceText.Get(), _additionalImage.Get(), _balanceImage.Get()})
        EntityExtensions::SetAlpha(*each, alpha);
    _balanceBtn->SetInteractable(isInteractable);
}

void Level4HudTopBarView::SetUiControllAlpha(float alpha)
{
    _uiAlpha->SetAlpha(alpha);
    // Only this group has a lower bound. At an opacity of 0 the other group disappears, while this
    // one stays at MINOpacity.
    _uiAndMinAlpha->SetAlpha(std::clamp(alpha, SettingsHolder::MINOpacity, 1.f));
}

Level4HudTopBar::Level4HudTopBar(Level4HudTopBarView& view, ::IWindowHandler& windowHandler,
    IApplesHolder& applesHolder, SettingsHolder& settingsHolder, HudHandler& hudHandler,
    DifficultyDataHolder& difficulty, AnalyticProvider& analyticProvider,
    GameScripts::Configs::IConfigHolder& configHolder, PlayerSpaceshipHolder& playerSpaceshipHolder)
    : Extends(view, windowHandler)
    , _applesHolder(applesHolder)
    , _settingsHolder(settingsHolder)
    , _hudHandler(hudHandler)
    , _difficulty(difficulty)
    , _analyticProvider(analyticProvider)
    , _configHolder(configHolder)
    , _playerSpaceshipHolder(playerSpaceshipHolder)
{
}

void Level4HudTopBar::Open(const std::any&)
{
    ConcreteView.SetActive(_hudHandler.IsHudActive());
    ConcreteView.SetUiControllAlpha(_settingsHolder.ControlsUIOpacity());
    // Called by hand once, since OnApplesChange only tells of later changes.
    OnBalanceChange();
    // Asked only on opening: in the Ghost difficulty the way to the shop stays shut for as long as
    // the bar is open.
    ConcreteView.SetInteractableBalanceButton(_difficulty.GetCurrentDifficultyMode() != DifficultyMode::Ghost);
    Opening.Listen(_applesHolder.OnApplesChange, this, &Level4HudTopBar::OnBalanceChange);
    Opening.Listen(_settingsHolder.OnControlsOpacityChanged, &ConcreteView, &Level4HudTopBarView::SetUiControllAlpha);
    Opening.Listen(_hudHandler.OnHudActiveSet, &ConcreteView, &Level4HudTopBarView::SetActive);
    Opening.Listen(
        _playerSpaceshipHolder.ChangeHealthEvent, &ConcreteView.HealthBarView(), &PlayerHealthBarView::UpdateHealth);
    // The bar is set up with the configured health, the same value the holder takes at its start;
    // from then on ChangeHealthEvent moves it.
    ConcreteView.HealthBarView().Init(_configHolder.PlayerSpaceShipConfig().health);
}

void Level4HudTopBar::OnBalanceChange()
{
    ConcreteView.SetBalanceText(std::to_string(_applesHolder.GetGoldenApplesCount()));
}

void Level4HudTopBar::OnEvent(EventTag<Level4HudTopBarEvents::IBtnClick>, BtnType button)
{
    // Leaves here, so the analytics event below is published for the settings button alone.
    if (button == BtnType::Balance)
        return WindowHandler.OpenWindow(WindowType::Shop);
    _analyticProvider.GetEvent<IHudIconDesignAe>().Publish(IconId::Settings, SubEventId::GameWindow);
    // A quick second click, while the popup is still opening, is published but doesn't open
    // another one.
    if (!WindowHandler.IsOpenOrOpening(WindowType::SettingsPopup))
        WindowHandler.OpenWindow(WindowType::SettingsPopup);
}
