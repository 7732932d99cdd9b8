#pragma once

#include <functional>

class Graphic;
class Transform;

// How popups come and go, also while the game is paused. The tint is the shade behind the window.
namespace UiScenarioHelper
{
    using Callback = std::function<void()>;
    void ScaleFadeIn(Graphic& tint, Transform& windowRoot, float time, Callback onComplete = {});
    void ScaleFadeOut(Graphic& tint, Transform& windowRoot, float time, Callback onComplete = {}); // twice the time
    void FadeIn(Graphic& tint, float time, float targetAlpha, Callback onComplete = {});
    void FadeOut(Graphic& tint, float time, Callback onComplete = {});
}
namespace ViewUiHelper = UiScenarioHelper; // pooled views say so
