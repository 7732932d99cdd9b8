#pragma once

#include "game/core/flow/SceneController.h"
#include "game/core/input/InputManagerBase.h"
#include "game/minigames/FacadeMinigame.h"
#include "game/player/PlayerStateHolder.h"
#include "game/quests/conditions/WatchingCondition.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/ui/framework/WindowTypeName.h"

class MinigamesMediator;
struct IWindowHandler;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// Conditions of the player and of the game around the level.

struct HasPropertyCondition : WatchingCondition<QuestPropertyDataHolder>
{
    HasPropertyCondition(std::string propertyName, QuestPropertyDataHolder& questPropertyDataHolder);
};
struct IsPlayerHasStateCondition : WatchingCondition<PlayerStateHolder> // every flag of it
{
    IsPlayerHasStateCondition(PlayerState state, PlayerStateHolder& playerStateHolder);
};
struct IsPreviousSceneCondition : WatchingCondition<SceneController>
{
    IsPreviousSceneCondition(SceneController& sceneController, std::string sceneName);
};

// True once somebody triggers it, and for good.
class CustomTriggerCondition : public QuestCondition
{
public:
    void Trigger() { SetState(true); }

protected:
    void StartTracking() override {}
    void StopTracking() override {}
};

// That window mini-game was completed since tracking began.
class HasMinigameCompleteCondition : public QuestCondition
{
public:
    HasMinigameCompleteCondition(WindowType windowType, MinigamesMediator& minigamesMediator);

protected:
    void StartTracking() override;
    void StopTracking() override;

private:
    void OnMiniGameComplete(WindowType windowType);
    WindowType _windowType;
    MinigamesMediator& _minigamesMediator;
};

// The player has moved that axis since tracking began.
class InputAxisChangedCondition : public QuestCondition
{
public:
    InputAxisChangedCondition(InputManagerBase& inputManager, InputManagerAxis axis);

protected:
    void StartTracking() override;
    void StopTracking() override;

private:
    void OnAxis(float) { SetState(true); }
    InputManagerBase& _inputManager;
    InputManagerAxis _axis;
};

// The configuration allows that mini-game; read when tracking begins.
class IsMinigameEnableCondition : public QuestCondition
{
public:
    IsMinigameEnableCondition(FacadeMinigame type, GameScripts::Configs::IConfigHolder& configHolder);
    bool IsMinigameEnabled() const;

protected:
    void StartTracking() override { SetState(IsMinigameEnabled()); }
    void StopTracking() override {}

private:
    FacadeMinigame _type;
    GameScripts::Configs::IConfigHolder& _configHolder;
};

// That window was open when tracking began, or has opened since.
class IsWindowOpenCondition : public QuestCondition
{
public:
    IsWindowOpenCondition(WindowType windowType, IWindowHandler& windowHandler);

protected:
    void StartTracking() override;
    void StopTracking() override;

private:
    void OnOpenWindow(WindowType windowType);
    WindowType _windowType;
    IWindowHandler& _windowHandler;
};

// So many seconds of game time have passed since tracking began: with 0 it is true at once.
class TimerCondition : public QuestCondition
{
public:
    explicit TimerCondition(float time)
        : _time(time)
    {
    }

protected:
    void StartTracking() override { _run.emplace(Run()); }
    void StopTracking() override;

private:
    Task<> Run();
    float _time;
    std::optional<Task<>> _run;
};
