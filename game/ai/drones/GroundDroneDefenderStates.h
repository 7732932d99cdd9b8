#pragma once

#include "game/ai/StateFamilies.h"

class NpcLevelSpawner;
class ScorpionDrone;

// Walks to the next point of its route and looks out for the player.
class GroundDroneDefenderPatrollingState : public PatrollingState<GroundDroneDefenderPatrollingState, ScorpionDrone>
{
public:
    using PatrollingState::PatrollingState;
    Routine Start() override;
};

class GroundDroneDefenderIdleWaitingState : public IdleWaitingState<GroundDroneDefenderIdleWaitingState, ScorpionDrone>
{
public:
    using IdleWaitingState::IdleWaitingState;
    Routine Start() override;
};

// Stands, turns to the player and fires.
class GroundDroneDefenderChaseState
    : public ChasePlayerState<GroundDroneDefenderChaseState, ScorpionDrone, PlayerControllerNew>
{
public:
    GroundDroneDefenderChaseState(Ref<PlayerControllerNew> player, ::BaseAI& baseAI, NpcLevelSpawner& npcLevelSpawner);
    Routine Start() override;

private:
    void CallRidazizu() const;
    bool IsHunterNear() const; // then it holds its fire

    NpcLevelSpawner& _npcLevelSpawner;
};

// Shocked or frozen.
class GroundDroneDefenderParalyzedState
    : public ParalyzedState<GroundDroneDefenderParalyzedState, ScorpionDrone, StunType>
{
public:
    GroundDroneDefenderParalyzedState(StunType paralyzedType, ::BaseAI& baseAI, IWindowHandler& windowHandler);
    Routine Start() override;
    void Dispose(bool force) override;

private:
    IWindowHandler& _windowHandler;
};

class GroundDroneDefenderStunnedState : public StunnedState<GroundDroneDefenderStunnedState, ScorpionDrone>
{
public:
    GroundDroneDefenderStunnedState(::BaseAI& baseAI, IWindowHandler& windowHandler);
    Routine Start() override;

private:
    IWindowHandler& _windowHandler;
};
