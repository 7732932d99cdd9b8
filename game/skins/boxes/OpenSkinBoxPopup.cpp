/*
 * Shows the offer of a box and passes the answer on. When the view comes up, its background
 * darkens and then the panel springs to full size. A click travels as one event with a BtnType to
 * the controller, which closes the popup and either opens the box or lets SkinsController go on
 * with the boxes that remain.
 */
#include "game/skins/boxes/OpenSkinBoxPopup.h"

#include "engine/animation/Tween.h"
#include "game/skins/SkinboxOpenController.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/WindowEvents.h"

using namespace OpenSkinBoxPopupEvents;

REGISTER_COMPONENT(OpenSkinBoxPopupView)

Task<> OpenSkinBoxPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    for (const Ref<Button>& button : {saveSkinBoxBtn, closeSkinBoxBtn, blackSkinBoxBtn})
        OnClick(button, [this] { Event1(BtnType::Close); });
    OnClick(openSkinBoxBtn, [this] { Event1(BtnType::Open); });
}

Task<> OpenSkinBoxPopupView::OnPop()
{
    co_await ScenarioView::OnPop();
    panel->SetLocalScale({});
    blackImage->SetAlpha(0);
    // Ends a show still running from an earlier pop, which would write to the same scale and
    // alpha.
    Tween::Kill(*this);
    Sequence show(*this);
    show.Append(Tween::To(
        *blackImage, [this] { return blackImage->GetColor().a; }, [this](float alpha) { blackImage->SetAlpha(alpha); },
        FadeValue, FadeDuration));
    Tween grow = Tween::Scale(*panel, Vector3::one, ScaleDuration);
    grow.SetEase(Ease::OutElastic).SetDelay(ScaleDelay);
    // Joined to the fade, so both start together, but the delay of 0.5 holds the growth back until
    // the fade of 0.5 is over; the whole show takes 1.6 seconds.
    show.Join(grow);
    show.SetClock(TweenClock::Real);
}

OpenSkinBoxPopup::OpenSkinBoxPopup(OpenSkinBoxPopupView& view, ::IWindowHandler& windowHandler,
    SkinsController& skinsController, SkinboxOpenController& skinboxOpenController, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _skinsController(skinsController)
    , _skinboxOpenController(skinboxOpenController)
    , _analyticProvider(analyticProvider)
{
}

void OpenSkinBoxPopup::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    Close();
    if (button == BtnType::Open)
        _skinboxOpenController.OpenSkinbox();
    else
        _skinsController.TryOpenRemainingSkinboxes();
    TellButton(_analyticProvider, Type(), button == BtnType::Open ? ButtonId::Open : ButtonId::Save);
}
