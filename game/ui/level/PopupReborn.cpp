/*
 * Offers a caught player a way on, for apples or for an advert, while a count-down runs. Each
 * opening ends in one of three ways: Reborn after payment, Reload on time-out or refusal, or a
 * plain close when the source stops being available. The first two set _isDecided before closing,
 * and OnClose reads it to tell them from the third, where the player is let go. Open resets that
 * flag, then starts the count-down only if the source is still available.
 */
#include "game/ui/level/PopupReborn.h"

#include "game/ai/IRebornPopupSource.h"
#include "game/core/constants/Const.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/RebornHandler.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"

using namespace PopupRebornEvents;

REGISTER_COMPONENT(PopupRebornView)

Task<> PopupRebornView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_rebornButton, [this] { Event1(BtnType::LeftApples); });
    OnClick(_adsButton, [this] { Event1(BtnType::ForAds); });
    OnClick(_closeBtn, [this] { Event1(BtnType::Close); });
}

void PopupRebornView::StartRebornCountDown(float seconds, std::function<void()> onTimeOut)
{
    // Ends an earlier count-down first, so that its time-out cannot fire during the new one.
    StopCountDown();
    _rebornTimerAnimation = Tween::Make(
        *this, seconds, [] {},
        [this, seconds](float part)
        {
            fillImage->SetFillAmount(part);
            // The cast cuts off the fraction, so of 5 seconds at half time 2.501 shows as 2. The
            // small addition keeps a whole number that float arithmetic left just below itself,
            // such as 3.9999998, from showing as 3.
            timerText->SetText(std::to_string(int(seconds * (1 - part) + 0.001f)));
        });
    // With any other ease than a linear one, the number above would not fall in even seconds.
    _rebornTimerAnimation.SetEase(Ease::Linear).OnComplete(std::move(onTimeOut));
}

void PopupRebornView::SetTerms(const RebornOpenData& data)
{
    _titleText->SetTerm(data.TitleTerm);
    _questionText->SetTerm(data.QuestionTerm);
    _closeText->SetTerm(data.LeaveTerm);
}

PopupReborn::PopupReborn(RebornHandler& rebornHandler, PopupRebornView& view, ::IWindowHandler& windowHandler,
    RewardedAdvert& rewardedAdvert, IApplesHolder& applesHolder, AnalyticProvider& analyticProvider,
    NoInternetDisablerFactory& noInternetDisablerFactory, PlayerControllerNew& playerController,
    DifficultyDataHolder& difficultyDataHolder)
    : Extends(view, windowHandler)
    , _rebornHandler(rebornHandler)
    , _payment(windowHandler, rewardedAdvert, applesHolder)
    , _analyticProvider(analyticProvider)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
    , _playerController(playerController)
    , _config(difficultyDataHolder.GetCurrentDifficultySettings().rebornSettings)
{
    // _config is this popup's own copy, taken once at construction, so these defaults do not reach
    // the difficulty settings. A price of 0 or less is replaced.
    if (_config.rebornPrice < 1)
        _config.rebornPrice = Const::DEFAULT_REBORN_PRICE;
    // Written as a negation so that NaN, which compares false with everything, gets the default
    // along with zero and negative times.
    if (!(_config.rebornTime > 0))
        _config.rebornTime = Const::DEFAULT_REBORN_TIME;
}

PopupReborn::~PopupReborn() = default;

void PopupReborn::Open(const std::any& openData)
{
    _isDecided = false;
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    // With any other type in openData the popup keeps the data of its last opening.
    if (const auto* data = std::any_cast<RebornOpenData>(&openData))
    {
        _openData = *data;
        if (_openData.OnOpenAdditional)
            _openData.OnOpenAdditional();
    }
    ConcreteView.SetTerms(_openData);
    // Comes before the check below, so RebornStart is told even when the window closes again at
    // once.
    if (!_openData.IsMinigameReborn)
        _rebornHandler.RebornStart();
    if (CloseIfUnavailable())
        return;
    // Only now, after the first check has passed: from here on a change of the source can close
    // the window in mid-count.
    if (_openData.Source)
        Opening.Listen(_openData.Source->OnRebornAvailabilityChange, this, &PopupReborn::WatchSource);
    _noInternetDisabler
        = _noInternetDisablerFactory.Create(ConcreteView.AdsButton().GetObject(), ConcreteView.AdsButton(), 2, false);
    // The disabler works on the button of one opening and is dropped with it; the next Open makes
    // a new one.
    Opening.AtEnd([this] { _noInternetDisabler.reset(); });
    ConcreteView.EnableRebornForAds(true);
    ConcreteView.SetPriceText(std::to_string(_config.rebornPrice));
    ConcreteView.StartRebornCountDown(_config.rebornTime, [this] { Reload(); });
    Opening.AtEnd([this] { ConcreteView.StopCountDown(); });
}

void PopupReborn::OnClose()
{
    // Reached undecided when the source became unavailable or the window was closed from
    // elsewhere. A minigame has caught nobody in the level, and a player who is gone is left
    // alone.
    if (!_isDecided && !_openData.IsMinigameReborn && !_playerController.IsGone())
        _playerController.UnCatch();
}

void PopupReborn::CloseWindow() { WindowHandler.CloseWindow(WindowType::PopupReborn); }

bool PopupReborn::CloseIfUnavailable()
{
    // An opening without a source has nothing to watch and counts as available.
    if (!_openData.Source || _openData.Source->IsRebornAvailable())
        return false;
    CloseWindow();
    return true;
}

void PopupReborn::WatchSource() { CloseIfUnavailable(); }

void PopupReborn::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::LeftApples:
            TellButton(_analyticProvider, Type(), ButtonId::Apples);
            // Reborn is passed as the callback of the payment, so the click alone does not free
            // the player.
            return _payment.TakeApples(_config.rebornPrice, [this] { Reborn(); });
        case BtnType::ForAds:
            TellButton(_analyticProvider, Type(), ButtonId::ADS);
            // Nothing awaits this task, so all that follows the advert has to happen inside
            // ShowAds.
            ShowAds();
            return;
        case BtnType::Close:
            TellButton(_analyticProvider, Type(), ButtonId::Close);
            return Reload();
    }
}

Task<> PopupReborn::ShowAds()
{
    // The time must not run out into Reload while the advert is on; the disabled button keeps a
    // second one from being started.
    ConcreteView.PauseCountDown(true);
    ConcreteView.EnableRebornForAds(false);
    // The condition is asked by the payment: once the window is closed or the choice is made, the
    // advert is no longer wanted.
    if (co_await _payment.Watch(false, [this] { return Opening.IsOpen() && !_isDecided; }))
        co_return Reborn();
    ConcreteView.PauseCountDown(false);
    ConcreteView.EnableRebornForAds(true);
}

void PopupReborn::Reload()
{
    // Must be set before CloseWindow, or OnClose would take this for an undecided end and let the
    // player go.
    _isDecided = true;
    // The callback takes the place of restarting the level. A minigame without one just closes.
    if (_openData.OnTimeOutReplaceBase)
        _openData.OnTimeOutReplaceBase();
    else if (!_openData.IsMinigameReborn)
        _rebornHandler.Reload();
    CloseWindow();
}

void PopupReborn::Reborn()
{
    _isDecided = true;
    // Unlike the callback in Reload, this one is an addition: the reborn below happens in either
    // case.
    if (_openData.OnTimeOutCanceledAdditional)
        _openData.OnTimeOutCanceledAdditional();
    _rebornHandler.Reborn();
    CloseWindow();
}
