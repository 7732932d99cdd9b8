/*
 * Runs the popup that asks for a rating. The view turns its three buttons into one event that
 * carries the button's kind; the controller notes the answer, closes, reports the click and, for
 * Rate, opens the link. The stars and the watch on the internet are both started through Opening.
 */
#include "game/menu/RateUs.h"

#include "engine/animation/Tween.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Controls.h"
#include "game/core/constants/Const.h"
#include "game/core/helpers/UrlHelper.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/WindowEvents.h"

using RateUsEvents::BtnType;

REGISTER_COMPONENT(RateUsView)

Task<> RateUsView::Initialize()
{
    OnClick(rateBtn, [this] { Event1(BtnType::Rate); });
    OnClick(laterBtn, [this] { Event1(BtnType::Later); });
    OnClick(_closeBtn, [this] { Event1(BtnType::Close); });
    co_return;
}

Task<> RateUsView::ShowStars()
{
    constexpr float startScale = 2, seconds = 0.7f;
    // Hidden first, or stars left from an earlier showing would stand there during the fade.
    for (const Ref<SceneObject>& star : _stars)
        star->SetActive(false);
    UiScenarioHelper::ScaleFadeIn(*_tint, *_windowRoot, Const::PopupFadeInOutTime);
    // The fade isn't awaited itself, so its length is waited out here, with half a second more
    // before the first star.
    co_await RealSeconds(Const::PopupFadeInOutTime + 0.5);
    for (const Ref<SceneObject>& star : _stars)
    {
        star->SetActive(true);
        star->SetLocalScale({startScale, startScale, 0});
        // A star shrinks from double size for 0.7 seconds while the next starts after 0.3, so up
        // to three move at once.
        Tween::Scale(*star, Vector3::one, seconds).SetEase(Ease::OutExpo).SetClock(TweenClock::Real);
        co_await RealSeconds(0.3);
    }
}

RateUs::RateUs(RateUsView& view, ::IWindowHandler& windowHandler, IInternetStatus& internetStatus,
    AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _internetStatus(internetStatus)
    , _analyticProvider(analyticProvider)
{
}

void RateUs::Open(const std::any&)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    Opening.Listen(_internetStatus.OnInternetStatusChange, this, &RateUs::OnInternetStatusChange);
    Opening.Run(ConcreteView.ShowStars());
}

void RateUs::OnInternetStatusChange(bool hasInternet)
{
    if (!hasInternet)
        Close();
}

void RateUs::OnEvent(EventTag<RateUsEvents::IBtnClick>, BtnType button)
{
    // Later and Close leave the mark as it was.
    if (button == BtnType::Rate)
        Preferences::SetInt("Rated", 1);
    Close();
    const ButtonId id = button == BtnType::Rate ? ButtonId::Rate
        : button == BtnType::Later              ? ButtonId::Later
                                                : ButtonId::Close;
    TellButton(_analyticProvider, Type(), id);
    if (button == BtnType::Rate)
        Links::Open(UrlHelper::GetRateUsUrl());
}
