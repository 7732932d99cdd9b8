#include "game/ai/ridazizu/ChaseStates.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/RebornOpenData.h"

namespace
{
    constexpr float lostSightDelay = 0.2f, popupDelay = 0.6f; // seconds
}

RidazizuChasePlayerState::RidazizuChasePlayerState(
    Ref<PlayerControllerNew> player, ::BaseAI& baseAI, ::EventAggregator& eventAggregator)
    : ChasePlayerState(std::move(player), baseAI)
{
    EventAggregator = eventAggregator;
}

void RidazizuChasePlayerState::EndChase(Ridazizu& ridazizu)
{
    ridazizu.SetTarget(nullptr);
    ridazizu.OnDisableMeshLinksEvent();
}

Routine RidazizuChasePlayerState::Start()
{
    Ridazizu& ridazizu = Character();
    if (!Value || ridazizu.IsIgnoringPlayer())
    {
        ridazizu.SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
        co_return;
    }
    ridazizu.OnActivateMeshLinks();
    co_await EndOfFrame();

    NavigationAgent& agent = ridazizu.NavAgent();
    agent.SetEnabled(false);
    const bool isSwimming = ridazizu.IsOnSwimmingArea();
    agent.speed = isSwimming ? ridazizu.SwimSpeed() : ridazizu.RunSpeed();
    ridazizu.SetAnimation(isSwimming ? AnimState::Swim : AnimState::Run);
    agent.SetEnabled(true);
    Event1(BaseAI);

    while (Value
        && Distance(ridazizu.GetTransform().GetPosition(), Value->GetTransform().GetPosition())
            < ridazizu.DistToDetect())
    {
        ridazizu.TryGoToTargetPosition(Value->GetTransform().GetPosition());
        if (!ridazizu.CanSeePlayer())
        {
            co_await Seconds(lostSightDelay);
            EndChase(ridazizu);
            ridazizu.SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
            co_return;
        }
        co_await NextFrame();
    }
    EndChase(ridazizu);
    ridazizu.SetState<RidazizuWalkToDestinationState>(EnemyState::MoveToPosition, ridazizu.GetNoiseLocation());
}

RidazizuCatchPlayerState::RidazizuCatchPlayerState(::BaseAI& baseAI, PlayerStateHolder& playerStateHolder,
    IWindowHandler& windowHandler, ::EventAggregator& eventAggregator)
    : CatchPlayerState(baseAI)
    , _playerStateHolder(playerStateHolder)
    , _windowHandler(windowHandler)
{
    EventAggregator = eventAggregator;
}

Routine RidazizuCatchPlayerState::Start()
{
    Ridazizu& ridazizu = Character();
    if (!ridazizu.PlayerController)
        co_return;
    NavigationAgent& agent = ridazizu.NavAgent();
    agent.speed = 0;
    agent.isStopped = true;
    agent.ResetPath();
    ridazizu.TurnTo(ridazizu.PlayerController->GetTransform().GetPosition());
    ridazizu.SetAnimation(AnimState::Catch);

    if (_playerStateHolder.HasState(PlayerState::IsCaught)) // by someone else
    {
        agent.isStopped = false;
        ridazizu.SetState<RidazizuIdleWaitingState>(EnemyState::Idle, true);
        co_return;
    }
    ridazizu.PlayerController->Catch();
    _isStateActive = true;
    Event1(BaseAI);
    _confrontation.Begin(ridazizu);
    co_await Until([this] { return _confrontation.IsOver(BaseAI); });
    co_await Seconds(popupDelay);
    _isStateActive = false;
    OpenRebornPopup(ridazizu);
}

void RidazizuCatchPlayerState::OpenRebornPopup(Ridazizu& ridazizu)
{
    RebornOpenData data;
    data.OnTimeOutCanceledAdditional = [ridazizu = Ref<Ridazizu>(ridazizu)]
    {
        if (ridazizu)
            ridazizu->SetState<RidazizuStunnedState>(EnemyState::Stunned);
    };
    data.Source = ridazizu;
    _windowHandler.OpenWindow(WindowType::PopupReborn, data);
}

void RidazizuCatchPlayerState::Dispose(bool)
{
    // The agent would stay stopped if he were switched off at the catch.
    BaseAI.NavAgent().isStopped = false;
    BaseAI.NavAgent().ResetPath();
    if (!std::exchange(_isStateActive, false))
        return;
    _confrontation.Break();
    if (BaseAI.PlayerController)
        BaseAI.PlayerController->UnCatch();
}
