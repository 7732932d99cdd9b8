#include "game/ai/BaseAI.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/frame/Frame.h"
#include "engine/physics/Rigidbody.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/StateFamilies.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Layers.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/platforms/Elevator.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"

namespace
{
    constexpr float stunRecovery = 0.7f; // seconds
    constexpr float nearestMeshDistance = 8;
    constexpr float groundDistance = 1.5f;
    constexpr float startledTime = 1; // seconds: who runs into him has a moment to turn
    constexpr float headStart = 2, watchingDistance = 8; // seconds for who couldn't move, metres
}

BaseAI::BaseAI() = default;
BaseAI::~BaseAI() = default;

void BaseAI::Inject(::EventAggregator& eventAggregator, PlayerControllerNew& playerController)
{
    EventAggregator = eventAggregator;
    PlayerController = playerController;
    if (!_navAgent)
        _navAgent = GetObject().Find<NavigationAgent>();
    _currentState = _stateAiFactory->Create<NoneState>(*this);
}

void BaseAI::OnPop()
{
    BaseBehaviour::OnPop();
    OnStateChanged.Add(this, &BaseAI::CheckNewChase);
    OnStateChanged.Add(this, &BaseAI::CheckStateChange);
}

void BaseAI::OnPush()
{
    BaseBehaviour::OnPush();
    OnStateChanged.Remove(this, &BaseAI::CheckNewChase);
    OnStateChanged.Remove(this, &BaseAI::CheckStateChange);
}

void BaseAI::OnStart() { InitializeData(); }

void BaseAI::InitializeData()
{
    const DifficultySettings& settings = DifficultyDataHolder->GetCurrentDifficultySettings();
    _distToDetect = settings.distanceToDetect;
    _stunnedTime = float(settings.stunnedDuration);
    shockedTime = float(settings.shockedDuration);
    frozenTime = float(settings.freezeDuration);
    _runSpeed *= settings.speedMultiplicator;
    viewAngle = settings.viewAngle;
}

void BaseAI::OnFrame()
{
    if (!ReadyForStun)
    {
        if (_stunnedCounter >= stunRecovery)
        {
            ReadyForStun = true;
            _stunnedCounter = 0;
        }
        else
            _stunnedCounter += float(FrameLoop::Current().GetClock().step);
    }
    if (_characterSkin && _navAgent)
        _characterSkin->SetMovementSpeedMultiplier(
            _navAgent->speed > 0 ? _navAgent->GetVelocity().Length() / _navAgent->speed : 0);
    PlaySteps();
    if (_isHeldUp && _navAgent)
        _navAgent->SetVelocity({});
    if (_isHeldUp && FrameLoop::Current().GetClock().time >= _heldUpUntil)
    {
        _isHeldUp = false;
        SetAnimation(_animation);
    }
}

void BaseAI::HoldUp(float seconds)
{
    _heldUpUntil = FrameLoop::Current().GetClock().time + double(seconds);
    if (!std::exchange(_isHeldUp, true) && _animation != AnimState::None)
        SetAnimation(_animation);
}

// A foot comes down at the start and in the middle of either clip.
void BaseAI::PlaySteps()
{
    static const AnimatorName walk = "Walk", run = "Run";
    if (!stepSound || !_characterSkin)
        return;
    const AnimatorStateInfo shown = _characterSkin->AnimatorController().GetState();
    const int steps = shown.IsName(walk) || shown.IsName(run) ? int(shown.normalizedTime * 2) : -1;
    if (std::exchange(_steps, steps) != steps && steps >= 0)
        AudioSystem->PlaySound3DAtTransform(stepSound.path, GetTransform());
}

void BaseAI::OnLate()
{
    // While the platform moves, it and not the agent has the say over where the character is.
    const bool isCarried = _elevator && _elevator->IsProcessUsed();
    if (isCarried == std::exchange(_isCarried, isCarried) || !_navAgent)
        return;
    _navAgent->updatePosition = !isCarried;
    if (!isCarried && _navAgent->IsRunning())
        PlaceAgent();
}

// The agent goes on from where the character is, off any link.
void BaseAI::PlaceAgent()
{
    const Vector3 destination = _navAgent->GetDestination();
    const bool hasPath = _navAgent->HasPath();
    _navAgent->SetEnabled(false);
    _navAgent->SetEnabled(true);
    if (hasPath)
        _navAgent->SetDestination(destination);
}

void BaseAI::OnDisable()
{
    StopRoutines();
    if (_currentState != nullptr)
        _currentState->Dispose(true);
    if (std::exchange(_isChasing, false))
        InvokeAlertEvent(false);
    Disabled.Raise(*this);
}

void BaseAI::OnParentChanged()
{
    const SceneObject* parent = GetTransform().GetParent();
    _elevator = parent == nullptr ? nullptr : parent->Find<Elevator>();
}

void BaseAI::ChangeState(EnemyState flag, StateMaker make, bool)
{
    if (_disableAI)
        return;
    _previousEnemyState = _state;
    if (_currentState != nullptr)
        _currentState->Dispose(false);
    if (_comingParalysis.type != ::StunType::None)
    {
        const Paralysis coming = std::exchange(_comingParalysis, {});
        SetParalyzedInfo(coming.type, coming.time);
    }
    _state = flag;
    _isWayMissing = false;
    std::unique_ptr<::State> made = make();
    ::State& state = *made;
    std::swap(_currentState, made);
    StopRoutines();
    const StateAiType kind = state.StateType();
    if (IsChasing(kind) && (made == nullptr || !IsChasing(made->StateType())))
        HoldUp(startledTime);
    if (auto* body = GetObject().Find<Rigidbody>()) // whoever has knocked him out in a doorway gets past him
        body->SetPassable(IsStunned(kind) || IsParalyzed(kind) ? 1u << Layers::Player() : 0);
    if (made != nullptr) // its own code may still be running
        FrameLoop::Current().Retire(std::move(made));

    if (GetObject().IsActive())
        StartRoutine(state.Start());
    if (_currentState.get() == &state) // its first step may have changed it again
        OnStateChanged.Raise(*this, state);
}

bool BaseAI::TryReturnToInterruptedState()
{
    return _savedStateData.state != EnemyState::None && TryReturnToInterruptedStateInternal(_savedStateData.state);
}

void BaseAI::CheckNewChase(BaseAI&, ::State& newState)
{
    if (_state == EnemyState::Jumping || IsChaseState(newState) == _isChasing)
        return;
    _isChasing = !_isChasing;
    InvokeAlertEvent(_isChasing);
}

bool BaseAI::IsChaseState(const ::State& state)
{
    return IsChasing(state.StateType()) || state.StateType() == StateAiType::WalkToDestination;
}

void BaseAI::InvokeAlertEvent(bool isAggressive) { Event1(GetTransform().GetPosition(), isAggressive); }

void BaseAI::CheckStateChange(BaseAI&, ::State&) { OnRebornAvailabilityChange.Raise(); }

bool BaseAI::IsRebornAvailable() const
{
    return _currentState == nullptr || _currentState->StateType() != StateAiType::Stunned;
}

bool BaseAI::CanParalyzedInCurrentState(::StunType type) const
{
    switch (type)
    {
        case ::StunType::None:
            return false;
        case ::StunType::Freeze:
        case ::StunType::Shocked:
            return _currentState->CanInterrupt(EnemyState::Paralyzed);
        case ::StunType::Hit:
            return _currentState->CanInterrupt(EnemyState::Stunned);
    }
    throw std::out_of_range("type");
}

float BaseAI::GetDefaultParalyzedTime(::StunType type) const
{
    switch (type)
    {
        case ::StunType::Freeze:
            return frozenTime;
        case ::StunType::Shocked:
            return shockedTime;
        case ::StunType::Hit:
            return _stunnedTime;
        default:
            return 0;
    }
}

bool BaseAI::CanBeParalyzedFromSource(::StunType type, float time) const
{
    if (time == 0)
        time = GetDefaultParalyzedTime(type);
    return CanParalyzedInCurrentState(type) && _paralyzedTime <= time;
}

void BaseAI::SetParalyzed(::StunType type)
{
    const float time = GetDefaultParalyzedTime(type);
    if (!CanBeParalyzedFromSource(type, time))
        return;
    // Recorded once the old state is disposed: that clears its own record.
    _comingParalysis = {type, time};
    SetStateByParalyzedType(type);
    _comingParalysis = {};
}

void BaseAI::SetParalyzedInfo(::StunType type, float time)
{
    StunType = type;
    _paralyzedTime = time;
}

bool BaseAI::CanBeStunned(::StunType type, float time) const
{
    return ReadyForStun && CanBeParalyzedFromSource(type, time);
}

void BaseAI::Stun(::StunType type, float time, bool silent)
{
    SetParalyzed(type);
    if (!silent)
        ShowEffect(*WindowHandler, type, std::trunc(time));
}

void BaseAI::SetTarget(PlayerControllerNew* player) { _target = player; }

void BaseAI::SetActiveAi(bool isActive) { GetObject().SetActive(isActive); }

void BaseAI::SetAnimation(AnimState state)
{
    _animation = state;
    const bool isWalk = state == AnimState::Walk || state == AnimState::Run;
    if (_characterSkin)
        _characterSkin->SetAnimation(_isHeldUp && isWalk ? AnimState::Idle : state);
}

void BaseAI::SetPositionAndRotation(const Vector3& position, const Quaternion& rotation)
{
    _navAgent->SetEnabled(false);
    GetTransform().SetPose(position, rotation);
    _navAgent->SetEnabled(true);
}

void BaseAI::TurnTo(const Vector3& point) { GetTransform().LookAt({point.x, GetTransform().GetPosition().y, point.z}); }

Vector3 BaseAI::GetFeet() const
{
    return GetTransform().GetPosition() - Vector3::up * (_navAgent ? _navAgent->baseOffset : 0);
}

std::optional<Vector3> BaseAI::TryGoToTargetPosition(const Vector3& point)
{
    if (!_navAgent)
        return {};
    const Vector3 from = GetFeet();
    NavigationPath path = Navigation::CalculatePath(from, point);
    if (path.corners.empty())
    {
        const NavigationPoint nearest = Navigation::SamplePosition(point, nearestMeshDistance);
        if (nearest && _navAgent->IsRunning())
            path = Navigation::CalculatePath(from, nearest.position);
        if (path.corners.empty())
        {
            if (!std::exchange(_isWayMissing, true))
                Log::Error(
                    nearest ? "Cannot calculate path to nearest navMesh point!" : "Cannot find nearest navMesh point!");
            return {};
        }
    }
    if (_navAgent->IsRunning())
        _navAgent->SetDestination(path.corners.back());
    return path.corners.back();
}

bool BaseAI::CanTakePlayer()
{
    const float distance = Distance(PlayerController->GetTransform().GetPosition(), GetTransform().GetPosition());
    if (distance < watchingDistance && PlayerStateHolder->HasState(PlayerState::IsFrozen))
        HoldUp(headStart);
    return !_isHeldUp && distance <= distToCatch;
}

void BaseAI::SetPatrolPoints(std::vector<Ref<Transform>> points)
{
    _patrolPoints = std::move(points);
    _currentPatrolPointIndex = 0;
}

Transform* BaseAI::GetCurrentPatrolPoint() const
{
    return std::size_t(_currentPatrolPointIndex) < _patrolPoints.size() ? _patrolPoints[_currentPatrolPointIndex].Get()
                                                                        : nullptr;
}

void BaseAI::ComeFrom(const Vector3& place)
{
    Vector3 farthest = GetTransform().GetPosition();
    for (const Ref<Transform>& point : _patrolPoints)
        if (point && Distance(point->GetPosition(), place) > Distance(farthest, place))
            farthest = point->GetPosition();
    GetTransform().SetPosition(farthest);
}

Vector3 BaseAI::GetRandomPatrolPoint() const
{
    const Ref<Transform>& point = _patrolPoints[std::size_t(Random::Range(0, int(_patrolPoints.size())))];
    return point ? point->GetPosition() : GetTransform().GetPosition();
}

Vector3 BaseAI::GetNextPatrolPoint()
{
    const int last = int(_patrolPoints.size()) - 1;
    if (_currentPatrolPointIndex < last)
        ++_currentPatrolPointIndex;
    else
    {
        _currentPatrolPointIndex = 0;
        if (PatrolMode != ::PatrolMode::Loop && last > 0)
        {
            std::reverse(_patrolPoints.begin(), _patrolPoints.end());
            _currentPatrolPointIndex = 1;
        }
    }
    const Transform* point = GetCurrentPatrolPoint();
    return point != nullptr ? point->GetPosition() : GetTransform().GetPosition();
}

bool BaseAI::IsOnValidOffMeshLink() const { return _navAgent && _navAgent->IsOnLink() && _navAgent->GetLink().link; }

bool BaseAI::IsOnSwimmingArea() const
{
    const NavigationPoint ground = Navigation::SamplePosition(_navAgent->GetTransform().GetPosition(), groundDistance);
    return ground && ground.area == Const::SWIM_NAVIGATION_AREA();
}

bool BaseAI::IsOnOffMeshLinkToPool() const
{
    return IsOnValidOffMeshLink() && _navAgent->GetLink().area == Const::SWIM_NAVIGATION_AREA() && !IsOnSwimmingArea();
}

bool BaseAI::IsOnOffMeshLinkFromPool() const
{
    return IsOnValidOffMeshLink() && _navAgent->GetLink().area == Const::SWIM_NAVIGATION_AREA() && IsOnSwimmingArea();
}

bool BaseAI::IsOnOffMeshLinkElevator() const
{
    return IsOnValidOffMeshLink() && _navAgent->GetLink().area == Const::ELEVATOR_NAVIGATION_AREA();
}
