#include "game/ai/drones/ProbeAI.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleSystem.h"
#include "game/ai/StateFamilies.h"
#include "game/ai/ridazizu/Level2RidazizuCaller.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(ProbeAI)

namespace
{
    constexpr float viewAngle = 90; // to each side of the body
    constexpr float cruisingTurn = 160; // degrees per second
    constexpr float levelling = 3; // parts of the way per second
    constexpr float lookOverBody = 1.5f; // its nose points below the player's feet when he is near
    constexpr float playerMiddle = 0.9f;
    constexpr float alarmInterval = 2, reloadSeconds = 2;
    constexpr float shortestHum = 25, longestHum = 60; // seconds between two

    float FrameSeconds() { return float(FrameLoop::Current().GetClock().step); }
}

ProbeAI::ProbeAI() = default;
ProbeAI::~ProbeAI() = default;

void ProbeAI::OnWake()
{
    View::OnWake();
    _standardMaterials = meshRenderer->GetSharedMaterials();
    timeBeforeAlarm = Settings().timeBeforeAlarm;
    navMeshAgent->autoBraking = false;
    particleParalize->Stop();
    mainAnimator->SetEnabled(false);
    currentMovePoint = Random::Range(0, int(movePoints.size()));
    if (!podeLight.empty())
        _defaultColor = podeLight.front()->GetMaterial()->GetColor();
    isReady = true;
}

// Asked anew each time: a drone that stands in the scene wakes before its configuration is there.
const FlyDroneSettings& ProbeAI::Settings() const
{
    return _difficultyDataHolder->GetCurrentDifficultySettings().flyDroneSettings;
}

void ProbeAI::OnPush()
{
    ViewOf::OnPush();
    _hasTakenOff = false;
}

void ProbeAI::OnEnable()
{
    if (_hasTakenOff) // switched off in between
        Init();
}

void ProbeAI::Init()
{
    _hasTakenOff = true;
    SwitchToDefault();
    StopRoutine(_flight);
    StopRoutine(_hum);
    _flight = StartRoutine(FollowPath());
    _hum = StartRoutine(DroneSounds());
}

// The route.

void ProbeAI::AddPatrolPoints(const std::vector<Ref<Transform>>& points)
{
    movePoints.insert(movePoints.end(), points.begin(), points.end());
}

void ProbeAI::SetPatrolPoints(std::vector<Ref<Transform>> points)
{
    movePoints = std::move(points);
    currentMovePoint = 0;
}

Vector3 ProbeAI::CurrentMovePoint() const
{
    const Transform* point
        = std::size_t(currentMovePoint) < movePoints.size() ? movePoints[std::size_t(currentMovePoint)].Get() : nullptr;
    return point == nullptr ? GetTransform().GetPosition() : point->GetPosition();
}

Vector3 ProbeAI::GetNextMovePoint()
{
    const int count = int(movePoints.size());
    if (count < 2)
        currentMovePoint = 0;
    else if (_patrolMode == PatrolMode::Random)
    {
        const int drawn = Random::Range(0, count - 1);
        currentMovePoint = drawn == currentMovePoint ? drawn + 1 : drawn; // never the same one again
    }
    else if (currentMovePoint < count - 1)
        ++currentMovePoint;
    else if (_patrolMode == PatrolMode::Loop)
        currentMovePoint = 0;
    else
    {
        std::reverse(movePoints.begin(), movePoints.end());
        currentMovePoint = 1;
    }
    return CurrentMovePoint();
}

Routine ProbeAI::FollowPath()
{
    co_await Until([this] { return droneState == ProbeState::Work && navMeshAgent->IsOnMesh(); });
    for (;;)
    {
        if (CanSeePlayer())
            Watch();
        else
            FlyOn();
        if (isDetectPlayer && IsNearPlayer())
        {
            const Vector3 way = _playerController->GetTransform().GetPosition() - GetTransform().GetPosition();
            GetTransform().SetRotation(Slerp(
                GetTransform().GetRotation(), Quaternion::LookRotation({way.x, 0, way.z}), _rootTurn * FrameSeconds()));
            navMeshAgent->isStopped = true;
            // Who stands right before it isn't overlooked for that: it also goes on to raise its alarm or to end it.
            co_await Until(
                [this] {
                    return !IsNearPlayer() || !isDetectPlayer || (timing && !_redSignalTurnOn)
                        || droneState == ProbeState::Paralyze;
                });
            navMeshAgent->isStopped = droneState == ProbeState::Paralyze;
        }
        co_await NextFrame();
    }
}

bool ProbeAI::IsNearPlayer() const
{
    return Distance(GetTransform().GetPosition(), _playerController->GetTransform().GetPosition()) <= _arrivalDistance;
}

// It hovers and keeps its eye on the player.
void ProbeAI::Watch()
{
    isDetectPlayer = true;
    const Vector3 player = _playerController->GetTransform().GetPosition();
    navMeshAgent->SetDestination(player);
    navMeshAgent->speed = 0;
    const Vector3 way = player - (body->GetPosition() + Vector3::up * lookOverBody);
    body->SetRotation(Slerp(
        body->GetRotation(), Quaternion::LookRotation(way), (timing ? _alarmedTurn : _bodyTurn) * FrameSeconds()));
    if (!timing)
        return;
    if (!_redSignalTurnOn)
    {
        StopRoutine(_alarm); // the last one may still be waiting for its next cry
        _alarm = StartRoutine(RedSignal());
    }
    HardModeDetection();
}

void ProbeAI::FlyOn()
{
    isDetectPlayer = false;
    navMeshAgent->angularSpeed = cruisingTurn;
    SwitchToDefault();
    if (Distance(GetTransform().GetPosition(), CurrentMovePoint()) <= _arrivalDistance)
        GetNextMovePoint();
    navMeshAgent->SetDestination(CurrentMovePoint());
}

void ProbeAI::SwitchToDefault()
{
    SetSignalColor(_defaultColor);
    if (_redSignalClip != nullptr)
        _redSignalClip->Pause();
    navMeshAgent->speed = Settings().flySpeed;
    EndAlarm();
    timeBeforeAlarm = Settings().timeBeforeAlarm;
    body->SetLocalRotation(Slerp(body->GetLocalRotation(), {}, levelling * FrameSeconds()));
}

// Sight and alarm.

bool ProbeAI::CanSeePlayer() const
{
    if (droneState == ProbeState::Paralyze || Settings().isIgnorePlayer)
        return false;
    const Vector3 from = body->GetPosition(), player = _playerController->GetTransform().GetPosition();
    if (Distance(from, player) >= Settings().distanceToDetect
        || Angle(body->GetForward(), (player - from).Normalized()) >= viewAngle)
        return false;
    const RayHit hit = Physics::Raycast(from, player + Vector3::up * playerMiddle - from, Settings().distanceToDetect);
    return hit && hit.object->Find<PlayerControllerNew>() != nullptr;
}

void ProbeAI::OnFrame()
{
    if (droneState == ProbeState::Paralyze)
        return;
    if (!CanSeePlayer())
        timing = isDetectPlayer = false;
    else if (timeBeforeAlarm > 0)
        timeBeforeAlarm -= FrameSeconds();
    else
        timing = true;
}

Routine ProbeAI::RedSignal()
{
    SetSignalColor({1, 0, 0, 1});
    if (_redSignalClip == nullptr)
        _redSignalClip = _audioSystem->PlaySound3DAtTransform("event:/General/DroneAlarm", GetTransform());
    else
        _redSignalClip->UnPause();
    _redSignalTurnOn = true;
    while (_redSignalTurnOn)
    {
        Event1(GetTransform().GetPosition(), true);
        co_await NextFrame();
        _playerController->SetNoise(NoiseSource::DetectPlayer);
        co_await Seconds(alarmInterval);
    }
}

// Where no hunter has come, nobody else tells that it is over.
void ProbeAI::EndAlarm()
{
    if (std::exchange(_redSignalTurnOn, false))
        Event1(GetTransform().GetPosition(), false);
}

void ProbeAI::HardModeDetection()
{
    if (!_ridazizuCaller || _difficultyDataHolder->GetCurrentDifficultyMode() != DifficultyMode::Hard
        || std::exchange(_isRidazizuSpawnedOnce, true))
        return;
    _ridazizuCaller->CallRidazizu();
}

Routine ProbeAI::DroneSounds()
{
    for (;;)
    {
        _audioSystem->PlaySound3DAtTransform("event:/General/Drone", GetTransform());
        co_await Seconds(Random::Range(shortestHum, longestHum));
    }
}

void ProbeAI::SetSignalColor(const Color& color)
{
    for (const Ref<Renderer>& light : podeLight)
        light->GetMaterial()->SetColor(color);
    if (projector)
        projector->GetMaterial()->SetColor(color);
}

void ProbeAI::SetLightsActive(bool areActive)
{
    for (const Ref<Renderer>& light : podeLight)
        light->GetObject().SetActive(areActive);
    if (trailEffect)
        trailEffect->SetActive(areActive);
}

// Out of order.

void ProbeAI::HandleBulletHit(BulletAttribute attributes)
{
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
        ParalyzeDrone(StunType::Freeze);
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        ParalyzeDrone(StunType::Shocked);
}

void ProbeAI::HandleWorldItemHit(WorldItem&) { ParalyzeDrone(StunType::Hit); }

void ProbeAI::ParalyzeDrone(StunType type)
{
    struct Effect
    {
        float seconds;
        const char* sound;
    };
    if (isStunned || type == StunType::None)
        return;
    const Effect effect = type == StunType::Freeze
        ? Effect{Settings().frozenTime, "event:/General/MechanicFreezeEffect"}
        : type == StunType::Shocked ? Effect{Settings().shockedTime, "event:/General/MechanicElectroEffect"}
                                    : Effect{Settings().stunnedTime, "event:/General/MechanicHitEffect"};
    if (type == StunType::Freeze)
    {
        RendererHelper::SetFreezeShader(*meshRenderer);
        SetLightsActive(false);
    }
    ShowEffect(*WindowHandler, type, effect.seconds);
    _audioSystem->PlaySound3DAtTransform(effect.sound, GetTransform());
    StartRoutine(Paralysis(effect.seconds));
}

Routine ProbeAI::Paralysis(float seconds)
{
    droneState = ProbeState::Paralyze;
    isStunned = true;
    navMeshAgent->speed = 0;
    navMeshAgent->isStopped = true;
    mainAnimator->SetEnabled(true);
    mainAnimator->Play("DroneCrash");
    particleParalize->Play();
    co_await Seconds(seconds);
    EndParalysis();
    mainAnimator->Play("DroneReload");
    co_await Seconds(reloadSeconds);
    ReturnDroneToPatrollingState();
}

void ProbeAI::EndParalysis()
{
    meshRenderer->SetSharedMaterials(_standardMaterials);
    SetLightsActive(true);
    droneState = ProbeState::Work;
    particleParalize->Stop();
}

void ProbeAI::ReturnDroneToPatrollingState()
{
    mainAnimator->SetEnabled(false);
    navMeshAgent->isStopped = false;
    navMeshAgent->speed = Settings().flySpeed;
    isStunned = false;
}

// Its routines end here: nothing they were about to undo may stay.
void ProbeAI::OnDisable()
{
    if (isStunned)
    {
        EndParalysis();
        ReturnDroneToPatrollingState();
    }
    navMeshAgent->isStopped = false; // it may have hovered before the player
    if (_redSignalClip != nullptr)
        _redSignalClip->Pause();
    EndAlarm();
}
