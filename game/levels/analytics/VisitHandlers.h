#pragma once

#include "game/levels/analytics/ProgressEvents.h"
#include "game/minigames/MinigameEvents.h"
#include "game/ui/framework/IWindowHandler.h"

class MinigamesMediator;
class SceneController;

class SceneLoadedAnalyticHandler : public Implements<ISceneLoadedDesignAe::IAnalyticsHandler>
{
public:
    explicit SceneLoadedAnalyticHandler(SceneController& sceneController);
    void Handle(std::string scene) override;
};

// A scene that starts again is no transition.
class SceneTransitionAnalyticHandler : public Implements<ISceneTransitionDesignAe::IAnalyticsHandler>
{
public:
    explicit SceneTransitionAnalyticHandler(SceneController& sceneController);
    void Handle(std::string from, std::string to) override;
};

// Games in a scene of their own publish their wins; those in windows are watched here. The time of a window's game
// includes earlier tries.
class MinigameCompleteDesignAnalyticHandler : public Implements<IMinigameCompleteDesignAe::IAnalyticsHandler>
{
public:
    MinigameCompleteDesignAnalyticHandler(IWindowHandler& windowHandler, MinigamesMediator& minigamesMediator);
    void Handle(std::string game, long long elapsedTime) override;

private:
    struct MinigameWindowActivityData
    {
        std::int64_t LastOpenTime = 0, ActiveTime = 0; // ticks
    };
    void OnWindowOpened(WindowType type);
    void AddActiveTime(WindowType type);
    void OnMinigameComplete(WindowType type);

    std::map<WindowType, MinigameWindowActivityData> _minigamesWindowActivityData;
};
