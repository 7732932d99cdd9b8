#include "game/levels/analytics/VisitHandlers.h"

#include "game/core/flow/SceneController.h"
#include "game/level/MinigamesMediator.h"
#include "game/services/analytics/AnalyticHelpers.h"
#include "game/services/analytics/SendAnalytics.h"

SceneLoadedAnalyticHandler::SceneLoadedAnalyticHandler(SceneController& sceneController)
{
    sceneController.ActiveSceneChanged.Add(
        this, [this, &sceneController] { Handle(sceneController.ActiveSceneName()); });
}

void SceneLoadedAnalyticHandler::Handle(std::string scene) { SendAnalytics(EventId::SceneLoaded, {{"Scene", scene}}); }

SceneTransitionAnalyticHandler::SceneTransitionAnalyticHandler(SceneController& sceneController)
{
    sceneController.ActiveSceneChanged.Add(this,
        [this, &sceneController]
        {
            if (sceneController.ActiveSceneName() != sceneController.LastSceneName())
                Handle(sceneController.LastSceneName(), sceneController.ActiveSceneName());
        });
}

void SceneTransitionAnalyticHandler::Handle(std::string from, std::string to)
{
    SendAnalytics(EventId::SceneTransition, {{"From", from}, {"To", to}});
}

MinigameCompleteDesignAnalyticHandler::MinigameCompleteDesignAnalyticHandler(
    IWindowHandler& windowHandler, MinigamesMediator& minigamesMediator)
{
    windowHandler.OpenWindowEvent().Add(this, &MinigameCompleteDesignAnalyticHandler::OnWindowOpened);
    windowHandler.CloseWindowEvent().Add(this, &MinigameCompleteDesignAnalyticHandler::AddActiveTime);
    minigamesMediator.OnMiniGameComplete.Add(this, &MinigameCompleteDesignAnalyticHandler::OnMinigameComplete);
}

void MinigameCompleteDesignAnalyticHandler::Handle(std::string game, long long elapsedTime)
{
    SendAnalytics(EventId::MiniGameComplete,
        {{"Name", game}, {"Duration", std::to_string(AnalyticTime::WholeSeconds(elapsedTime))}});
}

void MinigameCompleteDesignAnalyticHandler::OnWindowOpened(WindowType type)
{
    const auto& windows = MinigamesMediator::MinigameWindows;
    if (std::find(windows.begin(), windows.end(), type) != windows.end())
        _minigamesWindowActivityData[type].LastOpenTime = AnalyticTime::Now();
}

void MinigameCompleteDesignAnalyticHandler::AddActiveTime(WindowType type)
{
    if (const auto found = _minigamesWindowActivityData.find(type); found != _minigamesWindowActivityData.end())
        found->second.ActiveTime += AnalyticTime::Now() - found->second.LastOpenTime;
}

void MinigameCompleteDesignAnalyticHandler::OnMinigameComplete(WindowType type)
{
    if (!_minigamesWindowActivityData.contains(type))
        return;
    AddActiveTime(type);
    Handle(ToString(type), _minigamesWindowActivityData[type].ActiveTime);
}
