/*
 * Declares the reborn window: a view that owns the buttons, texts and count-down, and a controller
 * that owns the price, the payment and the decision. The view reports clicks as events and the end
 * of time through the callback given to StartRebornCountDown. Pausing and stopping the count-down
 * are left to the controller, which alone knows whether an advert is running or the window has
 * closed.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/RebornPayment.h"

class AnalyticProvider;
class DifficultyDataHolder;
class NoInternetDisabler;
class NoInternetDisablerFactory;
class PlayerControllerNew;
class PopupReborn;
class RebornHandler;

namespace PopupRebornEvents
{
    enum class BtnType
    {
        LeftApples = 0,
        ForAds = 1,
        Close = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class PopupRebornView : public ViewUi<PopupReborn, PopupRebornEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    // Starting again replaces a running count-down. onTimeOut is called when the full time has
    // passed, not when StopCountDown ends it early.
    void StartRebornCountDown(float seconds, std::function<void()> onTimeOut); // game time
    void PauseCountDown(bool isPaused) { _rebornTimerAnimation.SetPaused(isPaused); }
    void StopCountDown() { _rebornTimerAnimation.Kill(); }
    // Lent to the controller, which needs the button itself to make a NoInternetDisabler for it.
    Button& AdsButton() const { return *_adsButton; }
    // The button stays in sight and only stops taking clicks.
    void EnableRebornForAds(bool isEnabled) { _adsButton->SetInteractable(isEnabled); }
    void SetPriceText(const std::string& text) { _rebornPriceLeftText->SetText(text); }
    void SetTerms(const RebornOpenData& data);

private:
    Ref<Image> fillImage;
    Ref<Text> timerText, _rebornPriceLeftText, _titleText, _questionText, _closeText;
    Ref<Button> _rebornButton, _adsButton, _closeBtn;
    Tween _rebornTimerAnimation;
    BOOST_DESCRIBE_CLASS(PopupRebornView, (ScenarioView), (), (),
        (fillImage, timerText, _rebornPriceLeftText, _titleText, _questionText, _closeText, _rebornButton, _adsButton,
            _closeBtn))
};

// The player is caught: for a few seconds he may buy himself free, then the level starts again. Closed without either,
// it lets him go.
class PopupReborn : public Extends<Controller<PopupRebornView>, PopupRebornEvents::IBtnClick>
{
public:
    PopupReborn(RebornHandler& rebornHandler, PopupRebornView& view, IWindowHandler& windowHandler,
        RewardedAdvert& rewardedAdvert, IApplesHolder& applesHolder, AnalyticProvider& analyticProvider,
        NoInternetDisablerFactory& noInternetDisablerFactory, PlayerControllerNew& playerController,
        DifficultyDataHolder& difficultyDataHolder);
    // Defined in the .cpp, where NoInternetDisabler is a complete type; std::unique_ptr cannot
    // delete it with only the declaration above.
    ~PopupReborn() override;
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<PopupRebornEvents::IBtnClick>, PopupRebornEvents::BtnType button) override;

private:
    bool CloseIfUnavailable(); // the catcher is out of action
    // A listener without a result, since CloseIfUnavailable returns a bool that only Open needs.
    void WatchSource();
    // Frees the player if the advert was watched, else lets the count-down go on.
    Task<> ShowAds();
    // The end without payment, shared by the time-out and the close button.
    void Reload();
    void Reborn();
    void CloseWindow();

    RebornHandler& _rebornHandler;
    RebornPayment _payment;
    AnalyticProvider& _analyticProvider;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
    std::unique_ptr<NoInternetDisabler> _noInternetDisabler; // of the button for adverts
    PlayerControllerNew& _playerController;
    // Price and time of the current difficulty, with unusable values replaced in the constructor.
    RebornConfig _config;
    RebornOpenData _openData;
    // True from Reborn or Reload until the next Open; OnClose and the running advert both read it.
    bool _isDecided = false;
};
