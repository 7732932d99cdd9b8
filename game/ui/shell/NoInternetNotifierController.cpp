/*
 * Drives the offline sign, an icon and a progress image that always share one alpha. Starting
 * fades both in while the progress fills, then calls the owner back; stopping fades them out and
 * hides them. A click publishes an analytics event and opens the info window. The tweens use the
 * real clock, so they go on while the game is paused.
 */
#include "game/ui/shell/NoInternetNotifierController.h"

#include "game/core/flow/SceneController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(NoInternetNotifierController)

void NoInternetNotifierController::OnWake()
{
    View::OnWake();
    Show(false);
}

void NoInternetNotifierController::OnPush()
{
    // Tweens are killed before the view returns to the pool, so none goes on changing it there.
    Tween::Kill(*this);
    Show(false);
    SetAlpha(1);
    View::OnPush();
}

void NoInternetNotifierController::OnPointerClick(const PointerEvent&)
{
    const auto variation = _sceneController->IsMainMenu() ? NoInternetVariation::Menu : NoInternetVariation::Game;
    _analyticProvider->GetEvent<IWindowButtonWithValuesDesignAe>().Publish(
        WindowType::NoInternetNotifier, ButtonId::NoInternet, std::vector<std::string>{Records::EnumToText(variation)});
    _windowHandler->OpenWindow(WindowType::NoInternetInfo);
}

void NoInternetNotifierController::StartNoInternetProgress(std::function<void()> onProgressEnd)
{
    Show(true);
    SetImagesAlpha(0);
    _noInternetProgress->SetFillAmount(0);
    _noInternetProgressSeq.Kill();
    // This has to come before the progress tween is made: Fade kills every tween on this object
    // and would take the new one with it.
    Fade(1);
    _noInternetProgressSeq = Tween::Make(
        *this, _progressTime, [] {}, [this](float part) { _noInternetProgress->SetFillAmount(part); });
    _noInternetProgressSeq.SetEase(Ease::Linear).SetClock(TweenClock::Real).OnComplete(std::move(onProgressEnd));
}

void NoInternetNotifierController::StopNoInternetProgress()
{
    _noInternetProgressSeq.Kill();
    // The fade-out is kept in the same member, so a start in its midst kills it, together with the
    // Show(false) waiting at its end.
    _noInternetProgressSeq = Fade(0);
    _noInternetProgressSeq.OnComplete([this] { Show(false); });
}

void NoInternetNotifierController::ShowNotifierImmediately()
{
    Show(true);
    SetImagesAlpha(1);
    _noInternetProgress->SetFillAmount(1);
}

void NoInternetNotifierController::Show(bool isShown)
{
    _noInternetIcon->GetObject().SetActive(isShown);
    _noInternetProgress->GetObject().SetActive(isShown);
}

void NoInternetNotifierController::SetImagesAlpha(float alpha)
{
    _noInternetIcon->SetAlpha(alpha);
    _noInternetProgress->SetAlpha(alpha);
}

Tween NoInternetNotifierController::Fade(float to)
{
    Tween::Kill(*this);
    // Starts from the icon's present alpha, so a sign stopped at 0.5 fades from 0.5.
    const Tween fade = Tween::To(
        *this, [this] { return _noInternetIcon->GetColor().a; }, [this](float alpha) { SetImagesAlpha(alpha); }, to,
        noInternetProgreessFadeTime);
    fade.SetClock(TweenClock::Real);
    return fade;
}
