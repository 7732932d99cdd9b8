#pragma once

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Tween.h"
#include "game/ai/StateFamilies.h"

class PlayerControllerNew;
class Ridazizu;
struct IElevatorHandler;

// How he leaves the mesh for a moment to cross a link.

// Where a crossing ends. The agent forgets its link when it is switched off.
struct LinkCrossing
{
    explicit LinkCrossing(::BaseAI& baseAI);
    void Complete(::BaseAI& baseAI) const; // stands at the end, and the agent goes on

    Vector3 start, end, destination;
};

// Calls the elevator until it is there with open doors.
class RidazizuWaitElevatorState : public WaitElevatorState<RidazizuWaitElevatorState, Ridazizu>
{
public:
    RidazizuWaitElevatorState(::BaseAI& baseAI, IElevatorHandler* elevatorHandler)
        : WaitElevatorState(baseAI)
        , _elevatorHandler(elevatorHandler)
    {
    }
    Routine Start() override;
    bool CanInterrupt(EnemyState next) const override;

private:
    IElevatorHandler* _elevatorHandler;
};

// Walks into or out of the cabin. Broken off by a stun, he resumes it afterwards.
class RidazizuEnterElevatorState : public WalkToDestinationState<RidazizuEnterElevatorState, Ridazizu, Ref<Transform>>
{
public:
    struct SaveData
    {
        Ref<Transform> lastTarget;
        Vector3 lastDestination;
    };
    RidazizuEnterElevatorState(Ref<Transform> target, ::BaseAI& baseAI, IElevatorHandler* elevatorHandler)
        : WalkToDestinationState(std::move(target), baseAI)
        , _elevatorHandler(elevatorHandler)
    {
    }
    Routine Start() override;
    bool CanInterrupt(EnemyState next) const override;
    void Dispose(bool force) override;

private:
    IElevatorHandler* _elevatorHandler;
    bool _processing = true; // until he stands inside
};

// Broken off by a stun, he stays in the air and jumps on afterwards, out of a jump at the pool, too.
class RidazizuJumpState : public JumpState<RidazizuJumpState, Ridazizu>
{
public:
    using JumpState::JumpState;
    Routine Start() override;
    bool CanInterrupt(EnemyState next) const override { return _isJumped || JumpState::CanInterrupt(next); }
    void Dispose(bool) override { _flight.Kill(); }

private:
    void Finish();

    Tween _flight;
    bool _isJumped = false;
};

// Shared by the jumps into and out of the pool: the clip says how far along the link he is.
template <class TSwimmingPoolJumpState>
class SwimmingPoolJumpState : public StateOf<TSwimmingPoolJumpState, Ridazizu>
{
public:
    using StateOf<TSwimmingPoolJumpState, Ridazizu>::StateOf;
    StateAiType StateType() const override { return StateAiType::SwimmingPoolJump; }
    virtual AnimState AnimationState() const = 0;
    virtual AnimatorName AnimationStateTag() const = 0;

    Routine Start() override;
    bool CanInterrupt(EnemyState next) const override
    {
        return _isLanded || (next != EnemyState::ChasePlayer && next != EnemyState::Catch);
    }

private:
    bool _isLanded = false;
};

class RidazizuJumpIntoSwimmingPoolState : public SwimmingPoolJumpState<RidazizuJumpIntoSwimmingPoolState>
{
public:
    using SwimmingPoolJumpState::SwimmingPoolJumpState;
    StateAiType StateType() const override { return StateAiType::RidazizuJumpIntoSwimmingPool; }
    AnimState AnimationState() const override { return AnimState::JumpIntoPool; }
    AnimatorName AnimationStateTag() const override { return "JumpIntoPool"; }
};

class RidazizuJumpFromSwimmingPoolState : public SwimmingPoolJumpState<RidazizuJumpFromSwimmingPoolState>
{
public:
    using SwimmingPoolJumpState::SwimmingPoolJumpState;
    StateAiType StateType() const override { return StateAiType::RidazizuJumpFromSwimmingPool; }
    AnimState AnimationState() const override { return AnimState::JumpFromPool; }
    AnimatorName AnimationStateTag() const override { return "JumpFromPool"; }
};
