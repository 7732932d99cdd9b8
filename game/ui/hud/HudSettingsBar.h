/*
 * Declares the settings button of the HUD. A click in the view becomes an IBtnClick event, which
 * the controller answers by opening the popup; the controller also manages the sorting order of
 * the view's canvas.
 */
#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class HudHandler;
class HudSettingsBar;
class PlayerStateHolder;
namespace HudSettingsBarEvents
{
    // Carries no data, since the view has a single button.
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class HudSettingsBarView : public ViewUi<HudSettingsBar, HudSettingsBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }

private:
    Ref<Button> settingsBtn;
    BOOST_DESCRIBE_CLASS(HudSettingsBarView, (ScenarioView), (), (), (settingsBtn))
};

// The way to the settings during a level. While the player is frozen behind the screen blocker it lies above all
// windows.
class HudSettingsBar : public Extends<Controller<HudSettingsBarView>, HudSettingsBarEvents::IBtnClick>
{
public:
    HudSettingsBar(HudSettingsBarView& view, IWindowHandler& windowHandler, HudHandler& hudHandler,
        AnalyticProvider& analyticProvider, PlayerStateHolder& playerStateHolder);
    void Open(const std::any&) override;
    void OnEvent(EventTag<HudSettingsBarEvents::IBtnClick>) override;

private:
    void OnHudActiveSet(bool isActive) { ConcreteView.SetActive(isActive); }
    void OnPlayerStateChanged();
    // Needed besides OnPlayerStateChanged because the blocker may open after the player's state
    // has changed.
    void OnWindowOpened(WindowType type);
    void OrderingOnTopOfAllWindows();
    void ResetOrdering();

    HudHandler& _hudHandler;
    AnalyticProvider& _analyticProvider;
    PlayerStateHolder& _playerStateHolder;
    bool _isTopOfAllPopups = false;
    // Meaningful only while _isTopOfAllPopups is true; OrderingOnTopOfAllWindows sets both
    // together.
    int _cacheSortingOrder = 0;
};
