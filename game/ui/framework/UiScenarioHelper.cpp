/*
 * Animates a window's scale and its tint's alpha. Each function builds a tween on the tint and
 * passes it to Finish, which sets the clock and attaches the callback. They return while the
 * animation still runs, so the tint and the window root have to outlast it.
 */
#include "game/ui/framework/UiScenarioHelper.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Graphic.h"

namespace
{
    // Starts from the alpha the tint has when the tween runs, and changes no other part of the
    // colour.
    Tween Fade(Graphic& tint, float alpha, float time)
    {
        return Tween::To<float>(
            tint, [&tint] { return tint.GetColor().a; }, [&tint](float value) { tint.SetAlpha(value); }, alpha, time);
    }

    // The real clock goes on while game time stands still, without which a popup opened during a
    // pause would never appear.
    void Finish(const Tween& tween, UiScenarioHelper::Callback onComplete)
    {
        tween.SetClock(TweenClock::Real);
        if (onComplete)
            tween.OnComplete(std::move(onComplete));
    }
}

void UiScenarioHelper::ScaleFadeIn(Graphic& tint, Transform& windowRoot, float time, Callback onComplete)
{
    Tween::Kill(tint, true); // closed and opened again on the way: it is as dark as ever
    // Has to be read before the alpha is set to 0 below: a tint at 0.6 drops to 0 and is faded
    // back to 0.6.
    const float targetAlpha = tint.GetColor().a;
    windowRoot.SetLocalScale({});
    tint.SetAlpha(0);
    Sequence sequence(tint);
    // Join runs the fade alongside the scaling, so the whole takes one time span.
    sequence.Append(Tween::Scale(windowRoot, Vector3::one, time)).Join(Fade(tint, targetAlpha, time));
    Finish(sequence, std::move(onComplete));
}

void UiScenarioHelper::ScaleFadeOut(Graphic& tint, Transform& windowRoot, float time, Callback onComplete)
{
    Sequence sequence(tint);
    // Two Appends run one after the other: the shade goes once the window has shrunk, and with a
    // time of 0.25 the callback comes after 0.5.
    sequence.Append(Tween::Scale(windowRoot, {}, time)).Append(Fade(tint, 0, time));
    Finish(sequence, std::move(onComplete));
}

void UiScenarioHelper::FadeIn(Graphic& tint, float time, float targetAlpha, Callback onComplete)
{
    tint.SetAlpha(0);
    Finish(Fade(tint, targetAlpha, time), std::move(onComplete));
}

void UiScenarioHelper::FadeOut(Graphic& tint, float time, Callback onComplete)
{
    Finish(Fade(tint, 0, time), std::move(onComplete));
}
