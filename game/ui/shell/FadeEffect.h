#pragma once

#include "engine/ui/RectTransform.h"
#include "game/core/helpers/FadeEffectData.h"
#include "game/ui/framework/Controller.h"

class FadeEffect;

// Black bars at the top and the bottom of the screen.
class FadeEffectView : public ViewUi<FadeEffect>
{
public:
    void SetMask(float value); // 1: nothing is covered, 0: the bars stand

private:
    Ref<RectTransform> _top, _bottom;
    float _height = 0.11f; // of each bar, in parts of the screen
    BOOST_DESCRIBE_CLASS(FadeEffectView, (ScenarioView), (), (), (_top, _bottom, _height))
};

// Moves the mask from one value to another, also while the game is paused, and leaves it there: whoever opened the
// window closes it, unless its data says "Destroy".
class FadeEffect : public Extends<Controller<FadeEffectView>>
{
public:
    using OpenData = FadeEffectData;
    using Extends::Extends;
    void Open(const std::any& openData) override;
    void OnClose() override { ConcreteView.SetMask(1); }

private:
    Task<> Fade(FadeEffectData data);
};
