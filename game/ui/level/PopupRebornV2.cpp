/*
 * Offers a caught player a way on for apples or an advert, and turns to the advert by itself when
 * the time is up. The count-down ends in OnTimeOut, which starts ShowAds if there is internet and
 * Reload if not. ShowAds then leads to Reborn, to Reload, or back to the count-down with only
 * apples on offer. Reborn and Reload set _isDecided before closing, so that OnClose lets the
 * player go only when neither has run.
 */
#include "game/ui/level/PopupRebornV2.h"

#include "engine/texts/Localisation.h"
#include "game/ai/IRebornPopupSource.h"
#include "game/core/constants/Const.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/RebornHandler.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/WindowEvents.h"

using namespace PopupRebornV2Events;

REGISTER_COMPONENT(PopupRebornViewV2)

Task<> PopupRebornViewV2::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_rebornButton, [this] { Event1(BtnType::LeftApples); });
    OnClick(_rebornButtonCenter, [this] { Event1(BtnType::CenterApples); });
    OnClick(_adsButton, [this] { Event1(BtnType::ForAds); });
    OnClick(_closeBtn, [this] { Event1(BtnType::Close); });
}

void PopupRebornViewV2::StartRebornCountDown(float seconds, std::function<void()> onTimeOut)
{
    static constexpr Color colors[] = {{0, 1, 0, 1}, {1, 0.92156863f, 0.015686275f, 1}, {1, 0, 0, 1}};
    // The old sequence has to end first, or its time-out could still fire after the new one has
    // begun.
    StopCountDown();
    _rebornTimerAnimation = Sequence(*this);
    _rebornTimerAnimation.Append(Tween::Make(
        *this, seconds, [] {},
        [this, seconds](float part)
        {
            _fillImage->SetFillAmount(part);
            // Cuts off the fraction: of 10 seconds, a quarter in, 7.501 shows as 7. The small
            // addition saves a whole number that rounding left slightly too low.
            ShowTime(int(seconds * (1 - part) + 0.001f));
        }).SetEase(Ease::Linear));
    // The colours run beside the fill, each for 0.3 of the time. With 10 seconds the image turns
    // green until 3, yellow until 6 and red until 9, and stays red for the last second.
    float at = 0;
    for (const Color& color : colors)
    {
        _rebornTimerAnimation.Insert(at,
            Tween::To(
                *this, [this] { return _fillImage->GetColor(); }, [this](Color value) { _fillImage->SetColor(value); },
                color, 0.3f * seconds));
        at += 0.3f * seconds;
    }
    // Set on the whole sequence, whose longest part is the fill, so the callback comes after the
    // full time.
    _rebornTimerAnimation.OnComplete(std::move(onTimeOut));
}

void PopupRebornViewV2::ShowTime(int seconds)
{
    _timerText->SetText(std::to_string(seconds));
    // The warning repeats the seconds of the timer, as the advert starts by itself at zero.
    _adsWarningText->SetText(Localisation::Format(Localisation::Get("POP_TEXT_START_ADS2"), {seconds}));
}

void PopupRebornViewV2::EnableRebornForAds(bool isEnabled)
{
    // Two layouts that exclude each other: apples beside the advert with its warning, or the
    // central button for apples alone.
    _rebornButton->GetObject().SetActive(isEnabled);
    _adsButton->GetObject().SetActive(isEnabled);
    _adsWarningText->GetObject().SetActive(isEnabled);
    _rebornButtonCenter->GetObject().SetActive(!isEnabled);
}

void PopupRebornViewV2::SetPriceText(const std::string& text)
{
    // Both labels are filled, because the layout may change during the opening without the price
    // being set again.
    _rebornPriceLeftText->SetText(text);
    _rebornPriceCenterText->SetText(text);
}

PopupRebornV2::PopupRebornV2(RebornHandler& rebornHandler, PopupRebornViewV2& view, ::IWindowHandler& windowHandler,
    RewardedAdvert& rewardedAdvert, IApplesHolder& applesHolder, AnalyticProvider& analyticProvider,
    IInternetStatus& internetStatus, PlayerControllerNew& playerController)
    : Extends(view, windowHandler)
    , _rebornHandler(rebornHandler)
    , _payment(windowHandler, rewardedAdvert, applesHolder)
    , _analyticProvider(analyticProvider)
    , _internetStatus(internetStatus)
    , _playerController(playerController)
{
}

void PopupRebornV2::Open(const std::any& openData)
{
    // Both flags belong to one opening; a left-over _hasTimedOut would turn the first failed
    // advert into a Reload.
    _isDecided = _hasTimedOut = false;
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    if (const auto* data = std::any_cast<RebornOpenData>(&openData))
    {
        _openData = *data;
        if (_openData.OnOpenAdditional)
            _openData.OnOpenAdditional();
    }
    _rebornHandler.RebornStart();
    // Before the listener and the count-down are set up, so a window that closes at once leaves
    // neither behind.
    if (CloseIfUnavailable())
        return;
    if (_openData.Source)
        Opening.Listen(_openData.Source->OnRebornAvailabilityChange, this, &PopupRebornV2::WatchSource);
    // Internet is asked for here to choose the layout, and again in OnTimeOut, since it may have
    // changed by then.
    ConcreteView.EnableRebornForAds(_internetStatus.HasInternet());
    ConcreteView.SetPriceText(std::to_string(Const::DEFAULT_REBORN_PRICE));
    ConcreteView.StartRebornCountDown(Const::DEFAULT_REBORN_TIME, [this] { OnTimeOut(); });
    Opening.AtEnd([this] { ConcreteView.StopCountDown(); });
}

void PopupRebornV2::OnClose()
{
    // Neither freed nor sent back by a decision, the player is released here unless he is gone.
    if (!_isDecided && !_playerController.IsGone())
        _playerController.UnCatch();
}

bool PopupRebornV2::CloseIfUnavailable()
{
    if (!_openData.Source || _openData.Source->IsRebornAvailable())
        return false;
    CloseWindow();
    return true;
}

void PopupRebornV2::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::LeftApples:
        case BtnType::CenterApples:
            TellButton(_analyticProvider, Type(), ButtonId::Apples);
            // The same constant as the price shown in Open; the two have to change together.
            return _payment.TakeApples(Const::DEFAULT_REBORN_PRICE, [this] { Reborn(); });
        case BtnType::ForAds:
            TellButton(_analyticProvider, Type(), ButtonId::ADS);
            ShowAds();
            return;
        case BtnType::Close:
            TellButton(_analyticProvider, Type(), ButtonId::Close);
            return Reload();
    }
}

void PopupRebornV2::OnTimeOut()
{
    // Tells ShowAds that no time is left to return to if the advert fails.
    _hasTimedOut = true;
    if (_internetStatus.HasInternet())
        ShowAds();
    else
        Reload();
}

Task<> PopupRebornV2::ShowAds()
{
    // Stops the time for an advert started by a click, so that OnTimeOut cannot start another
    // meanwhile.
    ConcreteView.PauseCountDown(true);
    const auto isWanted = [this] { return Opening.IsOpen() && !_isDecided; };
    if (co_await _payment.Watch(true, isWanted))
        co_return Reborn();
    // The window was closed or the choice made while the advert was pending: its end has been
    // dealt with, and a Reload now would be a second one.
    if (!isWanted())
        co_return;
    // After the time-out a failed advert costs the player his chance; before it, he keeps the
    // remaining seconds.
    if (_hasTimedOut)
        co_return Reload();
    ConcreteView.EnableRebornForAds(false); // apples are left
    ConcreteView.PauseCountDown(false);
}

void PopupRebornV2::Reload()
{
    // Set before CloseWindow, because OnClose reads it.
    _isDecided = true;
    if (_openData.OnTimeOutReplaceBase)
        _openData.OnTimeOutReplaceBase();
    else
        _rebornHandler.Reload();
    CloseWindow();
}

void PopupRebornV2::Reborn()
{
    _isDecided = true;
    // Stopped before the callbacks run, so that the time-out cannot come after the player has been
    // freed.
    ConcreteView.StopCountDown();
    if (_openData.OnTimeOutCanceledAdditional)
        _openData.OnTimeOutCanceledAdditional();
    _rebornHandler.Reborn();
    CloseWindow();
}
