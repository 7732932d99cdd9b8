#include "game/quests/conditions/GameConditions.h"

#include "game/data/configuration/ConfigHolder.h"
#include "game/level/MinigamesMediator.h"
#include "game/quests/engine/ConditionNode.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

HasPropertyCondition::HasPropertyCondition(std::string propertyName, QuestPropertyDataHolder& questPropertyDataHolder)
    : WatchingCondition(
        &questPropertyDataHolder, {&QuestPropertyDataHolder::OnUpdate},
        [name = std::move(propertyName)](auto& properties) { return properties.HasProperty(name); }, FollowsFromTrue)
{
}
IsPlayerHasStateCondition::IsPlayerHasStateCondition(PlayerState state, PlayerStateHolder& playerStateHolder)
    : WatchingCondition(
        &playerStateHolder, {&PlayerStateHolder::OnStateChange},
        [state](auto& player) { return player.HasState(state); }, FollowsFromTrue)
{
}
IsPreviousSceneCondition::IsPreviousSceneCondition(SceneController& sceneController, std::string sceneName)
    : WatchingCondition(
        &sceneController, {&SceneController::ActiveSceneChanged},
        [name = std::move(sceneName)](auto& scenes) { return scenes.LastSceneName() == name; }, FollowsFromTrue)
{
}

HasMinigameCompleteCondition::HasMinigameCompleteCondition(WindowType windowType, MinigamesMediator& minigamesMediator)
    : _windowType(windowType)
    , _minigamesMediator(minigamesMediator)
{
}

void HasMinigameCompleteCondition::StartTracking()
{
    SetState(false);
    _minigamesMediator.OnMiniGameComplete.Add(this, &HasMinigameCompleteCondition::OnMiniGameComplete);
}

void HasMinigameCompleteCondition::StopTracking()
{
    _minigamesMediator.OnMiniGameComplete.Remove(this, &HasMinigameCompleteCondition::OnMiniGameComplete);
}

void HasMinigameCompleteCondition::OnMiniGameComplete(WindowType windowType)
{
    if (windowType == _windowType)
        SetState(true);
}

InputAxisChangedCondition::InputAxisChangedCondition(InputManagerBase& inputManager, InputManagerAxis axis)
    : _inputManager(inputManager)
    , _axis(axis)
{
}

void InputAxisChangedCondition::StartTracking()
{
    SetState(false);
    _inputManager.SubscribeAxis(_axis, this, &InputAxisChangedCondition::OnAxis);
}

void InputAxisChangedCondition::StopTracking()
{
    _inputManager.UnSubscribeAxis(_axis, this, &InputAxisChangedCondition::OnAxis);
}

IsMinigameEnableCondition::IsMinigameEnableCondition(
    FacadeMinigame type, GameScripts::Configs::IConfigHolder& configHolder)
    : _type(type)
    , _configHolder(configHolder)
{
}

bool IsMinigameEnableCondition::IsMinigameEnabled() const
{
    return _type != FacadeMinigame::Crane || _configHolder.AbConfig().activateCraneMinigame;
}

IsWindowOpenCondition::IsWindowOpenCondition(WindowType windowType, IWindowHandler& windowHandler)
    : _windowType(windowType)
    , _windowHandler(windowHandler)
{
}

void IsWindowOpenCondition::StartTracking()
{
    if (_windowHandler.IsOpen(_windowType))
        SetState(true);
    else
        _windowHandler.OpenWindowEvent().Add(this, &IsWindowOpenCondition::OnOpenWindow);
}

void IsWindowOpenCondition::StopTracking()
{
    _windowHandler.OpenWindowEvent().Remove(this, &IsWindowOpenCondition::OnOpenWindow);
}

void IsWindowOpenCondition::OnOpenWindow(WindowType windowType)
{
    if (windowType == _windowType)
        SetState(true);
}

Task<> TimerCondition::Run()
{
    if (_time > 0)
        co_await Seconds(_time);
    SetState(true);
}

void TimerCondition::StopTracking()
{
    if (_run.has_value() && !_run->IsDone())
        _run->Drop();
    _run.reset();
}

namespace
{
    class CustomTriggerConditionNode : public ConditionNode<CustomTriggerCondition>
    {
        FlowIn _trigger{this, "Trigger", [this](Flow) { GetCondition().Trigger(); }};
    };
    REGISTER_NODE(CustomTriggerConditionNode)

    struct HasMinigameCompleteConditionNode : ConditionNode<HasMinigameCompleteCondition, WindowType>
    {
        HasMinigameCompleteConditionNode()
            : ConditionNode("windowType")
        {
        }
    };
    REGISTER_NODE(HasMinigameCompleteConditionNode)

    struct HasPropertyConditionNode : ConditionNode<HasPropertyCondition, std::string>
    {
        HasPropertyConditionNode()
            : ConditionNode("propertyName")
        {
        }
    };
    REGISTER_NODE(HasPropertyConditionNode)

    struct InputAxisChangedConditionNode : ConditionNode<InputAxisChangedCondition, InputManagerAxis>
    {
        InputAxisChangedConditionNode()
            : ConditionNode("axis")
        {
        }
    };
    REGISTER_NODE(InputAxisChangedConditionNode)

    struct IsMinigameEnableConditionNode : ConditionNode<IsMinigameEnableCondition, FacadeMinigame>
    {
        IsMinigameEnableConditionNode()
            : ConditionNode("minigameType")
        {
        }
    };
    REGISTER_NODE(IsMinigameEnableConditionNode)

    struct IsPlayerHasStateConditionNode : ConditionNode<IsPlayerHasStateCondition, PlayerState>
    {
        IsPlayerHasStateConditionNode()
            : ConditionNode("state")
        {
        }
    };
    REGISTER_NODE(IsPlayerHasStateConditionNode)

    struct IsPreviousSceneConditionNode : ConditionNode<IsPreviousSceneCondition, std::string>
    {
        IsPreviousSceneConditionNode()
            : ConditionNode("sceneName")
        {
        }
    };
    REGISTER_NODE(IsPreviousSceneConditionNode)

    struct IsWindowOpenConditionNode : ConditionNode<IsWindowOpenCondition, WindowType>
    {
        IsWindowOpenConditionNode()
            : ConditionNode("windowType")
        {
        }
    };
    REGISTER_NODE(IsWindowOpenConditionNode)

    struct TimeConditionNode : ConditionNode<TimerCondition, float>
    {
        TimeConditionNode()
            : ConditionNode("time")
        {
        }
    };
    REGISTER_NODE(TimeConditionNode)
}
