#pragma once

#include "engine/animation/Tween.h"
#include "game/ai/BaseAI.h"

class Rigidbody;

// What the states of all kinds of characters have in common, family by family. The first parameters are the concrete
// state itself and its character.

template <class TChasePlayerState, class TCharacter, class TPlayer>
class ChasePlayerState : public StateOf<TChasePlayerState, TCharacter, Ref<TPlayer>>
{
public:
    using StateOf<TChasePlayerState, TCharacter, Ref<TPlayer>>::StateOf;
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

template <class TCatchPlayerState, class TCharacter>
class CatchPlayerState : public StateOf<TCatchPlayerState, TCharacter>
{
public:
    using StateOf<TCatchPlayerState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::CatchPlayer; }
    bool CanInterrupt(EnemyState next) const override { return next == EnemyState::Stunned; }
};

template <class TPatrollingState, class TCharacter>
class PatrollingState : public StateOf<TPatrollingState, TCharacter>
{
public:
    using StateOf<TPatrollingState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::Patrolling; }
};

template <class TIdleWaitingState, class TCharacter>
class IdleWaitingState : public StateOf<TIdleWaitingState, TCharacter>
{
public:
    using StateOf<TIdleWaitingState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::IdleWaiting; }
};

template <class TWalkToDestinationState, class TCharacter, class TTarget>
class WalkToDestinationState : public StateOf<TWalkToDestinationState, TCharacter, TTarget>
{
public:
    using StateOf<TWalkToDestinationState, TCharacter, TTarget>::StateOf;
    StateAiType StateType() const override { return StateAiType::WalkToDestination; }
};

template <class TAngryState, class TCharacter, class TProvoker>
class AngryState : public StateOf<TAngryState, TCharacter, TProvoker>
{
public:
    using StateOf<TAngryState, TCharacter, TProvoker>::StateOf;
    StateAiType StateType() const override { return StateAiType::Angry; }
};

template <class TInteractState, class TCharacter>
class InteractState : public StateOf<TInteractState, TCharacter>
{
public:
    using StateOf<TInteractState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::Interact; }
    Routine Start() override { co_return; }
};

template <class TStunnedState, class TCharacter>
class StunnedState : public StateOf<TStunnedState, TCharacter>
{
public:
    using StateOf<TStunnedState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::Stunned; }
    void Dispose(bool) override { this->BaseAI.SetParalyzedInfo(StunType::None, 0); }
};

// Tells the player for how long a character is out of action.
void ShowEffect(IWindowHandler& windowHandler, StunType type, float seconds);

// Gives the character back its look, its animator and its record of paralysis, however it ends.
void EndParalysis(BaseAI& baseAI);

template <class TParalyzedState, class TCharacter, class TParalyzedType>
class ParalyzedState : public StateOf<TParalyzedState, TCharacter, TParalyzedType>
{
public:
    using StateOf<TParalyzedState, TCharacter, TParalyzedType>::StateOf;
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

template <class TThrownState, class TCharacter>
class ThrownState : public StateOf<TThrownState, TCharacter>
{
public:
    explicit ThrownState(::BaseAI& baseAI)
        : StateOf<TThrownState, TCharacter>(baseAI)
    {
        _flight.Begin(baseAI);
    }
    StateAiType StateType() const override { return StateAiType::Thrown; }
    void Dispose(bool) override { _flight.End(this->BaseAI); }

protected:
    Flight _flight;
};

template <class TGrabbedState, class TCharacter>
class GrabbedState : public StateOf<TGrabbedState, TCharacter>
{
public:
    using StateOf<TGrabbedState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::Grabbed; }
};

template <class TMoveIntoElevatorState, class TCharacter>
class WaitElevatorState : public StateOf<TMoveIntoElevatorState, TCharacter>
{
public:
    using StateOf<TMoveIntoElevatorState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::WaitElevator; }
};

template <class TJumpState, class TCharacter>
class JumpState : public StateOf<TJumpState, TCharacter>
{
public:
    using StateOf<TJumpState, TCharacter>::StateOf;
    StateAiType StateType() const override { return StateAiType::Jump; }
    bool CanInterrupt(EnemyState next) const override
    {
        return next != EnemyState::ChasePlayer && next != EnemyState::Catch;
    }
};

template <class TJumpToState, class TCharacter, class TTarget>
class JumpToState : public StateOf<TJumpToState, TCharacter, TTarget>
{
public:
    using StateOf<TJumpToState, TCharacter, TTarget>::StateOf;
    StateAiType StateType() const override { return StateAiType::Jump; }
};
