#pragma once

#include "game/ui/shell/NoInternetNotifierController.h"

struct IInternetStatus;

// Covers a map with noise while the game is offline, a moment after the sign in the scene has begun to fill.
class MinimapNoInternetDisabler : public Component
{
public:
    void OnStart() override;
    void OnDestroy() override;

private:
    void ReactOnInternetStatusChange(bool hasInternet);
    void Fade(float alpha, std::function<void()> then = {});

    Ref<CanvasGroup> _noiceEffectGroup;
    Ref<NoInternetNotifierController> _nointernetNotifier;
    Service<IInternetStatus> _internetCheckerController{this};
    BOOST_DESCRIBE_CLASS(MinimapNoInternetDisabler, (), (), (), (_noiceEffectGroup, _nointernetNotifier))
};
