/*
 * Declares two windows, each a view that holds the controls and a controller that decides. A view
 * turns its close button's click into ICloseClick, which its controller receives in OnEvent; in
 * the other direction the controller writes to the view through ConcreteView. Score data reaches
 * the HUD through an observer's Update, while the game-over window fetches it itself.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/hud/SpaceArcadeHudScoreView.h"

class CanvasGroup;
class HudHandler;
class PlayerDataHolder;
class PlayerHealthBarView;
class PlayerSpaceShipFacade;
class PlayerSpaceshipHolder;
class SceneController;
class SettingsHolder;
// Each view names its controller as a template argument before the controller is defined, and the
// controller needs the whole view; these declarations break the circle.
class SpaceArcadeGameOver;
class SpaceArcadeHudTopBar;
class TimeManager;

// The windows of the endless flight.
namespace SpaceArcadeEvents
{
    // Has no payload: the click itself is all a controller needs. Both views use it.
    struct ICloseClick : IEvent<ICloseClick>
    {
    };
}

class SpaceArcadeHudTopBarView : public ViewUi<SpaceArcadeHudTopBar, SpaceArcadeEvents::ICloseClick>
{
public:
    Task<> Initialize() override;
    // Dereferences the Ref, as CloseButton does, so both must be set before the controller opens.
    PlayerHealthBarView& HealthBarView() const { return *healthBarView; }
    Button& CloseButton() const { return *closeBtn; }
    void SetScores(const SpaceArcadeData& data);
    void SetUiControlAlphaWithMin(float alpha);
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }

private:
    Ref<PlayerHealthBarView> healthBarView;
    Ref<Button> closeBtn;
    Ref<SpaceArcadeHudScoreView> score, highScore;
    Ref<CanvasGroup> uiAndMinAlpha;
    // Boost.Describe knows only what is named here; a Ref added to the class must be added to this
    // list too, to be visible to code that goes through the described members.
    BOOST_DESCRIBE_CLASS(
        SpaceArcadeHudTopBarView, (ScenarioView), (), (), (healthBarView, closeBtn, score, highScore, uiAndMinAlpha))
};

// Health, score, and the way back to the level, once the ship flies.
class SpaceArcadeHudTopBar : public Extends<Controller<SpaceArcadeHudTopBarView>, SpaceArcadeEvents::ICloseClick,
                                 IDataObserver<SpaceArcadeData>>
{
public:
    SpaceArcadeHudTopBar(SpaceArcadeHudTopBarView& view, IWindowHandler& windowHandler, SettingsHolder& settingsHolder,
        HudHandler& hudHandler, GameScripts::Configs::IConfigHolder& configHolder,
        PlayerSpaceshipHolder& playerSpaceshipHolder, SceneController& sceneController,
        SpaceArcadeDataHolder& dataHolder, PlayerDataHolder& playerDataHolder, PlayerSpaceShipFacade& facade);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SpaceArcadeEvents::ICloseClick>) override;
    // Called by the data holder for as long as the Attach made in Open lasts.
    void Update(const SpaceArcadeData& data) override { ConcreteView.SetScores(data); }

private:
    // References to services the window doesn't own; they must outlive it.
    SettingsHolder& _settingsHolder;
    HudHandler& _hudHandler;
    GameScripts::Configs::IConfigHolder& _configHolder;
    PlayerSpaceshipHolder& _playerSpaceshipHolder;
    SceneController& _sceneController;
    SpaceArcadeDataHolder& _dataHolder;
    PlayerDataHolder& _playerDataHolder;
    PlayerSpaceShipFacade& _facade;
};

class SpaceArcadeGameOverView : public ViewUi<SpaceArcadeGameOver, SpaceArcadeEvents::ICloseClick>
{
public:
    Task<> Initialize() override;
    void SetScores(const SpaceArcadeData& data);

private:
    Ref<Button> closeButton;
    Ref<Text> score, highScore;
    BOOST_DESCRIBE_CLASS(SpaceArcadeGameOverView, (ScenarioView), (), (), (closeButton, score, highScore))
};

// The end of a flight. It leads back to the level, by itself after a while.
class SpaceArcadeGameOver : public Extends<Controller<SpaceArcadeGameOverView>, SpaceArcadeEvents::ICloseClick>
{
public:
    SpaceArcadeGameOver(SpaceArcadeGameOverView& view, IWindowHandler& windowHandler, SceneController& sceneController,
        TimeManager& timeManager, PlayerDataHolder& playerDataHolder, SpaceArcadeDataHolder& dataHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SpaceArcadeEvents::ICloseClick>) override { ExitScene(); }

private:
    // Started by Open; waits, then takes the same way out as the click.
    Task<> ExitSceneWithDelay();
    void ExitScene();

    SceneController& _sceneController;
    TimeManager& _timeManager;
    PlayerDataHolder& _playerDataHolder;
    SpaceArcadeDataHolder& _dataHolder;
};
