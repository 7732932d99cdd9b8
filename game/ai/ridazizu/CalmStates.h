#pragma once

#include "game/ai/StateFamilies.h"
#include "game/ai/StuckTest.h"

class CustomIdleAnimation;
class Ridazizu;
struct IElevatorHandler;
struct IAudioSystem;

// Walks from point to point, drawn at random.
class RidazizuPatrollingState : public PatrollingState<RidazizuPatrollingState, Ridazizu>
{
public:
    using PatrollingState::PatrollingState;
    Routine Start() override;

private:
    Vector3 _nextPatrolingPoint;
    float _stoppingDistance = 0.5f;
    StuckTest _stuckTest;
    bool _tryUnStuck = false; // links are opened for him, once for each point
};

// Stands for the length of the idle animation, longer while the lift under him moves.
class RidazizuIdleWaitingState : public IdleWaitingState<RidazizuIdleWaitingState, Ridazizu>
{
public:
    using IdleWaitingState::IdleWaitingState;
    Routine Start() override;
};

// Runs to a noise or any other point.
class RidazizuWalkToDestinationState : public WalkToDestinationState<RidazizuWalkToDestinationState, Ridazizu, Vector3>
{
public:
    using WalkToDestinationState::WalkToDestinationState;
    Routine Start() override;

private:
    StuckTest _stuckTest;
};

// Rages at whoever has provoked him.
class RidazizuAngryState : public AngryState<RidazizuAngryState, Ridazizu, Ref<Transform>>
{
public:
    RidazizuAngryState(Ref<Transform> provoker, ::BaseAI& baseAI, IAudioSystem& audioSystem)
        : AngryState(std::move(provoker), baseAI)
        , _audioSystem(audioSystem)
    {
    }
    Routine Start() override;

private:
    IAudioSystem& _audioSystem;
};

// Does what his patrol point has in store for him.
class RidazizuInteractState : public InteractState<RidazizuInteractState, Ridazizu>
{
public:
    using InteractState::InteractState;
    Routine Start() override;
    void Dispose(bool force) override;

private:
    Ref<CustomIdleAnimation> _customIdleAnimation;
};
