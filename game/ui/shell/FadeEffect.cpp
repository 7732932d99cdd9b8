/*
 * Slides two black bars in or out by moving their anchors over a given time.
 */
#include "game/ui/shell/FadeEffect.h"

REGISTER_COMPONENT(FadeEffectView)

void FadeEffectView::SetMask(float value)
{
    // With a height of 0.11, a value of 0.5 gives bars of 0.055, the top one from 0.945 to 1.
    const float height = _height * (1 - value);
    _top->SetAnchors({0, 1 - height}, {1, 1});
    _bottom->SetAnchors({0, 0}, {1, height});
}

void FadeEffect::Open(const std::any& openData)
{
    const auto* data = std::any_cast<FadeEffectData>(&openData);
    Opening.Run(Fade(data == nullptr ? FadeEffectData() : *data));
}

Task<> FadeEffect::Fade(FadeEffectData data)
{
    for (float time = 0; time < data.Duration;)
    {
        time += float(FrameLoop::Current().GetClock().realStep);
        ConcreteView.SetMask(Lerp(data.From, data.To, std::min(time / data.Duration, 1.0f)));
        co_await NextFrame();
    }
    // Sets the exact end value, also for a duration of 0, which skips the loop and its division.
    ConcreteView.SetMask(data.To);
    if (data.Callback)
        data.Callback();
    if (data.Destroy)
        WindowHandler.CloseWindow(Type());
}
