#include "game/ai/policeman/StunStates.h"

#include "engine/animation/Animator.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanStates.h"

namespace
{
    void ChasePlayer(Policeman& policeman)
    {
        policeman.SetState<PolicemanChasePlayerState>(EnemyState::ChasePlayer, policeman.PlayerController);
    }

    void EndEffect(Policeman& policeman)
    {
        if (policeman.IsIgnoringPlayer())
            policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
        else
            ChasePlayer(policeman);
    }
}

PolicemanStunnedState::PolicemanStunnedState(
    ::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator)
    : StunnedState(baseAI)
    , _windowHandler(windowHandler)
{
    EventAggregator = eventAggregator;
}

Routine PolicemanStunnedState::Start()
{
    Policeman& policeman = Character();
    Event1(StunType::Hit, BaseAI);
    ShowEffect(_windowHandler, StunType::Hit, policeman.StunnedTime());
    policeman.NavAgent().speed = 0;
    policeman.SetAnimation(AnimState::Stun);
    co_await Seconds(policeman.StunnedTime());
    EndEffect(policeman);
}

PolicemanParalyzedState::PolicemanParalyzedState(
    StunType paralyzedType, ::BaseAI& baseAI, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator)
    : ParalyzedState(paralyzedType, baseAI)
    , _windowHandler(windowHandler)
{
    EventAggregator = eventAggregator;
}

Routine PolicemanParalyzedState::Start()
{
    Policeman& policeman = Character();
    policeman.NavAgent().speed = 0;
    if (Value == StunType::Shocked || Value == StunType::Freeze)
    {
        const float seconds = policeman.GetDefaultParalyzedTime(Value);
        Event1(Value, BaseAI);
        ShowEffect(_windowHandler, Value, seconds);
        ICharacterSkin* skin = policeman.CharacterSkin();
        if (Value == StunType::Shocked)
            policeman.SetAnimation(AnimState::Shock);
        else if (skin != nullptr)
        {
            skin->AnimatorController().SetEnabled(false);
            skin->SetFreezeTexture();
        }
        co_await Seconds(seconds);
    }
    EndEffect(policeman); // what the ice has changed comes back as the state is replaced
}

Routine PolicemanThrownState::Start()
{
    Policeman& policeman = Character();
    while (!_flight.HasLanded())
        co_await NextFrame();
    _flight.End(policeman);
    if (policeman.NavAgent().IsOnMesh())
        ChasePlayer(policeman);
    else
        policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
}

Routine PolicemanGrabbedState::Start()
{
    Policeman& policeman = Character();
    policeman.NavAgent().speed = 0;
    if (ICharacterSkin* skin = policeman.CharacterSkin())
        skin->SetBaseTexture();
    policeman.SetAnimation(AnimState::Idle);
    for (;;)
        co_await NextFrame();
}
