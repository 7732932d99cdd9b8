/*
 * Quest conditions about the player, windows, mini-games, input and time, which report through
 * SetState. Some read a value when tracking starts, others listen for an event or wait, and
 * StopTracking takes back the listener or the wait. The registrations at the end make them
 * available as quest nodes.
 */
#include "game/quests/conditions/GameConditions.h"

#include "game/data/configuration/ConfigHolder.h"
#include "game/level/MinigamesMediator.h"
#include "game/quests/engine/ConditionNode.h"
#include "game/quests/nodes/PropertyNodes.h"
#include "game/ui/framework/IWindowHandler.h"

// The name moves into the predicate, which then owns it for as long as it is asked.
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
    // A completion from before doesn't count. Clearing comes before listening, so it can't wipe
    // out an event that has just arrived.
    SetState(false);
    _minigamesMediator.OnMiniGameComplete.Add(this, &HasMinigameCompleteCondition::OnMiniGameComplete);
}

void HasMinigameCompleteCondition::StopTracking()
{
    _minigamesMediator.OnMiniGameComplete.Remove(this, &HasMinigameCompleteCondition::OnMiniGameComplete);
}

void HasMinigameCompleteCondition::OnMiniGameComplete(WindowType windowType)
{
    // Other windows' games are passed over. Once true, it stays so until tracking starts afresh.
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
    // OnAxis ignores the value it is given, so any report on this axis counts, even one of 0.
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
    // Only Crane depends on the configuration; for the other types the answer is true without
    // reading it.
    return _type != FacadeMinigame::Crane || _configHolder.AbConfig().activateCraneMinigame;
}

IsWindowOpenCondition::IsWindowOpenCondition(WindowType windowType, IWindowHandler& windowHandler)
    : _windowType(windowType)
    , _windowHandler(windowHandler)
{
}

void IsWindowOpenCondition::StartTracking()
{
    // The event tells only of windows that open from now on, so one already open has to be asked
    // for here; then no listener is needed.
    if (_windowHandler.IsOpen(_windowType))
        SetState(true);
    else
        _windowHandler.OpenWindowEvent().Add(this, &IsWindowOpenCondition::OnOpenWindow);
}

void IsWindowOpenCondition::StopTracking()
{
    // Also reached when the window was already open and no listener had been added.
    _windowHandler.OpenWindowEvent().Remove(this, &IsWindowOpenCondition::OnOpenWindow);
}

void IsWindowOpenCondition::OnOpenWindow(WindowType windowType)
{
    // Nothing here listens for closing, so the condition stays true after the window shuts.
    if (windowType == _windowType)
        SetState(true);
}

Task<> TimerCondition::Run()
{
    // A time of 0 or less skips the wait altogether.
    if (_time > 0)
        co_await Seconds(_time);
    SetState(true);
}

void TimerCondition::StopTracking()
{
    // A run still waiting is dropped, or it would set the state after tracking has ended. Emptying
    // _run afterwards leaves nothing of it for the next start.
    if (_run.has_value() && !_run->IsDone())
        _run->Drop();
    _run.reset();
}

namespace
{
    // Adds a flow input to the usual condition node: when the quest's flow reaches "Trigger", the
    // condition becomes true. Nothing else here sets it.
    class CustomTriggerConditionNode : public ConditionNode<CustomTriggerCondition>
    {
        FlowIn _trigger{this, "Trigger", [this](Flow) { GetCondition().Trigger(); }};
    };
    // The registrations below list only the arguments chosen per node, such as the window type;
    // services like the mediator or the window handler are not among them. A condition with a new
    // argument of that kind needs a Parameter here too.
    REGISTER_NODE(CustomTriggerConditionNode)

    REGISTER_NODE_AS(HasMinigameCompleteConditionNode,
        ConditionNode<HasMinigameCompleteCondition, Parameter<WindowType, "windowType">>)
    REGISTER_NODE_AS(HasPropertyConditionNode,
        ConditionNode<HasPropertyCondition, Parameter<std::string, "propertyName", PropertyIn>>)
    REGISTER_NODE_AS(
        InputAxisChangedConditionNode, ConditionNode<InputAxisChangedCondition, Parameter<InputManagerAxis, "axis">>)
    REGISTER_NODE_AS(IsMinigameEnableConditionNode,
        ConditionNode<IsMinigameEnableCondition, Parameter<FacadeMinigame, "minigameType">>)
    REGISTER_NODE_AS(
        IsPlayerHasStateConditionNode, ConditionNode<IsPlayerHasStateCondition, Parameter<PlayerState, "state">>)
    REGISTER_NODE_AS(
        IsPreviousSceneConditionNode, ConditionNode<IsPreviousSceneCondition, Parameter<std::string, "sceneName">>)
    REGISTER_NODE_AS(
        IsWindowOpenConditionNode, ConditionNode<IsWindowOpenCondition, Parameter<WindowType, "windowType">>)
    REGISTER_NODE_AS(TimeConditionNode, ConditionNode<TimerCondition, Parameter<float, "time">>)
}
