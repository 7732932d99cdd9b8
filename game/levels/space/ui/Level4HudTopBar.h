/*
 * Declares the top bar of the flight as a view and its controller. The view holds the widgets and
 * reports clicks with a BtnType; the controller reads the game's data holders and pushes what they
 * say into the view. The ship's health takes a shorter way, as the controller connects its signal
 * directly to the health bar.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class CanvasGroup;
class DifficultyDataHolder;
class HudHandler;
// The view's base needs the controller's name before the class is defined.
class Level4HudTopBar;
class PlayerHealthBarView;
class PlayerSpaceshipHolder;
class SettingsHolder;
struct IApplesHolder;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

namespace Level4HudTopBarEvents
{
    enum class BtnType
    {
        Settings = 0,
        Balance = 1
    };
    // One event for both buttons; its value tells them apart, so a further button needs a value
    // here and a case in OnEvent.
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class Level4HudTopBarView : public ViewUi<Level4HudTopBar, Level4HudTopBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    // Handed out so that the controller can connect the health signal to it. It dereferences the
    // Ref, so the bar has to be assigned in the scene.
    PlayerHealthBarView& HealthBarView() const { return *_healthBarView; }
    void SetInteractableBalanceButton(bool isInteractable); // also its signs turn pale
    void SetBalanceText(const std::string& text) { _balanceText->SetText(text); }
    // Sets both groups below from one value, and they differ only when it is under the least
    // opacity.
    void SetUiControllAlpha(float alpha);
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }

private:
    Ref<PlayerHealthBarView> _healthBarView;
    Ref<Button> _settingsBtn, _balanceBtn;
    Ref<Text> _balanceText;
    Ref<Image> _additionalImage, _balanceImage;
    Ref<CanvasGroup> _uiAndMinAlpha, _uiAlpha; // the first one never vanishes
    BOOST_DESCRIBE_CLASS(Level4HudTopBarView, (ScenarioView), (), (),
        (_healthBarView, _settingsBtn, _balanceBtn, _balanceText, _additionalImage, _balanceImage, _uiAndMinAlpha,
            _uiAlpha))
};

// Above the story's flight: the ship's health, the golden apples and the way to the shop, the settings.
class Level4HudTopBar : public Extends<Controller<Level4HudTopBarView>, Level4HudTopBarEvents::IBtnClick>
{
public:
    Level4HudTopBar(Level4HudTopBarView& view, IWindowHandler& windowHandler, IApplesHolder& applesHolder,
        SettingsHolder& settingsHolder, HudHandler& hudHandler, DifficultyDataHolder& difficulty,
        AnalyticProvider& analyticProvider, GameScripts::Configs::IConfigHolder& configHolder,
        PlayerSpaceshipHolder& playerSpaceshipHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<Level4HudTopBarEvents::IBtnClick>, Level4HudTopBarEvents::BtnType button) override;

private:
    // Serves both the first filling in Open and each later change of the apples.
    void OnBalanceChange();

    // These are references and not owned, so what they refer to has to outlive the controller.
    IApplesHolder& _applesHolder;
    SettingsHolder& _settingsHolder;
    HudHandler& _hudHandler;
    DifficultyDataHolder& _difficulty;
    AnalyticProvider& _analyticProvider;
    GameScripts::Configs::IConfigHolder& _configHolder;
    PlayerSpaceshipHolder& _playerSpaceshipHolder;
};
