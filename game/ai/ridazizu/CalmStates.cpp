#include "game/ai/ridazizu/CalmStates.h"

#include "game/ai/CustomIdleAnimation.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/platforms/Elevator.h"
#include "game/ui/shell/SuppressIdle.h"

namespace
{
    constexpr float standingSpeed = 0.04f, standingSeconds = 1;
    constexpr float arrivalDistance = 1;
    constexpr double longestStep = 1.5; // seconds, up to a thing that he uses

    bool Plays(const BaseAI& baseAI, AnimatorName state, bool isLoopAllowed)
    {
        return baseAI.CharacterSkin() != nullptr && baseAI.CharacterSkin()->IsStatePlaying(state.hash, isLoopAllowed);
    }

    // What the point offers that he has reached.
    template <class T>
    T* FindAtPatrolPoint(const BaseAI& baseAI)
    {
        float nearest = 2; // he may have been given another round on his way
        const Transform* reached = nullptr;
        for (const Ref<Transform>& point : baseAI.AllPatrolPoints())
        {
            if (!point)
                continue;
            const float distance = Distance(point->GetPosition(), baseAI.GetTransform().GetPosition());
            if (distance < nearest)
                nearest = distance, reached = point.Get();
        }
        return reached == nullptr ? nullptr : reached->GetObject().Find<T>();
    }
}

Routine RidazizuPatrollingState::Start()
{
    Ridazizu& ridazizu = Character();
    if (!ridazizu.HasPatrolPoints() || ridazizu.GetCurrentPatrolPoint() == nullptr)
        co_return;
    bool skipNextPointCalculation = ridazizu.PreviousEnemyState() == EnemyState::Jumping;
    NavigationAgent& agent = ridazizu.NavAgent();
    const auto walkTo = [&](const Vector3& point)
    {
        _nextPatrolingPoint = point;
        ridazizu.SetNoiseLocation(point);
        agent.SetDestination(point);
    };
    agent.SetEnabled(true);
    walkTo(ridazizu.GetCurrentPatrolPoint()->GetPosition());
    if (ridazizu.IsOnSwimmingArea())
    {
        agent.speed = ridazizu.SwimSpeed();
        ridazizu.SetAnimation(AnimState::Swim);
    }
    else
    {
        ridazizu.SetAnimation(AnimState::Idle);
        agent.speed = standingSpeed;
        co_await Seconds(standingSeconds);
        agent.speed = ridazizu.WalkSpeed();
        ridazizu.SetAnimation(AnimState::Walk);
    }

    for (;;)
    {
        if (!std::exchange(skipNextPointCalculation, false))
            walkTo(ridazizu.GetRandomPatrolPoint());
        _tryUnStuck = false;
        _stuckTest.Reset();
        for (;;)
        {
            const float distance = Distance(ridazizu.GetTransform().GetPosition(), _nextPatrolingPoint);
            if (distance <= _stoppingDistance)
                break;
            if (_stuckTest.IsStuck(distance))
            {
                if (std::exchange(_tryUnStuck, true))
                    break; // given up
                ridazizu.OnActivateMeshLinks();
                _stuckTest.Reset();
                agent.SetDestination(_nextPatrolingPoint);
            }
            co_await NextFrame();
        }
        if (FindAtPatrolPoint<SuppressIdle>(ridazizu) == nullptr && !ridazizu.IsOnSwimmingArea())
            break;
        co_await NextFrame(); // the next point may be this one
    }
    if (_tryUnStuck)
        ridazizu.OnDisableMeshLinksEvent();
    if (FindAtPatrolPoint<CustomIdleAnimation>(ridazizu) != nullptr)
        ridazizu.SetState<RidazizuInteractState>(EnemyState::Interact);
    else
        ridazizu.SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}

Routine RidazizuIdleWaitingState::Start()
{
    Ridazizu& ridazizu = Character();
    if (ridazizu.IsOnSwimmingArea())
    {
        ridazizu.Patrol();
        co_return;
    }
    ridazizu.NavAgent().speed = 0;
    ridazizu.SetTarget(nullptr);
    ridazizu.SetAnimation(AnimState::Idle);
    if (ICharacterSkin* skin = ridazizu.CharacterSkin())
    {
        skin->SetBaseTexture();
        co_await Seconds(skin->GetIdleClipDuration());
    }
    co_await NextFrame();
    while (Plays(ridazizu, "idle", false) || (ridazizu.IsOnPlatform() && ridazizu.Platform()->IsProcessUsed()))
        co_await NextFrame();
    ridazizu.Patrol();
}

Routine RidazizuWalkToDestinationState::Start()
{
    Ridazizu& ridazizu = Character();
    ridazizu.SetNoiseLocation(Value); // where he goes on to when a jump has come between
    ridazizu.OnActivateMeshLinks();
    NavigationAgent& agent = ridazizu.NavAgent();
    agent.SetEnabled(true);
    const bool isSwimming = ridazizu.IsOnSwimmingArea();
    agent.speed = isSwimming ? ridazizu.SwimSpeed() : ridazizu.RunSpeed();
    ridazizu.SetAnimation(isSwimming ? AnimState::Swim : AnimState::Run);
    if (const std::optional<Vector3> end = ridazizu.TryGoToTargetPosition(Value))
        for (;;)
        {
            const float distance = Distance(ridazizu.GetTransform().GetPosition(), *end);
            if (distance <= arrivalDistance || _stuckTest.IsStuck(distance))
                break;
            co_await NextFrame();
        }
    ridazizu.OnDisableMeshLinksEvent();
    ridazizu.SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}

Routine RidazizuAngryState::Start()
{
    Ridazizu& ridazizu = Character();
    ridazizu.NavAgent().speed = 0;
    if (Value)
        ridazizu.TurnTo(Value->GetPosition());
    ridazizu.SetAnimation(AnimState::Angry);
    _audioSystem.PlaySound("event:/RidazizuAngryRuk");
    co_await NextFrame();
    while (Plays(ridazizu, "angry", true))
        co_await NextFrame();
    ridazizu.Patrol();
}

Routine RidazizuInteractState::Start()
{
    Ridazizu& ridazizu = Character();
    _customIdleAnimation = FindAtPatrolPoint<CustomIdleAnimation>(ridazizu);
    if (_customIdleAnimation && _customIdleAnimation->HasInteractable()) // his hands are to find it where it is
    {
        const NavigationAgent& agent = ridazizu.NavAgent();
        const double latest = FrameLoop::Current().GetClock().time + longestStep;
        co_await Until(
            [&] {
                return !agent.HasPath() || agent.GetRemainingDistance() < 0.05f
                    || FrameLoop::Current().GetClock().time > latest;
            });
    }
    ridazizu.NavAgent().speed = 0;
    ICharacterSkin* skin = ridazizu.CharacterSkin();
    if (skin != nullptr)
        skin->SetBaseTexture();
    if (_customIdleAnimation)
    {
        if (_customIdleAnimation->IsRotateAsPoint())
            ridazizu.GetTransform().SetRotation(_customIdleAnimation->GetTransform().GetRotation());
        if (_customIdleAnimation->HasInteractable())
            _customIdleAnimation->StartInteract();
        if (skin != nullptr)
            skin->SetCustomIdleAnimation(_customIdleAnimation->AnimationClip());
        ridazizu.SetAnimation(AnimState::CustomIdle);
    }
    ridazizu.SetTarget(nullptr);
    co_await NextFrame();
    while (Plays(ridazizu, "customIdle", false))
        co_await NextFrame();
    if (_customIdleAnimation && _customIdleAnimation->HasInteractable())
        _customIdleAnimation->StopInteract();
    ridazizu.Patrol();
}

void RidazizuInteractState::Dispose(bool force)
{
    InteractState::Dispose(force);
    if (_customIdleAnimation && _customIdleAnimation->HasInteractable())
        _customIdleAnimation->StopInteract();
}
