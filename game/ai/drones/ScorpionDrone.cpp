#include "game/ai/drones/ScorpionDrone.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Template.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/drones/GroundDroneDefenderStates.h"
#include "game/ai/drones/PatrolPoints.h"
#include "game/ai/drones/ScorpionDataHolder.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Layers.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/items/Bullet.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(ScorpionDrone)

namespace
{
    constexpr float bulletRange = 30, bulletImpulse = 20;

    double Now() { return FrameLoop::Current().GetClock().time; }
}

void ScorpionDrone::OnPop()
{
    const std::vector<PatrolPoints>& routes = _scorpionDronePatrolPoints->PatrolPoints;
    const auto index = std::size_t(additionalData.index);
    if (index < routes.size())
        SetPatrolPoints(routes[index].patrolPoints);
    else
        Log::Error("the level has no route " + std::to_string(additionalData.index) + " for its ground drones");
    BaseAI::OnPop(); // switches it on, and it sets off
}

void ScorpionDrone::OnStart()
{
    BaseAI::OnStart();
    _characterSkin = GetObject().Find<ICharacterSkin>();
    _isIgnorePlayer = DifficultyDataHolder->GetCurrentDifficultySettings().isRidazizuIgnorsPlayer;
    _isInitialized = true;
    BeginPatrol();
}

void ScorpionDrone::OnEnable()
{
    if (_isInitialized) // switched off in between
        BeginPatrol();
}

void ScorpionDrone::BeginPatrol() { SetState<GroundDroneDefenderPatrollingState>(EnemyState::Patrol); }

void ScorpionDrone::InitializeData()
{
    BaseAI::InitializeData();
    const ScorpionConfig& settings = _scorpionDataHolder->GetCurrentScorpionSettings();
    viewAngle = settings.viewAngle;
    _distToDetect = settings.distToDetect;
    _walkSpeed = settings.walkSpeed;
    _runSpeed = settings.runSpeed;
    _stunnedTime = settings.stunnedTime;
    shockedTime = settings.shockedTime;
    frozenTime = settings.frozenTime;
    fireRate = settings.fireRate;
    _afterFreezeDelay = settings.afterFreezeDelay;
}

bool ScorpionDrone::SeesPlayer() const
{
    const Vector3 eye = GetTransform().GetPosition() + Vector3::up * (NavAgent().height / 2);
    const Vector3 way = PlayerController->GetTransform().GetPosition() - GetTransform().GetPosition();
    const RayHit hit = Physics::Raycast(eye, way);
    return hit && hit.object == &PlayerController->GetObject();
}

void ScorpionDrone::SetPlayerFrozenDelay() { _nextFireTime = std::max(Now() + _afterFreezeDelay, _nextFireTime); }

void ScorpionDrone::TakeAim()
{
    _nextFireTime = std::max(Now() + fireRate, _nextFireTime);
    AudioSystem->PlaySound3DAtTransform("event:/General/DroneAim", GetTransform());
}

Task<> ScorpionDrone::Shoot(Vector3 target)
{
    if (Now() <= _nextFireTime)
        co_return;
    const Vector3 source = firePoint->GetPosition();
    // It aims in every frame while something is in the way.
    static const AnimatorName firing = "fire";
    if (CharacterSkin() == nullptr || !CharacterSkin()->IsStatePlaying(firing.hash, false))
        SetAnimation(AnimState::Catch);
    const RayHit hit = Physics::Raycast(source, (target + Vector3::up - source).Normalized(), bulletRange,
        Layers::ToMask({Layers::Default(), Layers::Player()}));
    if (!hit || !EntityExtensions::IsPlayer(*hit.object))
        co_return;
    _nextFireTime = Now() + fireRate;
    const Vector3 direction = (hit.point - source).Normalized();
    if (auto* bullet = co_await _viewPool->PopAsync<Bullet>(_bulletTemplate->name, source, Quaternion()))
    {
        bullet->SetSource(GetObject());
        bullet->Rigidbody().AddForce(direction * bulletImpulse, ForceMode::Impulse);
    }
    Event1(GetTransform().GetPosition(), true);
}

void ScorpionDrone::HandleBulletHit(BulletAttribute attributes)
{
    if (!ReadyForStun)
        return;
    const auto hit = [&](BulletAttribute attribute, ::StunType effect, const char* sound)
    {
        if (!BulletHelper::HasAttribute(attributes, attribute))
            return;
        ReadyForStun = false;
        SetParalyzed(effect);
        AudioSystem->PlaySound3DAtTransform(sound, GetTransform());
    };
    hit(BulletAttribute::Freeze, ::StunType::Freeze, "event:/General/MechanicFreezeEffect");
    hit(BulletAttribute::Shock, ::StunType::Shocked, "event:/General/MechanicElectroEffect");
}

void ScorpionDrone::HandleWorldItemHit(WorldItem&)
{
    if (std::exchange(ReadyForStun, false))
        SetParalyzed(::StunType::Hit);
}

void ScorpionDrone::SetStateByParalyzedType(::StunType type)
{
    if (type == ::StunType::Freeze || type == ::StunType::Shocked)
        SetState<GroundDroneDefenderParalyzedState>(EnemyState::Paralyzed, type);
    else if (type == ::StunType::Hit)
        SetState<GroundDroneDefenderStunnedState>(EnemyState::Stunned);
    else
        Log::Error("Unknown paralyzed type!");
}

void ScorpionDrone::OnTriggerEnter(Collider& other)
{
    if (other.GetObject().tag == "StopChasing")
        SetState<GroundDroneDefenderIdleWaitingState>(EnemyState::Idle);
}

void ScorpionDrone::ReturnToPreviousState() { throw std::logic_error("a ground drone returns to no earlier state"); }

void ScorpionDrone::Patrol() { throw std::logic_error("a ground drone isn't sent on patrol"); }
