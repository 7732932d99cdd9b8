/*
 * Runs a save terminal's window, in which an advert earns golden apples and a countdown then locks
 * the save button. Open picks the delay that fits the kind of advert and starts the first
 * countdown. A click goes through Save, which calls OnSave, shows the advert, pays and starts the
 * next countdown. Two flags, for counting down and for watching, decide together whether the
 * button can be pressed, so UpdateSaveButton has to follow a change of either.
 */
#include "game/ui/level/SaveGamePopup.h"

#include "game/core/pause/TimeManager.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/records/ApplesHolder.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/framework/WindowType.h"

#include <fmt/format.h>

REGISTER_COMPONENT(SaveGamePopupView)

namespace
{
    constexpr double showPanelDelay = 2; // seconds
}

Task<> SaveGamePopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_saveButton, [this] { Event1(); });
    OnClick(_closeButton, [this] { Event2(); });
}

void SaveGamePopupView::SetCountDown(int seconds)
{
    _countDown->SetActive(seconds > 0);
    // 125 seconds read 02:05.
    _hintCountDownLabel->SetText(fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60));
}

SaveGamePopupController::SaveGamePopupController(SaveGamePopupView& view, ::IWindowHandler& windowHandler,
    IAdvertisementHandler& advertisementHandler, RewardedAdvert& rewardedAdvert, TimeManager& timeManager,
    IApplesHolder& applesHolder, ZelkGroup::Configs::IConfigHolder& configHolder)
    : Extends(view, windowHandler)
    , _advertisementHandler(advertisementHandler)
    , _rewardedAdvert(rewardedAdvert)
    , _timeManager(timeManager)
    , _applesHolder(applesHolder)
    , _configHolder(configHolder)
{
}

void SaveGamePopupController::Open(const std::any& openData)
{
    // Without data of this type the window keeps what it was last opened with, or the defaults.
    if (const auto* data = std::any_cast<SaveGamePopupOpenData>(&openData))
        _data = *data;
    if (_data.AdsType != AdsType::Rewarded && _data.AdsType != AdsType::Interstitial)
        throw std::invalid_argument("Unknown ads type " + std::to_string(int(_data.AdsType)));
    _delay = _data.AdsType == AdsType::Rewarded ? _data.RewardedDelay : _data.InterstitialDelay;
    Opening.Pause(_timeManager);
    ConcreteView.ShowSaveText(false);
    ConcreteView.SetAmountCoins(GetReward());
    // This happens on the controller's first opening only; later countdowns start after a paid
    // advert. Time already played counts: a delay of 60 with 45 played leaves 15 seconds, or more
    // if the advert itself needs a longer wait. With nothing left, CountDown just hides the
    // counter.
    if (!std::exchange(_isFirstCountDownStarted, true))
        CountDown(std::max<double>(_delay - _data.PlayTime, _rewardedAdvert.SecondsToWait(AdPlacement::save_game)));
    UpdateSaveButton();
}

int SaveGamePopupController::GetReward() const
{
    SaveGameConfig config;
    _configHolder.Get(config);
    // A negative amount in the configuration counts as no reward, so a save can't take apples
    // away.
    return std::max(0, config.amountSaveReward);
}

void SaveGamePopupController::UpdateSaveButton() { ConcreteView.SetSaveButtonEnable(!_isCountingDown && !_isWatching); }

Task<> SaveGamePopupController::CountDown(double seconds)
{
    const auto now = [] { return FrameLoop::Current().GetClock().realTime; };
    // The end is fixed on the real clock and the rest is measured anew in each round, so late
    // wake-ups don't add up.
    const double end = now() + seconds;
    _isCountingDown = true;
    for (double left = seconds; left > 0; left = end - now())
    {
        ConcreteView.SetCountDown(int(std::ceil(left)));
        UpdateSaveButton();
        // Sleeps until the shown number has to change. With 4.3 seconds left the label says 5 and
        // the wait is 0.3; with exactly 4 left it is a full second.
        co_await RealSeconds(left - std::ceil(left) + 1);
    }
    _isCountingDown = false;
    ConcreteView.SetCountDown(0);
    UpdateSaveButton();
}

Task<bool> SaveGamePopupController::WatchAdvert()
{
    if (_data.AdsType == AdsType::Rewarded)
        return _rewardedAdvert.Watch(*this, AdPlacement::save_game, RewardedState::Save);
    return _advertisementHandler.ShowInterstitialAsync(AdPlacement::save_game);
}

Task<> SaveGamePopupController::Save()
{
    // The flags are checked here too, so a click that arrives in spite of the disabled button
    // starts no second advert.
    if (_isWatching || _isCountingDown)
        co_return;
    _isWatching = true;
    UpdateSaveButton();
    // Called before the advert, so it runs even if the advert then fails.
    if (_data.OnSave)
        _data.OnSave();
    const bool isPaid = co_await WatchAdvert();
    _isWatching = false;
    if (isPaid)
    {
        _applesHolder.AddGoldenApples(GetReward(), nullptr);
        CountDown(_delay);
    }
    UpdateSaveButton();
    // The window may have been closed during the advert. The reward and the countdown are settled
    // by then, and just the messages are dropped.
    if (!Opening.IsOpen())
        co_return;
    if (isPaid)
        Opening.Run(ShowEndPanel());
    else
    {
        Close();
        WindowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::TRY_LATER());
    }
}

Task<> SaveGamePopupController::ShowEndPanel()
{
    ConcreteView.ShowSaveText(true);
    co_await RealSeconds(showPanelDelay);
    Close();
}
