#pragma once

#include "engine/animation/Tween.h"
#include "game/ai/StateFamilies.h"
#include "game/data/difficulty/DifficultySettings.h"

class DifficultyDataHolder;
class Policeman;
struct IAudioSystem;
struct PolicemanSpecialAnimationData;

// Walks to the next point of his beat.
class PolicemanPatrollingState : public PatrollingState<PolicemanPatrollingState, Policeman>
{
public:
    static constexpr float StoppingDistance = 0.22f;

    PolicemanPatrollingState(::BaseAI& baseAI, PolicemanSpecialAnimationData* specialAnimations)
        : PatrollingState(baseAI)
        , _specialAnimations(specialAnimations)
    {
    }
    Routine Start() override;

private:
    PolicemanSpecialAnimationData* _specialAnimations;
};

// Does something at a place of his beat: the animation, and where.
class PolicemanSpecialAnimationState
    : public StateOf<PolicemanSpecialAnimationState, Policeman, AnimState, Ref<Transform>>
{
public:
    static constexpr float StoppingDistance = 0.05f, RotationTimePerDegree = 0.02f; // seconds

    using StateOf::StateOf;
    StateAiType StateType() const override { return StateAiType::SpecialAnimation; }
    Routine Start() override;
    void Dispose(bool force) override;

private:
    Tween _turn;
};

// Stands for a while, by the van as long as the difficulty says.
class PolicemanIdleWaitingState : public IdleWaitingState<PolicemanIdleWaitingState, Policeman>
{
public:
    PolicemanIdleWaitingState(::BaseAI& baseAI, DifficultyDataHolder& difficultyDataHolder);
    Routine Start() override;

private:
    const PoliceVanSettings _vanSettings;
};

// Rages at whoever has provoked him.
class PolicemanAngryState : public AngryState<PolicemanAngryState, Policeman, Ref<Transform>>
{
public:
    PolicemanAngryState(Ref<Transform> provoker, ::BaseAI& baseAI, IAudioSystem& audioSystem)
        : AngryState(std::move(provoker), baseAI)
        , _audioSystem(audioSystem)
    {
    }
    Routine Start() override;

private:
    IAudioSystem& _audioSystem;
};
