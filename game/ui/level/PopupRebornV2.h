/*
 * Declares the reborn window that ends its count-down with an advert. The view switches between
 * two button layouts and runs the count-down as a sequence of fill and colours; the controller
 * decides what a click, a time-out or an advert's end leads to. Its two flags carry that state
 * across the wait for the advert.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/RebornPayment.h"

class AnalyticProvider;
class PlayerControllerNew;
class PopupRebornV2;
class RebornHandler;
struct IInternetStatus;

namespace PopupRebornV2Events
{
    // The two values for apples stand for the same purchase from different layouts, and OnEvent
    // treats them alike.
    enum class BtnType
    {
        LeftApples = 0,
        CenterApples = 1,
        ForAds = 2,
        Close = 3
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class PopupRebornViewV2 : public ViewUi<PopupRebornV2, PopupRebornV2Events::IBtnClick>
{
public:
    Task<> Initialize() override;
    // Replaces a running count-down; onTimeOut is not meant for one that StopCountDown has ended.
    void StartRebornCountDown(float seconds, std::function<void()> onTimeOut); // game time
    void PauseCountDown(bool isPaused) { _rebornTimerAnimation.SetPaused(isPaused); }
    void StopCountDown() { _rebornTimerAnimation.Kill(); }
    void EnableRebornForAds(bool isEnabled); // without it there is one big button for apples
    void SetPriceText(const std::string& text);

private:
    // Puts the same whole seconds into the timer and into the warning about the advert.
    void ShowTime(int seconds);

    Ref<Image> _fillImage;
    Ref<Text> _timerText, _rebornPriceLeftText, _rebornPriceCenterText, _adsWarningText;
    Ref<Button> _rebornButton, _rebornButtonCenter, _adsButton, _closeBtn;
    // Starts out empty, so that StopCountDown has a sequence to act on before the first
    // count-down.
    Sequence _rebornTimerAnimation{*this};
    BOOST_DESCRIBE_CLASS(PopupRebornViewV2, (ScenarioView), (), (),
        (_fillImage, _timerText, _rebornPriceLeftText, _rebornPriceCenterText, _adsWarningText, _rebornButton,
            _rebornButtonCenter, _adsButton, _closeBtn))
};

// The variant of PopupReborn that starts an advert by itself when the time is up. Its template takes the place of the
// other one's in a list of windows.
class PopupRebornV2 : public Extends<Controller<PopupRebornViewV2>, PopupRebornV2Events::IBtnClick>
{
public:
    PopupRebornV2(RebornHandler& rebornHandler, PopupRebornViewV2& view, IWindowHandler& windowHandler,
        RewardedAdvert& rewardedAdvert, IApplesHolder& applesHolder, AnalyticProvider& analyticProvider,
        IInternetStatus& internetStatus, PlayerControllerNew& playerController);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<PopupRebornV2Events::IBtnClick>, PopupRebornV2Events::BtnType button) override;

private:
    bool CloseIfUnavailable(); // the catcher is out of action
    void WatchSource() { CloseIfUnavailable(); }
    // Serves both the advert button and the time-out; _hasTimedOut tells which ending a failure
    // gets.
    Task<> ShowAds();
    void OnTimeOut();
    void Reload();
    void Reborn();
    // Uses the window type of PopupReborn, whose place this variant takes; there is no type of its
    // own to close.
    void CloseWindow() { WindowHandler.CloseWindow(WindowType::PopupReborn); }

    RebornHandler& _rebornHandler;
    RebornPayment _payment;
    AnalyticProvider& _analyticProvider;
    IInternetStatus& _internetStatus;
    PlayerControllerNew& _playerController;
    RebornOpenData _openData;
    // _isDecided: Reborn or Reload has run. _hasTimedOut: the count-down has reached its end. Open
    // clears both.
    bool _isDecided = false, _hasTimedOut = false;
};
