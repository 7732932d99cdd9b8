/*
 * Lays noise over a map when the connection is lost and clears it when it returns, in step with
 * the notifier. OnStart applies the present state without a fade, since the signal reports only
 * later changes; after that, the end of the notifier's progress starts the fade to full noise.
 */
#include "game/ui/shell/MinimapNoInternetDisabler.h"

#include "engine/ui/Canvas.h"
#include "game/services/InternetCheckerController.h"

REGISTER_COMPONENT(MinimapNoInternetDisabler)

void MinimapNoInternetDisabler::OnStart()
{
    _internetCheckerController->OnInternetStatusChange.Add(
        this, &MinimapNoInternetDisabler::ReactOnInternetStatusChange);
    const bool isOffline = !_internetCheckerController->HasInternet();
    _noiceEffectGroup->GetObject().SetActive(isOffline);
    _noiceEffectGroup->SetAlpha(isOffline ? 1 : 0);
    if (isOffline)
        _nointernetNotifier->ShowNotifierImmediately();
}

void MinimapNoInternetDisabler::OnDestroy() { Tween::Kill(*this); }

void MinimapNoInternetDisabler::ReactOnInternetStatusChange(bool hasInternet)
{
    if (hasInternet)
    {
        _nointernetNotifier->StopNoInternetProgress();
        return Fade(0, [this] { _noiceEffectGroup->GetObject().SetActive(false); });
    }
    // A fade-out may still be running, and its completion would switch off the group that is
    // switched on here.
    Tween::Kill(*this);
    _noiceEffectGroup->GetObject().SetActive(true);
    _noiceEffectGroup->SetAlpha(0);
    // The progress may end after this component is gone, so the callback holds a Ref and tests it.
    const Ref<MinimapNoInternetDisabler> self = *this;
    _nointernetNotifier->StartNoInternetProgress(
        [self]
        {
            if (self)
                self->Fade(1);
        });
}

void MinimapNoInternetDisabler::Fade(float alpha, std::function<void()> then)
{
    // Each fade starts from the present alpha: one interrupted at 0.4 goes on from 0.4 without a
    // jump.
    Tween::Kill(*this);
    Tween::To(
        *this, [this] { return _noiceEffectGroup->GetAlpha(); },
        [this](float value) { _noiceEffectGroup->SetAlpha(value); }, alpha, _nointernetNotifier->FadeTime())
        .SetClock(TweenClock::Real)
        .OnComplete(std::move(then));
}
