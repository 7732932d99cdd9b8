#include "game/ai/ridazizu/StunStates.h"

#include "engine/animation/Animator.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/player/PlayerControllerNew.h"

namespace
{
    void EndEffect(Ridazizu& ridazizu)
    {
        ridazizu.SetParalyzedInfo(StunType::None, 0);
        if (!ridazizu.TryReturnToInterruptedState())
            ridazizu.SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
    }
}

RidazizuStunnedState::RidazizuStunnedState(
    ::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator)
    : StunnedState(baseAI)
    , _windowHandler(windowHandler)
{
    EventAggregator = eventAggregator;
}

Routine RidazizuStunnedState::Start()
{
    Ridazizu& ridazizu = Character();
    Event1(StunType::Hit, BaseAI);
    ShowEffect(_windowHandler, StunType::Hit, ridazizu.StunnedTime());
    NavigationAgent& agent = ridazizu.NavAgent();
    agent.speed = 0;
    ridazizu.SetTarget(nullptr);
    agent.isStopped = true;
    agent.ResetPath();
    ridazizu.SetAnimation(AnimState::Stun);
    co_await Seconds(ridazizu.StunnedTime());
    EndEffect(ridazizu);
}

void RidazizuStunnedState::Dispose(bool force)
{
    StunnedState::Dispose(force);
    BaseAI.NavAgent().isStopped = false;
    BaseAI.NavAgent().ResetPath();
}

RidazizuParalyzedState::RidazizuParalyzedState(
    StunType paralyzedType, ::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator)
    : ParalyzedState(paralyzedType, baseAI)
    , _windowHandler(windowHandler)
{
    EventAggregator = eventAggregator;
}

Routine RidazizuParalyzedState::Start()
{
    Ridazizu& ridazizu = Character();
    ridazizu.NavAgent().speed = 0;
    ridazizu.SetTarget(nullptr);
    ICharacterSkin* skin = ridazizu.CharacterSkin();
    if (Value == StunType::Shocked)
    {
        Event1(StunType::Shocked, BaseAI);
        ShowEffect(_windowHandler, Value, ridazizu.ShockedTime());
        if (skin != nullptr)
            skin->ResetAllTriggers();
        ridazizu.SetAnimation(AnimState::Shock);
        co_await Seconds(ridazizu.ShockedTime());
    }
    else if (Value == StunType::Freeze)
    {
        Event1(StunType::Freeze, BaseAI);
        ShowEffect(_windowHandler, Value, ridazizu.FreezingTime());
        if (skin != nullptr)
        {
            skin->AnimatorController().SetEnabled(false);
            skin->SetFreezeTexture();
        }
        co_await Seconds(ridazizu.FreezingTime());
    }
    EndEffect(ridazizu); // what the ice has changed comes back as the state is replaced
}

Routine RidazizuThrownState::Start()
{
    Ridazizu& ridazizu = Character();
    while (!_flight.HasLanded())
        co_await NextFrame();
    _flight.End(ridazizu);
    if (ridazizu.NavAgent().IsOnMesh())
    {
        ridazizu.SetTarget(ridazizu.PlayerController.Get());
        ridazizu.SetState<RidazizuChasePlayerState>(EnemyState::ChasePlayer, ridazizu.PlayerController);
    }
    else
        ridazizu.SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}

RidazizuGrabbedState::RidazizuGrabbedState(::BaseAI& baseAI)
    : GrabbedState(baseAI)
{
    baseAI.NavAgent().SetEnabled(false);
}

Routine RidazizuGrabbedState::Start()
{
    Ridazizu& ridazizu = Character();
    ridazizu.NavAgent().speed = 0;
    if (ICharacterSkin* skin = ridazizu.CharacterSkin())
        skin->SetBaseTexture();
    ridazizu.SetAnimation(AnimState::Idle);
    ridazizu.SetTarget(nullptr);
    for (;;)
        co_await NextFrame();
}
