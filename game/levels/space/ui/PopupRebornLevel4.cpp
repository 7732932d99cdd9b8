/*
 * Gives the player a few seconds to pay for going on, with apples or an advert, and otherwise
 * leads out of the flight. Opening pauses the game and starts a countdown; a click, the end of the
 * time or an advert's outcome leads to Reborn or GiveUp. Reborn answers through the callback in
 * the open data, GiveUp goes on to Leave. _isDecided lets only one of these outcomes count, and
 * _isWatching keeps a second advert from starting. The V2 classes change what happens at time out,
 * after an unpaid advert and on leaving.
 */
#include "game/levels/space/ui/PopupRebornLevel4.h"

#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

using namespace PopupRebornLevel4Events;

REGISTER_COMPONENT(PopupRebornLevel4View)
REGISTER_COMPONENT(PopupRebornLevel4ViewV2)

Task<> PopupRebornLevel4View::Initialize()
{
    OnClick(_rebornButton, [this] { Event1(BtnType::LeftApples); });
    OnClick(_rebornButtonCenter, [this] { Event1(BtnType::CenterApples); });
    OnClick(_adsButton, [this] { Event1(BtnType::ForAds); });
    OnClick(_closeBtn, [this] { Event1(BtnType::Close); });
    // The same constant is charged in OnEvent, so the price shown and the price taken can't drift
    // apart.
    for (const Ref<Text>& each : {_rebornPriceLeftText, _rebornPriceCenterText})
        each->SetText(std::to_string(Const::ApplesForRebornLevel4));
    co_return;
}

void PopupRebornLevel4View::EnableRebornForAds(bool isOnline)
{
    // Online the advert and the left apples button stand side by side; offline only the apples
    // button in the centre is left.
    _adsButton->GetObject().SetActive(isOnline);
    _rebornButton->GetObject().SetActive(isOnline);
    _rebornButtonCenter->GetObject().SetActive(!isOnline);
}

void PopupRebornLevel4View::StartRebornCountDown(float seconds, std::function<void()> onTimeOut)
{
    static const std::vector<Color> colors{{1, 1, 1, 1}, {0, 1, 0, 1}, {1, 0.92f, 0.016f, 1}, {1, 0, 0, 1}};
    // A countdown left from before would go on writing to the same image and text, and call its
    // own time out.
    StopCountDown();
    _countDown = Tween::Make(
        *this, seconds, [] {},
        [this, seconds](float part)
        {
            // Each colour step takes 0.3 of the time: at a part of 0.15 the shade is 0.5, halfway
            // from white to green. From 0.9 on the shade would reach 3 and the next colour would
            // lie past the end of the four, so it stops at 2.999, practically red.
            const float shade = std::min(part / 0.3f, 2.999f);
            _fillImage->SetColor(
                Lerp(colors[std::size_t(shade)], colors[std::size_t(shade) + 1], shade - std::floor(shade)));
            _fillImage->SetFillAmount(part);
            // Rounded up, so 0 appears only at the very end: of 4 seconds, at a part of 0.3, 2.8
            // are left and the text says 3.
            _timerText->SetText(std::to_string(int(std::ceil(seconds * (1 - part)))));
        });
    // Real time, because the popup pauses the game while it counts.
    _countDown.SetEase(Ease::Linear).SetClock(TweenClock::Real).OnComplete(std::move(onTimeOut));
}

PopupRebornLevel4::PopupRebornLevel4(PopupRebornLevel4View& view, ::IWindowHandler& windowHandler,
    RewardedAdvert& rewardedAdvert, IAdvertisementHandler& advertisementHandler, IApplesHolder& applesHolder,
    AnalyticProvider& analyticProvider, GameProgressCtrl& gameProgressCtrl, TimeManager& timeManager,
    IInternetStatus& internetStatus, PlayerDataHolder& playerDataHolder)
    : Extends(view, windowHandler)
    , _gameProgressCtrl(gameProgressCtrl)
    , _internetStatus(internetStatus)
    , _advertisementHandler(advertisementHandler)
    , _payment(windowHandler, rewardedAdvert, applesHolder)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
    , _playerDataHolder(playerDataHolder)
{
}

void PopupRebornLevel4::Open(const std::any& openData)
{
    constexpr float timeToDecide = 4;
    // The same controller may be opened again, and a decision left from the last time would block
    // every way out.
    _isDecided = _isWatching = false;
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    // The pointer form gives null for data of another type instead of throwing; _openData then
    // stays as it was.
    if (const auto* data = std::any_cast<RebornOpenDataLevel4>(&openData))
        _openData = *data;
    if (_openData.OnOpenAdditional)
        _openData.OnOpenAdditional();
    WindowHandler.CloseWindow(WindowType::ScreenBlocker);
    Opening.Pause(_timeManager);
    ConcreteView.EnableRebornForAds(_internetStatus.HasInternet());
    ConcreteView.StartRebornCountDown(timeToDecide, [this] { HandleTimeOut(); });
    // Without this the time out could still strike after the popup has closed.
    Opening.AtEnd([this] { ConcreteView.StopCountDown(); });
}

void PopupRebornLevel4::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::LeftApples:
        case BtnType::CenterApples:
            TellButton(_analyticProvider, Type(), ButtonId::Apples);
            // Checked before paying, so a click after the decision costs no apples, though it is
            // still published.
            if (!_isDecided)
                _payment.TakeApples(Const::ApplesForRebornLevel4, [this] { Reborn(RebornType::Apple); });
            return;
        case BtnType::ForAds:
            TellButton(_analyticProvider, Type(), ButtonId::ADS);
            ShowAdvert();
            return;
        case BtnType::Close:
            TellButton(_analyticProvider, Type(), ButtonId::Close);
            return GiveUp();
    }
}

Task<> PopupRebornLevel4::ShowAdvert()
{
    // The order matters: after a decision _isWatching isn't touched. Otherwise the first call sets
    // it and a second click during the advert returns here.
    if (_isDecided || std::exchange(_isWatching, true))
        co_return;
    // The time must not run out while the advert is on.
    ConcreteView.PauseCountDown(true);
    // Passed along to Watch and asked again afterwards, as the popup may have been closed or
    // decided during the wait.
    const auto isWanted = [this] { return Opening.IsOpen() && !_isDecided; };
    const bool isPaid = co_await _payment.Watch(HasInterstitial(), isWanted);
    _isWatching = false;
    // A paid advert counts without asking again; only the unpaid case needs the popup to be still
    // wanted.
    if (isPaid)
        Reborn(RebornType::Ads);
    else if (isWanted())
        HandleUnpaidAdvert();
}

void PopupRebornLevel4::Reborn(RebornType type)
{
    // Set before the callback runs, so nothing it sets off can decide a second time.
    _isDecided = true;
    if (_openData.OnTimeOutCanceledAdditional)
        _openData.OnTimeOutCanceledAdditional(type);
    _advertisementHandler.RewardedState = RewardedState::Hint;
    Close();
}

void PopupRebornLevel4::GiveUp()
{
    // Reached from the close button, a time out or an unpaid advert; only the first one gets
    // through, and none after a rebirth.
    if (std::exchange(_isDecided, true))
        return;
    ConcreteView.StopCountDown();
    Leave();
}

void PopupRebornLevel4::CoverScreen(std::function<void()> onCovered)
{
    WindowHandler.OpenWindow(
        WindowType::ScreenBlocker, ScreenBlockerOpenData{ScreenBlockerOpenData::Type::FadeIn, std::move(onCovered)});
}

// It stays open, and the game paused, until the scene ends.
void PopupRebornLevel4::Leave()
{
    // The lambda captures the two services and not the popup, so it doesn't depend on the popup
    // when the screen is covered. The spawn point is written before the level is continued, to be
    // in place when Level3 starts.
    CoverScreen(
        [&progress = _gameProgressCtrl, &player = _playerDataHolder]
        {
            player.Data().rememberedSpawnPoint = PlayerSpawnPointType::ShipActivationPanel;
            progress.ContinueLevel(Scenes::Level3);
        });
}

void PopupRebornLevel4V2::HandleTimeOut()
{
    // Online the end of the time leads straight to an advert, without a click. Offline there is
    // none to show, so it counts as giving up.
    if (_internetStatus.HasInternet())
        ShowAdvert();
    else
        GiveUp();
}

// Where none could be shown there is still time for apples.
void PopupRebornLevel4V2::HandleUnpaidAdvert()
{
    // An advert started by a click leaves the countdown halted with time to spare, and it runs on.
    // One started by the time out has none left, and waiting further would leave the popup without
    // an end.
    if (ConcreteView.IsCountingDown())
        ConcreteView.PauseCountDown(false);
    else
        GiveUp();
}

void PopupRebornLevel4V2::Leave()
{
    // Whoever opened the popup can put its own ending in place of the restart.
    if (_openData.OnTimeOutReplaceBase)
        _openData.OnTimeOutReplaceBase();
    else
        CoverScreen([&progress = _gameProgressCtrl] { progress.RestartCurrentLevel(); });
    // Closes in either case, perhaps before the screen is covered, which is why the lambda above
    // captures only the progress.
    Close();
}

void PopupRebornLevel4ViewV2::EnableRebornForAds(bool isOnline)
{
    // The base class sets the buttons; the warning is added only where the advert can be chosen.
    PopupRebornLevel4View::EnableRebornForAds(isOnline);
    _adsWarningText->GetObject().SetActive(isOnline);
}

IWindowController& PopupRebornLevel4ViewV2::MakeController(Container& container)
{
    // The controller's constructor asks for the base view, so this one is bound under that type.
    // Both bindings have to stand before Resolve, which then makes the V2 controller for the base
    // name.
    container.Bind<PopupRebornLevel4View>().Instance(static_cast<PopupRebornLevel4View&>(*this));
    container.Bind<PopupRebornLevel4>().To<PopupRebornLevel4V2>();
    return container.Resolve<PopupRebornLevel4>();
}
