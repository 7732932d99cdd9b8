#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/ui/framework/View.h"

class Button;
class CanvasGroup;
class NoInternetDisablerFactory;
class NoInternetDisablerUI;
class Text;
class UiTimerController;

// The icon of an event that runs for a while: a red dot says that there is news, the label how long it lasts. It takes
// the size of the place that it is put into.
class GameEventHudVariantView : public View
{
public:
    GameEventHudVariantView();
    ~GameEventHudVariantView() override;
    void OnWake() override;
    void OnPop() override;
    void OnPush() override;

    const Ref<::Button>& Button() const { return button; }
    void SetNotifier(bool isShown) { redNotifyDot->SetActive(isShown); }
    void SetEndTimer(DateTime end);
    void SetOpacity(float opacity);

private:
    Ref<::Button> button;
    Ref<SceneObject> redNotifyDot;
    Ref<Text> labelTimer; // none: its end isn't shown
    Ref<CanvasGroup> canvasGroup;
    std::unique_ptr<UiTimerController> _timerController;
    std::unique_ptr<NoInternetDisablerUI> _noInternetDisablerUI;
    Service<NoInternetDisablerFactory> _noInternetDisablerFactory{this};
    Service<TimeHelper> _timeHelper{this};
    BOOST_DESCRIBE_CLASS(GameEventHudVariantView, (View), (), (), (button, redNotifyDot, labelTimer, canvasGroup))
};
