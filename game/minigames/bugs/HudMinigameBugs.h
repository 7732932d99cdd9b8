/*
 * Declares the bug hunt's screen as a view, which holds the widgets and turns clicks into events,
 * and a controller, which answers those events and listens to the facade. The view knows no game
 * rules; the controller fills it in through its setters.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/minigames/IMinigameFacade.h"
#include "game/ui/framework/Controller.h"

// The view names its controller as a template argument before that class is defined.
class HudMinigameBugs;
class MinigameBugsFacade;
class SettingsHolder;

namespace HudMinigameBugsEvents
{
    struct ICloseClick : IEvent<ICloseClick>
    {
    };
    struct IShootClick : IEvent<IShootClick, bool> // held
    {
    };
}

// The order of the events matters: Initialize raises them by position, as Event1 and Event2.
class HudMinigameBugsView
    : public ViewUi<HudMinigameBugs, HudMinigameBugsEvents::ICloseClick, HudMinigameBugsEvents::IShootClick>
{
public:
    Task<> Initialize() override;
    void HideEndPanel();
    void ShowEndPanel(const std::string& text);
    void SetReadyToShoot(bool isReady);
    void SetBugsDestroyed(int current, int max);
    void SetTimerValue(float seconds);
    void SetUiControlAlpha(float alpha) { controlCanvasGroup->SetAlpha(alpha); }

private:
    Ref<CanvasGroup> controlCanvasGroup;
    Ref<Text> timerText, bugsDestroyedText, endPanelText;
    Ref<Button> closeButton, fireButton;
    Ref<Image> reticleFrame;
    Ref<SceneObject> reticleIconCross, reticleIconShock, endPanel, recGroup;
    Color reticleColorNormal, reticleColorShock;
    // Boost.Describe finds private members only through this list, so a new widget field must be
    // named here to be visible to reflection.
    BOOST_DESCRIBE_CLASS(HudMinigameBugsView, (ScenarioView), (), (),
        (controlCanvasGroup, timerText, bugsDestroyedText, endPanelText, closeButton, fireButton, reticleFrame,
            reticleIconCross, reticleIconShock, endPanel, recGroup, reticleColorNormal, reticleColorShock))
};

// The bug hunt's screen: time, kills, fire and close, and how it ended.
class HudMinigameBugs : public Extends<Controller<HudMinigameBugsView>, HudMinigameBugsEvents::ICloseClick,
                            HudMinigameBugsEvents::IShootClick>
{
public:
    HudMinigameBugs(HudMinigameBugsView& view, IWindowHandler& windowHandler, MinigameBugsFacade& facade,
        SettingsHolder& settingsHolder);
    void Open(const std::any&) override;
    void OnEvent(EventTag<HudMinigameBugsEvents::ICloseClick>) override;
    void OnEvent(EventTag<HudMinigameBugsEvents::IShootClick>, bool isPressed) override;

private:
    void OnKill();
    void OnResult(EndGameReason reason);
    Task<> CountDown();

    MinigameBugsFacade& _facade;
    SettingsHolder& _settingsHolder;
    // Set by OnResult to stop CountDown, so the timer keeps the last value shown.
    bool _isDecided = false;
};
