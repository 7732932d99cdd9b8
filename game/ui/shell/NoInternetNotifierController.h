#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointers.h"
#include "game/ui/framework/View.h"

class AnalyticProvider;
class SceneController;
struct IWindowHandler;

enum class NoInternetVariation
{
    Menu = 0,
    Game = 1
};
BOOST_DESCRIBE_ENUM(NoInternetVariation, Menu, Game)

// The sign on a control that has lost the internet. It fills for a while, then the control goes; a tap explains it. It
// hears taps itself, since what lies on a switched-off control can't be a button.
class NoInternetNotifierController : public View, public IPointerClick
{
public:
    void OnWake() override;
    void OnPush() override;
    void OnPointerClick(const PointerEvent& event) override;
    void StartNoInternetProgress(std::function<void()> onProgressEnd);
    void StopNoInternetProgress();
    void ShowNotifierImmediately();
    void SetAlpha(float alpha) { _canvasGroup->SetAlpha(alpha); }
    float FadeTime() const { return noInternetProgreessFadeTime; }

private:
    void Show(bool isShown);
    void SetImagesAlpha(float alpha);
    Tween Fade(float to);

    Ref<Image> _noInternetIcon, _noInternetProgress;
    Ref<CanvasGroup> _canvasGroup;
    float noInternetProgreessFadeTime = 2; // seconds
    float _progressTime = 10;
    Tween _noInternetProgressSeq;
    Service<IWindowHandler> _windowHandler{this};
    Service<AnalyticProvider> _analyticProvider{this};
    Service<SceneController> _sceneController{this};
    BOOST_DESCRIBE_CLASS(NoInternetNotifierController, (View), (), (),
        (_noInternetIcon, _noInternetProgress, _canvasGroup, noInternetProgreessFadeTime, _progressTime))
};
