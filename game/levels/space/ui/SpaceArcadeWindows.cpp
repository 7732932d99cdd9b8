/*
 * Shows score, health and a close button during the endless flight, and the result when it is
 * over. The HUD sets its starting values in Open, then follows changes through subscriptions and
 * as an observer of the score data. The game-over window reads the scores once and pauses the
 * game. Both leave through SpaceArcade::Leave: the HUD on a click, the game-over window on a click
 * or after a delay.
 */
#include "game/levels/space/ui/SpaceArcadeWindows.h"

#include "engine/ui/Canvas.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/levels/space/flow/SpaceShooterArcade.h"
#include "game/levels/space/ship/PlayerHealthBar.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(SpaceArcadeHudTopBarView)
REGISTER_COMPONENT(SpaceArcadeGameOverView)

Task<> SpaceArcadeHudTopBarView::Initialize()
{
    OnClick(closeBtn, [this] { Event1(); });
    co_return;
}

void SpaceArcadeHudTopBarView::SetScores(const SpaceArcadeData& data)
{
    score->AnimateValue(data.score);
    highScore->AnimateValue(data.highScore);
}

void SpaceArcadeHudTopBarView::SetUiControlAlphaWithMin(float alpha)
{
    // A setting below MINOpacity is raised to it, and one above 1, say 1.2, gives 1.
    uiAndMinAlpha->SetAlpha(std::clamp(alpha, SettingsHolder::MINOpacity, 1.f));
}

SpaceArcadeHudTopBar::SpaceArcadeHudTopBar(SpaceArcadeHudTopBarView& view, ::IWindowHandler& windowHandler,
    SettingsHolder& settingsHolder, HudHandler& hudHandler, GameScripts::Configs::IConfigHolder& configHolder,
    PlayerSpaceshipHolder& playerSpaceshipHolder, SceneController& sceneController, SpaceArcadeDataHolder& dataHolder,
    PlayerDataHolder& playerDataHolder, PlayerSpaceShipFacade& facade)
    : Extends(view, windowHandler)
    , _settingsHolder(settingsHolder)
    , _hudHandler(hudHandler)
    , _configHolder(configHolder)
    , _playerSpaceshipHolder(playerSpaceshipHolder)
    , _sceneController(sceneController)
    , _dataHolder(dataHolder)
    , _playerDataHolder(playerDataHolder)
    , _facade(facade)
{
}

void SpaceArcadeHudTopBar::Open(const std::any&)
{
    // The handlers subscribed below run on later changes, so visibility and opacity are first set
    // here from the present values.
    ConcreteView.SetActive(_hudHandler.IsHudActive());
    ConcreteView.SetUiControlAlphaWithMin(_settingsHolder.ControlsUIOpacity());
    // No leaving before the ship has started: the button stays dead until OnStartGame.
    ConcreteView.CloseButton().SetInteractable(false);
    Opening.Listen(_facade.OnStartGame, [this] { ConcreteView.CloseButton().SetInteractable(true); });
    Opening.Listen(
        _settingsHolder.OnControlsOpacityChanged, &ConcreteView, &SpaceArcadeHudTopBarView::SetUiControlAlphaWithMin);
    Opening.Listen(_hudHandler.OnHudActiveSet, &ConcreteView, &SpaceArcadeHudTopBarView::SetActive);
    Opening.Listen(
        _playerSpaceshipHolder.ChangeHealthEvent, &ConcreteView.HealthBarView(), &PlayerHealthBarView::UpdateHealth);
    ConcreteView.HealthBarView().Init(_configHolder.PlayerSpaceShipConfig().health);
    _dataHolder.Attach(*this);
    // Pairs with Attach, so that the data holder doesn't go on calling Update on a window that has
    // ended.
    Opening.AtEnd([this] { _dataHolder.Detach(*this); });
}

void SpaceArcadeHudTopBar::OnEvent(EventTag<SpaceArcadeEvents::ICloseClick>)
{
    SpaceArcade::Leave(_playerDataHolder.Data(), _sceneController);
}

Task<> SpaceArcadeGameOverView::Initialize()
{
    OnClick(closeButton, [this] { Event1(); });
    co_return;
}

void SpaceArcadeGameOverView::SetScores(const SpaceArcadeData& data)
{
    score->SetText(std::to_string(data.score));
    highScore->SetText(std::to_string(data.highScore));
}

SpaceArcadeGameOver::SpaceArcadeGameOver(SpaceArcadeGameOverView& view, ::IWindowHandler& windowHandler,
    SceneController& sceneController, TimeManager& timeManager, PlayerDataHolder& playerDataHolder,
    SpaceArcadeDataHolder& dataHolder)
    : Extends(view, windowHandler)
    , _sceneController(sceneController)
    , _timeManager(timeManager)
    , _playerDataHolder(playerDataHolder)
    , _dataHolder(dataHolder)
{
}

void SpaceArcadeGameOver::Open(const std::any&)
{
    // Read once: this window isn't an observer, so a later change of the data wouldn't show.
    ConcreteView.SetScores(_dataHolder.Data());
    Opening.Pause(_timeManager);
    Opening.Run(ExitSceneWithDelay());
}

Task<> SpaceArcadeGameOver::ExitSceneWithDelay()
{
    // Real time, because the game is paused from Open on and a wait in game time might not end.
    co_await RealSeconds(Const::TimeForSpaceArcadeExit);
    ExitScene();
}

// The window ends with its scene, and the pause with the window.
void SpaceArcadeGameOver::ExitScene()
{
    // CanLoad is asked because both the click and the end of the delay lead here: after a click
    // the delay may still run out. When it refuses, nothing happens and nothing is tried again.
    if (_sceneController.CanLoad())
        SpaceArcade::Leave(_playerDataHolder.Data(), _sceneController);
}
