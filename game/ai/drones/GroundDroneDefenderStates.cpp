#include "game/ai/drones/GroundDroneDefenderStates.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/StateAiInstaller.h"
#include "game/ai/StuckTest.h"
#include "game/ai/drones/ScorpionDrone.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"

namespace
{
    constexpr float arrivalDistance = 1;
    constexpr float shortestPause = 2, longestPause = 4; // seconds
    constexpr float hunterRange = 16; // so near he would have the player before the ice melts
    constexpr float turnFactor = 50; // parts of the way per second

    float DistanceToPlayer(const ScorpionDrone& drone)
    {
        return drone.PlayerController
            ? Distance(drone.GetTransform().GetPosition(), drone.PlayerController->GetTransform().GetPosition())
            : std::numeric_limits<float>::infinity();
    }
}

Routine GroundDroneDefenderPatrollingState::Start()
{
    ScorpionDrone& drone = Character();
    if (!drone.HasPatrolPoints())
        co_return;
    NavigationAgent& agent = drone.NavAgent();
    const Vector3 point = drone.GetNextPatrolPoint();
    agent.isStopped = false;
    agent.SetDestination(point);
    agent.speed = drone.WalkSpeed();
    drone.SetAnimation(AnimState::Walk);
    StuckTest stuckTest;
    for (float distance; (distance = Distance(drone.GetTransform().GetPosition(), point)) > arrivalDistance;)
    {
        if (DistanceToPlayer(drone) < drone.DistToDetect())
        {
            if (drone.PlayerStateHolder->HasState(PlayerState::IsFrozen))
                drone.SetPlayerFrozenDelay();
            else if (!drone.IsIgnorePlayer() && drone.SeesPlayer())
            {
                agent.isStopped = true;
                drone.SetState<GroundDroneDefenderChaseState>(EnemyState::ChasePlayer, drone.PlayerController);
                co_return;
            }
        }
        if (stuckTest.IsStuck(distance))
            break;
        co_await NextFrame();
    }
    drone.SetState<GroundDroneDefenderIdleWaitingState>(EnemyState::Patrol);
}

Routine GroundDroneDefenderIdleWaitingState::Start()
{
    ScorpionDrone& drone = Character();
    drone.NavAgent().speed = 0;
    drone.SetAnimation(AnimState::Idle);
    co_await Seconds(Random::Range(shortestPause, longestPause));
    drone.SetState<GroundDroneDefenderPatrollingState>(EnemyState::Patrol);
}

GroundDroneDefenderChaseState::GroundDroneDefenderChaseState(
    Ref<PlayerControllerNew> player, ::BaseAI& baseAI, NpcLevelSpawner& npcLevelSpawner)
    : ChasePlayerState(std::move(player), baseAI)
    , _npcLevelSpawner(npcLevelSpawner)
{
}

Routine GroundDroneDefenderChaseState::Start()
{
    ScorpionDrone& drone = Character();
    drone.SetAnimation(AnimState::Idle); // until it may fire
    bool isAiming = false;
    while (Value && DistanceToPlayer(drone) < drone.DistToDetect()
        && !drone.PlayerStateHolder->HasState(PlayerState::IsFrozen))
    {
        if (drone.IsAngryNeighbour())
            CallRidazizu();
        const Vector3 player = Value->GetTransform().GetPosition();
        const Vector3 way = player - drone.GetTransform().GetPosition();
        drone.GetTransform().SetRotation(Slerp(drone.GetTransform().GetRotation(),
            Quaternion::LookRotation({way.x, 0, way.z}), turnFactor * float(FrameLoop::Current().GetClock().step)));
        if (IsHunterNear())
            isAiming = false;
        else if (std::exchange(isAiming, true))
            drone.Shoot(player);
        else
            drone.TakeAim();
        co_await NextFrame();
    }
    drone.SetState<GroundDroneDefenderPatrollingState>(EnemyState::Patrol);
}

bool GroundDroneDefenderChaseState::IsHunterNear() const
{
    const auto isNear = [&](const ::BaseAI* hunter)
    {
        return hunter != nullptr && hunter->GetObject().IsActive()
            && (IsChasing(hunter->CurrentState().StateType())
                || Distance(hunter->GetTransform().GetPosition(), Value->GetTransform().GetPosition()) < hunterRange);
    };
    return isNear(_npcLevelSpawner.Ridazizu()) || isNear(_npcLevelSpawner.Policeman());
}

void GroundDroneDefenderChaseState::CallRidazizu() const
{
    Value->SetNoise(NoiseSource::Chase);
    if (Ridazizu* ridazizu = _npcLevelSpawner.Ridazizu())
        ridazizu->StartWalkToNoise(Value->GetTransform().GetPosition(), NoiseSource::Chase);
}

GroundDroneDefenderParalyzedState::GroundDroneDefenderParalyzedState(
    StunType paralyzedType, ::BaseAI& baseAI, IWindowHandler& windowHandler)
    : ParalyzedState(paralyzedType, baseAI)
    , _windowHandler(windowHandler)
{
}

Routine GroundDroneDefenderParalyzedState::Start()
{
    ScorpionDrone& drone = Character();
    drone.NavAgent().speed = 0;
    const float seconds = drone.GetDefaultParalyzedTime(Value);
    ShowEffect(_windowHandler, Value, seconds);
    ICharacterSkin* skin = drone.CharacterSkin();
    if (Value == StunType::Shocked)
    {
        if (drone.ElectricEffect() != nullptr)
            drone.ElectricEffect()->SetActive(true);
        drone.SetAnimation(AnimState::Shock);
    }
    else if (skin != nullptr)
    {
        skin->AnimatorController().SetEnabled(false);
        skin->SetFreezeTexture();
    }
    co_await Seconds(seconds);
    drone.SetState<GroundDroneDefenderIdleWaitingState>(EnemyState::Idle);
}

void GroundDroneDefenderParalyzedState::Dispose(bool force)
{
    if (SceneObject* effect = Character().ElectricEffect())
        effect->SetActive(false);
    ParalyzedState::Dispose(force);
}

GroundDroneDefenderStunnedState::GroundDroneDefenderStunnedState(::BaseAI& baseAI, IWindowHandler& windowHandler)
    : StunnedState(baseAI)
    , _windowHandler(windowHandler)
{
}

Routine GroundDroneDefenderStunnedState::Start()
{
    ScorpionDrone& drone = Character();
    ShowEffect(_windowHandler, StunType::Hit, drone.StunnedTime());
    drone.NavAgent().speed = 0;
    drone.SetAnimation(AnimState::Stun);
    co_await Seconds(drone.StunnedTime());
    drone.SetState<GroundDroneDefenderIdleWaitingState>(EnemyState::Idle);
}

void StateAiInstaller::BindGroundDroneDefenderStates()
{
    Bind<GroundDroneDefenderChaseState>();
    Bind<GroundDroneDefenderIdleWaitingState>();
    Bind<GroundDroneDefenderParalyzedState>();
    Bind<GroundDroneDefenderPatrollingState>();
    Bind<GroundDroneDefenderStunnedState>();
}
