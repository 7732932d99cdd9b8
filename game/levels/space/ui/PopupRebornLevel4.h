#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/levels/space/ui/RebornOpenDataLevel4.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/level/RebornPayment.h"

class AnalyticProvider;
class GameProgressCtrl;
class PlayerDataHolder;
class PopupRebornLevel4;
class TimeManager;
struct IAdvertisementHandler;
struct IInternetStatus;

namespace PopupRebornLevel4Events
{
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

class PopupRebornLevel4View : public ViewUi<PopupRebornLevel4, PopupRebornLevel4Events::IBtnClick>
{
public:
    Task<> Initialize() override;
    virtual void EnableRebornForAds(bool isOnline); // offline there is one button for apples, in the middle
    void StartRebornCountDown(float seconds, std::function<void()> onTimeOut); // real time
    void PauseCountDown(bool isPaused) { _countDown.SetPaused(isPaused); }
    void StopCountDown() { _countDown.Kill(); }
    bool IsCountingDown() const { return _countDown.IsActive(); } // also while it waits

private:
    Ref<Image> _fillImage;
    Ref<Text> _timerText;
    Ref<Button> _rebornButton;
    Ref<Text> _rebornPriceLeftText;
    Ref<Button> _rebornButtonCenter;
    Ref<Text> _rebornPriceCenterText;
    Ref<Button> _adsButton, _closeBtn;
    Tween _countDown;
    BOOST_DESCRIBE_CLASS(PopupRebornLevel4View, (ScenarioView), (), (),
        (_fillImage, _timerText, _rebornButton, _rebornPriceLeftText, _rebornButtonCenter, _rebornPriceCenterText,
            _adsButton, _closeBtn))
};

// The ship is lost: for four seconds it can be paid for, with apples or an advert; then the player is back at the space
// port, where the ship stood. While an advert is asked for, the countdown waits for the answer. The first decision
// holds.
class PopupRebornLevel4 : public Extends<Controller<PopupRebornLevel4View>, PopupRebornLevel4Events::IBtnClick>
{
public:
    PopupRebornLevel4(PopupRebornLevel4View& view, IWindowHandler& windowHandler, RewardedAdvert& rewardedAdvert,
        IAdvertisementHandler& advertisementHandler, IApplesHolder& applesHolder, AnalyticProvider& analyticProvider,
        GameProgressCtrl& gameProgressCtrl, TimeManager& timeManager, IInternetStatus& internetStatus,
        PlayerDataHolder& playerDataHolder);
    void Open(const std::any& openData) override;
    void Block() override { ConcreteView.PauseCountDown(true); }
    void Unblock() override { ConcreteView.PauseCountDown(_isWatching); }
    void OnEvent(EventTag<PopupRebornLevel4Events::IBtnClick>, PopupRebornLevel4Events::BtnType button) override;

protected:
    virtual void HandleTimeOut() { GiveUp(); }
    virtual void HandleUnpaidAdvert() { ConcreteView.PauseCountDown(false); }
    virtual void Leave();
    virtual bool HasInterstitial() const { return false; } // else an advert for who asks for it
    void GiveUp();
    Task<> ShowAdvert();
    void CoverScreen(std::function<void()> onCovered);

    GameProgressCtrl& _gameProgressCtrl;
    IInternetStatus& _internetStatus;
    RebornOpenDataLevel4 _openData;

private:
    void Reborn(RebornType type);

    IAdvertisementHandler& _advertisementHandler;
    RebornPayment _payment;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    PlayerDataHolder& _playerDataHolder;
    bool _isDecided = false, _isWatching = false;
};

// The variant that shows its advert by itself when the time is over, and starts the level again for who gives up.
class PopupRebornLevel4V2 : public Extends<PopupRebornLevel4>
{
public:
    using Extends::Extends;

protected:
    void HandleTimeOut() override;
    void HandleUnpaidAdvert() override;
    void Leave() override;
    bool HasInterstitial() const override { return true; }
};

class PopupRebornLevel4ViewV2 : public PopupRebornLevel4View
{
public:
    void EnableRebornForAds(bool isOnline) override;

protected:
    IWindowController& MakeController(Container& container) override;

private:
    Ref<Text> _adsWarningText;
    BOOST_DESCRIBE_CLASS(PopupRebornLevel4ViewV2, (PopupRebornLevel4View), (), (), (_adsWarningText))
};
