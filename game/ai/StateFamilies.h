#pragma once

#include "engine/animation/Tween.h"
#include "game/ai/BaseAI.h"

class Rigidbody;

// What the states of all kinds of characters have in common, family by family. The first parameter is the concrete
// state itself.

template <class TChasePlayerState, class TPlayer>
class ChasePlayerState : public StateOf<TChasePlayerState, Ref<TPlayer>>
{
public:
    using StateOf<TChasePlayerState, Ref<TPlayer>>::StateOf;
    StateAiType StateType() const override { return StateAiType::ChasePlayer; }
};

// Turns the view of the player to who has caught him: his body to the side, his eyes up or down.
class Confrontation
{
public:
    static constexpr float PlayerRotationTimePerDegree = 0.02f; // seconds

    void Begin(const BaseAI& catcher);
    bool IsOver(BaseAI& catcher) const; // asked once per frame
    void Break();

private:
    Tween _turn, _nod;
};

template <class TCatchPlayerState>
class CatchPlayerState : public StateOf<TCatchPlayerState>
{
public:
    using StateOf<TCatchPlayerState>::StateOf;
    StateAiType StateType() const override { return StateAiType::CatchPlayer; }
    bool CanInterrupt(EnemyState next) const override { return next == EnemyState::Stunned; }
};

template <class TPatrollingState>
class PatrollingState : public StateOf<TPatrollingState>
{
public:
    using StateOf<TPatrollingState>::StateOf;
    StateAiType StateType() const override { return StateAiType::Patrolling; }
};

template <class TIdleWaitingState>
class IdleWaitingState : public StateOf<TIdleWaitingState>
{
public:
    using StateOf<TIdleWaitingState>::StateOf;
    StateAiType StateType() const override { return StateAiType::IdleWaiting; }
};

template <class TWalkToDestinationState, class TTarget>
class WalkToDestinationState : public StateOf<TWalkToDestinationState, TTarget>
{
public:
    using StateOf<TWalkToDestinationState, TTarget>::StateOf;
    StateAiType StateType() const override { return StateAiType::WalkToDestination; }
};

template <class TAngryState, class TProvoker>
class AngryState : public StateOf<TAngryState, TProvoker>
{
public:
    using StateOf<TAngryState, TProvoker>::StateOf;
    StateAiType StateType() const override { return StateAiType::Angry; }
};

template <class TInteractState>
class InteractState : public StateOf<TInteractState>
{
public:
    using StateOf<TInteractState>::StateOf;
    StateAiType StateType() const override { return StateAiType::Interact; }
    Routine Start() override { co_return; }
};

template <class TStunnedState>
class StunnedState : public StateOf<TStunnedState>
{
public:
    using StateOf<TStunnedState>::StateOf;
    StateAiType StateType() const override { return StateAiType::Stunned; }
    void Dispose(bool) override { this->BaseAI.SetParalyzedInfo(StunType::None, 0); }
};

// Tells the player for how long a character is out of action.
void ShowEffect(IWindowHandler& windowHandler, StunType type, float seconds);

// Gives the character back its look, its animator and its record of paralysis, however it ends.
void EndParalysis(BaseAI& baseAI);

template <class TParalyzedState, class TParalyzedType>
class ParalyzedState : public StateOf<TParalyzedState, TParalyzedType>
{
public:
    using StateOf<TParalyzedState, TParalyzedType>::StateOf;
    StateAiType StateType() const override { return StateAiType::Paralyzed; }
    void Dispose(bool) override { EndParalysis(this->BaseAI); }
};

// A character that flies as a physical body.
class Flight
{
public:
    static constexpr float throwMass = 5;

    void Begin(BaseAI& baseAI); // whoever throws him gives the body a velocity afterwards
    bool HasLanded(); // asked once per frame
    void End(BaseAI& baseAI); // he walks again

private:
    Ref<Rigidbody> _body;
    float _previousMass = 1;
    bool _hasMoved = false;
};

template <class TThrownState>
class ThrownState : public StateOf<TThrownState>
{
public:
    explicit ThrownState(::BaseAI& baseAI)
        : StateOf<TThrownState>(baseAI)
    {
        _flight.Begin(baseAI);
    }
    StateAiType StateType() const override { return StateAiType::Thrown; }
    void Dispose(bool) override { _flight.End(this->BaseAI); }

protected:
    Flight _flight;
};

template <class TGrabbedState>
class GrabbedState : public StateOf<TGrabbedState>
{
public:
    using StateOf<TGrabbedState>::StateOf;
    StateAiType StateType() const override { return StateAiType::Grabbed; }
};

template <class TMoveIntoElevatorState>
class WaitElevatorState : public StateOf<TMoveIntoElevatorState>
{
public:
    using StateOf<TMoveIntoElevatorState>::StateOf;
    StateAiType StateType() const override { return StateAiType::WaitElevator; }
};

template <class TJumpState>
class JumpState : public StateOf<TJumpState>
{
public:
    using StateOf<TJumpState>::StateOf;
    StateAiType StateType() const override { return StateAiType::Jump; }
    bool CanInterrupt(EnemyState next) const override
    {
        return next != EnemyState::ChasePlayer && next != EnemyState::Catch;
    }
};

template <class TJumpToState, class TTarget>
class JumpToState : public StateOf<TJumpToState, TTarget>
{
public:
    using StateOf<TJumpToState, TTarget>::StateOf;
    StateAiType StateType() const override { return StateAiType::Jump; }
};
