#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"

#include <boost/describe/enum.hpp>

class BaseAI;

// Why a character changes its state. Chosen by whoever changes it, whatever the kind of the new state.
enum class EnemyState
{
    None = 0,
    Idle = 1,
    Patrol = 2,
    ChasePlayer = 3,
    MoveToPosition = 4,
    Paralyzed = 5,
    Stunned = 6,
    Jumping = 7,
    Catch = 8,
    Grabbed = 9,
    Thrown = 10,
    Angry = 11,
    Interact = 12,
    WaitElevator = 13,
    EnterElevator = 14,
    JumpingToDestination = 15
};
BOOST_DESCRIBE_ENUM(EnemyState, None, Idle, Patrol, ChasePlayer, MoveToPosition, Paralyzed, Stunned, Jumping, Catch,
    Grabbed, Thrown, Angry, Interact, WaitElevator, EnterElevator, JumpingToDestination)

enum class StateAiType
{
    None = 0,
    Patrolling = 1,
    Angry = 2,
    CatchPlayer = 3,
    ChasePlayer = 4,
    Grabbed = 5,
    IdleWaiting = 6,
    Interact = 7,
    Jump = 8,
    Paralyzed = 9,
    Stunned = 10,
    Thrown = 11,
    WalkToDestination = 12,
    WaitElevator = 14,
    UseElevator = 15,
    RidazizuSwimming = 300,
    SwimmingPoolJump = 301,
    RidazizuJumpIntoSwimmingPool = 302,
    RidazizuJumpFromSwimmingPool = 303,
    EnemyAIIdle = 500,
    EnemyAIPatrolling = 501,
    EnemyAIChasePlayer = 502,
    EnemyAIStunned = 503,
    EnemyAIParalyzed = 504,
    PolicemanVanAmbush = 800,
    SpecialAnimation = 801
};
BOOST_DESCRIBE_ENUM(StateAiType, None, Patrolling, Angry, CatchPlayer, ChasePlayer, Grabbed, IdleWaiting, Interact,
    Jump, Paralyzed, Stunned, Thrown, WalkToDestination, WaitElevator, UseElevator, RidazizuSwimming, SwimmingPoolJump,
    RidazizuJumpIntoSwimmingPool, RidazizuJumpFromSwimmingPool, EnemyAIIdle, EnemyAIPatrolling, EnemyAIChasePlayer,
    EnemyAIStunned, EnemyAIParalyzed, PolicemanVanAmbush, SpecialAnimation)

inline bool IsChasing(StateAiType type)
{
    return type == StateAiType::ChasePlayer || type == StateAiType::EnemyAIChasePlayer;
}
inline bool IsStunned(StateAiType type) { return type == StateAiType::Stunned || type == StateAiType::EnemyAIStunned; }
inline bool IsParalyzed(StateAiType type)
{
    return type == StateAiType::Paralyzed || type == StateAiType::EnemyAIParalyzed;
}

// What a character does at the moment: one object for each change of state, made by the scene's IStateAiFactory.
class State : public Object
{
public:
    struct IFactory
    {
        virtual ~IFactory() = default;
    };

    explicit State(::BaseAI& baseAI)
        : BaseAI(baseAI)
    {
    }
    virtual StateAiType StateType() const = 0;
    // Runs on the character while the state is its current one.
    virtual Routine Start() = 0;
    virtual bool CanInterrupt(EnemyState) const { return true; } // may a change for this reason replace it?
    virtual void Dispose(bool) {} // replaced, or forced: its character is switched off

    ::BaseAI& BaseAI;
};

// Makes one kind of state: its values and the character are given, its services come from the container.
template <class TState, class... Values>
class StateFactory : public Object, public State::IFactory
{
public:
    explicit StateFactory(Container& container)
        : _make(container)
    {
    }
    std::unique_ptr<TState> Create(Values... values, BaseAI& baseAI) const { return _make(values..., baseAI); }

private:
    Factory<TState(Values..., BaseAI&)> _make;
};

// Knows its character by its own class: IStateAiFactory makes it for no other.
template <class TCharacter>
class CharacterState : public State
{
public:
    using CharacterType = TCharacter;
    using State::State;

protected:
    TCharacter& Character() const { return static_cast<TCharacter&>(BaseAI); }
};

// Base of the concrete states: StateOf<Itself, its character, the values it is made with...>. Constructors take the
// values first, then the character, then services.
template <class TState, class TCharacter, class... Values>
class StateOf;

template <class TState, class TCharacter>
class StateOf<TState, TCharacter> : public CharacterState<TCharacter>
{
public:
    using Factory = StateFactory<TState>;
    static constexpr int valueCount = 0;
    using CharacterState<TCharacter>::CharacterState;
};

template <class TState, class TCharacter, class TValue>
class StateOf<TState, TCharacter, TValue> : public CharacterState<TCharacter>
{
public:
    using Factory = StateFactory<TState, TValue>;
    using ValueType = TValue;
    static constexpr int valueCount = 1;
    StateOf(TValue value, ::BaseAI& baseAI)
        : CharacterState<TCharacter>(baseAI)
        , Value(std::move(value))
    {
    }
    const TValue Value;
};

template <class TState, class TCharacter, class TValue1, class TValue2>
class StateOf<TState, TCharacter, TValue1, TValue2> : public CharacterState<TCharacter>
{
public:
    using Factory = StateFactory<TState, TValue1, TValue2>;
    using ValueType1 = TValue1;
    using ValueType2 = TValue2;
    static constexpr int valueCount = 2;
    StateOf(TValue1 value1, TValue2 value2, ::BaseAI& baseAI)
        : CharacterState<TCharacter>(baseAI)
        , Value1(std::move(value1))
        , Value2(std::move(value2))
    {
    }
    const TValue1 Value1;
    const TValue2 Value2;
};

// What every character is in until its first change.
class NoneState : public StateOf<NoneState, BaseAI>
{
public:
    using StateOf::StateOf;
    StateAiType StateType() const override { return StateAiType::None; }
    Routine Start() override;
};
