#include "game/ai/ridazizu/Ridazizu.h"

#include "engine/physics/Physics.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/hazards/CheckingObstacleCatching.h"
#include "game/level/locks/LockBase.h"
#include "game/level/platforms/Elevator.h"
#include "game/level/platforms/IElevatorHandler.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/level/zones/TargetTriggersInteractor.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsPool.h"

REGISTER_COMPONENT(Ridazizu)

namespace
{
    constexpr float nearestMeshDistance = 8;
    constexpr float quietNoiseDistance = 5, loudNoiseDistance = 100; // along the way

    bool IsOutOfAction(StateAiType type) { return IsStunned(type) || IsParalyzed(type); }

    // What neither a chase nor a teleport breaks off.
    bool IsBusy(StateAiType type)
    {
        return IsChasing(type) || IsOutOfAction(type) || type == StateAiType::CatchPlayer
            || type == StateAiType::Grabbed || type == StateAiType::Thrown || type == StateAiType::SwimmingPoolJump
            || type == StateAiType::Jump;
    }
}

void Ridazizu::Inject(CrossSceneObjectsHolder& crossSceneObjectsHolder)
{
    if (crossSceneObjectsHolder.Contains<SceneObject>("GateLock"))
        _gateLock = crossSceneObjectsHolder.Get<SceneObject>("GateLock")->Find<LockBase>();
}

void Ridazizu::OnStart()
{
    BaseAI::OnStart();
    StartUp();
}

Task<> Ridazizu::StartUp()
{
    co_await SetSkin(_skinsController->GetSelectedSkin());
    Skin::OnSkinSelected().Add(this, &Ridazizu::OnSkinSelected);
    const std::string level = _sceneController->RunningLevelName();
    _isAtHome = level == Scenes::Level1 || level == Scenes::Level1Minecraft;
    isIgnorePlayer = DifficultyDataHolder->GetCurrentDifficultySettings().isRidazizuIgnorsPlayer;
    _targetLocationController = PlayerController->GetObject().Find<TargetTriggersInteractor>();
    PlayerControllerNew::OnMakingNoise().Add(this, &Ridazizu::StartWalkToNoise);
    _isInitialized = true;
}

void Ridazizu::OnEnable()
{
    EventAggregator->Subscribe<IAlertEvent>(this);
    BeginIdle();
}

Task<> Ridazizu::BeginIdle()
{
    co_await EndOfFrame();
    if (IsRunning())
        SetState<RidazizuIdleWaitingState>(EnemyState::Idle, true);
}

void Ridazizu::OnDisable()
{
    if (EventAggregator)
        EventAggregator->UnSubscribe<IAlertEvent>(this);
    BaseAI::OnDisable();
    DropInterruptedWay();
}

void Ridazizu::EndCrossing()
{
    if (!IsInterruptedState(EnemyState::Jumping))
        return;
    const LinkCrossing crossing = *FindSavedData<LinkCrossing>();
    ClearSavedData();
    crossing.Complete(*this);
}

// What a stun has interrupted in the air or on the threshold of the cabin won't be resumed.
void Ridazizu::DropInterruptedWay()
{
    EndCrossing();
    if (!IsInterruptedState(EnemyState::EnterElevator))
        return;
    ClearSavedData();
    NavAgent().updatePosition = NavAgent().updateRotation = NavAgent().autoTraverseLinks = true;
    if (_elevatorHandler != nullptr)
        _elevatorHandler->FinishEnteringElevator(GetObject());
}

void Ridazizu::SetActiveAi(bool isActive)
{
    BaseAI::SetActiveAi(isActive);
    if (isActive)
        IdleWhenInitialized();
}

Task<> Ridazizu::IdleWhenInitialized()
{
    co_await Until([this] { return _isInitialized || !GetObject().IsActive(); });
    if (GetObject().IsActive()) // else whoever calls him later says what he does
        SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}

void Ridazizu::ChangeState(EnemyState flag, StateMaker make, bool force)
{
    if (!force && !CurrentState().CanInterrupt(flag))
        return;
    InitCallback(
        [this, flag, make = std::move(make)]
        {
            if (_noiseLocation == Vector3::zero && PlayerController)
                _noiseLocation = PlayerController->GetTransform().GetPosition();
            if (!IsInterruptedState(flag) && flag != EnemyState::Stunned && flag != EnemyState::Paralyzed)
                DropInterruptedWay();
            BaseAI::ChangeState(flag, make, true);
        });
}

Task<> Ridazizu::InitCallback(std::function<void()> callback)
{
    co_await Until([this] { return _isInitialized; });
    callback();
}

void Ridazizu::OnFixedStep()
{
    if (_disableAI || !_isInitialized || !PlayerController)
        return;
    Sight();
    if (IsOnValidOffMeshLink() && !IsTraversingOffMeshLink() && !IsOutOfAction(CurrentState().StateType())
        && (!IsOnPlatform() || IsOnOffMeshLinkElevator()))
        CrossLink();
    if (IsTraversingOffMeshLink())
        return;
    if (!CurrentState().CanInterrupt(EnemyState::ChasePlayer) && !CurrentState().CanInterrupt(EnemyState::Catch))
        return;
    if (CanChasePlayer())
        Chase();
    if (IsChasing(CurrentState().StateType()) && CanTakePlayer() && checkingObstacleCatching
        && checkingObstacleCatching->IsSeesCheckingObject())
        CatchPlayer();
}

void Ridazizu::CrossLink()
{
    if (IsOnOffMeshLinkFromPool())
        SetState<RidazizuJumpFromSwimmingPoolState>(EnemyState::Jumping);
    else if (IsOnOffMeshLinkToPool())
        SetState<RidazizuJumpIntoSwimmingPoolState>(EnemyState::Jumping);
    else if (IsOnOffMeshLinkElevator() && _elevatorHandler != nullptr)
        SetState<RidazizuWaitElevatorState>(EnemyState::WaitElevator);
    else
        SetState<RidazizuJumpState>(EnemyState::Jumping);
}

bool Ridazizu::IsTraversingOffMeshLink() const
{
    return State() == EnemyState::Jumping || State() == EnemyState::WaitElevator || State() == EnemyState::EnterElevator
        || IsInterruptedState(EnemyState::EnterElevator) || IsInterruptedState(EnemyState::Jumping);
}

void Ridazizu::Sight()
{
    const StateAiType kind = CurrentState().StateType();
    if (kind == StateAiType::None || IsOutOfAction(kind) || Target() != nullptr) // seen already
        return;
    const auto isInSameElevator = [&] { return IsOnPlatform() && Platform()->IsPlayerInElevator(); };
    if ((isInSameElevator() || IsInView()) && CanSeePlayer())
        SetTarget(PlayerController.Get());
}

bool Ridazizu::IsInView() const
{
    const Vector3 from = GetTransform().GetPosition();
    const Vector3 way = PlayerController->GetTransform().GetPosition() - from;
    if (way.Length() >= _distToDetect || Angle(way.Normalized(), GetTransform().GetForward()) >= viewAngle)
        return false;
    const Vector3 eye = from + Vector3::up * (NavAgent().height / 2);
    const RayHit hit = Physics::Raycast(eye, way.Normalized(), _distToDetect, _detectionLayer.bits);
    return hit && EntityExtensions::IsPlayer(*hit.object);
}

bool Ridazizu::IsPlayerInYard() const
{
    return !_onYardDetection || _onYardDetection->Contains(PlayerController->GetObject());
}

bool Ridazizu::CanSeePlayer() const
{
    if (PlayerStateHolder->HasState(PlayerState::IsPlayerInSafeZone))
        return false;
    if (!_isAtHome)
        return true;
    if (DifficultyDataHolder->GetCurrentDifficultyMode() != DifficultyMode::Insane)
        return _targetLocationController && _targetLocationController->IsInTriggerLocations();
    return IsPlayerInYard() || !_gateLock || !_gateLock->IsLocked();
}

bool Ridazizu::CanChasePlayer() const
{
    // Whom another has caught is no longer chased: he would be let go and caught again without end.
    return Target() != nullptr && CanSeePlayer() && !isIgnorePlayer
        && !PlayerStateHolder->HasState(PlayerState::IsCaught);
}

void Ridazizu::Chase()
{
    if (!IsBusy(CurrentState().StateType()))
        SetState<RidazizuChasePlayerState>(EnemyState::ChasePlayer, PlayerController);
}

void Ridazizu::StopChase()
{
    const StateAiType kind = CurrentState().StateType();
    if (IsChasing(kind) || kind == StateAiType::WalkToDestination)
        SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
}

void Ridazizu::CatchPlayer()
{
    if (CurrentState().StateType() == StateAiType::CatchPlayer)
        return;
    if (PlayerStateHolder->HasState(PlayerState::IsCaught)) // by someone else
        StopChase();
    else if (CanChasePlayer())
        SetState<RidazizuCatchPlayerState>(EnemyState::Catch);
}

void Ridazizu::StartWalkToNoise(const Vector3& position, NoiseSource source)
{
    const int level = Const::NoiseSourceLevels(source);
    const StateAiType kind = CurrentState().StateType();
    if (_disableAI || !GetObject().IsActive() || IsTraversingOffMeshLink() || level == 0
        || kind == StateAiType::CatchPlayer || kind == StateAiType::UseElevator || kind == StateAiType::WaitElevator
        || isIgnorePlayer || (_isAtHome && !IsPlayerInYard()))
        return;
    _noiseLocation = position;
    const float length = CalcPathLength(position);
    const float range = level == 1 ? quietNoiseDistance : level == 2 ? _distToDetect : loudNoiseDistance;
    if (length > 0 && length <= range)
        WalkToDestination(position);
}

float Ridazizu::CalcPathLength(const Vector3& point) const
{
    if (!NavAgent().IsRunning())
        return 0;
    const Vector3 from = GetFeet();
    NavigationPath path = Navigation::CalculatePath(from, point);
    if (path.corners.empty())
        if (const NavigationPoint nearest = Navigation::SamplePosition(point, nearestMeshDistance))
            path = Navigation::CalculatePath(from, nearest.position);
    return path.status == PathStatus::Invalid || path.corners.size() < 2 ? 0 : path.GetLength();
}

void Ridazizu::WalkToDestination(const Vector3& point)
{
    const StateAiType kind = CurrentState().StateType();
    if (IsChasing(kind) || IsOutOfAction(kind) || kind == StateAiType::WalkToDestination
        || kind == StateAiType::CatchPlayer || IsTraversingOffMeshLink())
        return;
    _noiseLocation = point;
    SetState<RidazizuWalkToDestinationState>(EnemyState::MoveToPosition, point);
}

void Ridazizu::OnEvent(EventTag<IAlertEvent>, const Vector3& position, bool isAggressive)
{
    if (isAggressive)
        WalkToDestination(position);
}

void Ridazizu::OnTriggerEnter(Collider& other)
{
    if (other.GetObject().tag == "StopChasing" && (!_onYardDetection || !IsPlayerInYard()))
        StopChase();
}

void Ridazizu::Teleport(const Vector3& position, const Quaternion& rotation)
{
    if (IsBusy(CurrentState().StateType()))
        return;
    SetState<RidazizuGrabbedState>(EnemyState::Idle); // first: a jump into the pool that ends so would move him, too
    GetTransform().SetPose(position, rotation);
    NavAgent().SetEnabled(true); // the grab has switched it off
    ReturnToPreviousState();
}

void Ridazizu::ReturnToPreviousState()
{
    switch (PreviousEnemyState())
    {
        case EnemyState::MoveToPosition:
            return SetState<RidazizuWalkToDestinationState>(EnemyState::MoveToPosition, _noiseLocation);
        case EnemyState::ChasePlayer:
            return SetState<RidazizuChasePlayerState>(EnemyState::ChasePlayer, PlayerController);
        case EnemyState::Patrol:
            return Patrol();
        default:
            return SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
    }
}

bool Ridazizu::TryReturnToInterruptedStateInternal(EnemyState flag)
{
    if (flag == EnemyState::EnterElevator)
        SetState<RidazizuEnterElevatorState>(flag, nullptr);
    else if (flag == EnemyState::Jumping)
        SetState<RidazizuJumpState>(flag);
    else
        return false;
    return true;
}

void Ridazizu::Patrol() { SetState<RidazizuPatrollingState>(EnemyState::Patrol); }

void Ridazizu::HandleBulletHit(BulletAttribute attributes)
{
    if (!ReadyForStun)
        return;
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
        SetParalyzed(::StunType::Freeze);
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        SetParalyzed(::StunType::Shocked);
}

void Ridazizu::HandleWorldItemHit(WorldItem&)
{
    if (!std::exchange(ReadyForStun, false) || State() == EnemyState::Paralyzed)
        return;
    SetState<RidazizuStunnedState>(EnemyState::Stunned);
    IPublisher<IRidazizuStunnedEvent>::Event1();
}

void Ridazizu::SetStateByParalyzedType(::StunType type)
{
    switch (type)
    {
        case ::StunType::Freeze:
            SetState<RidazizuParalyzedState>(EnemyState::Paralyzed, type);
            return OnFrozen.Raise();
        case ::StunType::Hit:
            return SetState<RidazizuStunnedState>(EnemyState::Stunned);
        case ::StunType::Shocked:
            SetState<RidazizuParalyzedState>(EnemyState::Paralyzed, type);
            return IPublisher<IRidazizuStunnedEvent>::Event1();
        default:
            Log::Error("Unknown paralyzed type!");
    }
}

::Rigidbody* Ridazizu::Rigidbody() const { return GetObject().Find<::Rigidbody>(); }

void Ridazizu::OnSkinSelected(Skin&)
{
    const std::shared_ptr<Skin> skin = _skinsController->GetSelectedSkin(); // the level may have its own
    if (skin != _lastEquipmentSkin)
        SetSkin(skin);
}

Task<> Ridazizu::SetSkin(std::shared_ptr<Skin> skin)
{
    _lastEquipmentSkin = skin;
    if (_model)
        _model->Destroy();
    _characterSkin = nullptr;
    ICharacterSkin* model = co_await _skinsPool->Pop(skin);
    if (skin != _lastEquipmentSkin || _characterSkin) // another choice came meanwhile
        co_return _skinsPool->Push(model);
    SceneObject& object = dynamic_cast<Component&>(*model).GetObject();
    object.SetParent(&GetObject(), false);
    object.SetLocalPosition({});
    object.SetLocalRotation({});
    object.SetLocalScale(Vector3::one);
    _model = object;
    _characterSkin = model;
    model->SetCurrSkin(skin);
    if (_lastAnimationState != AnimState::None)
        BaseAI::SetAnimation(_lastAnimationState);
    const auto isFrozen
        = [&] { return _characterSkin == model && State() == EnemyState::Paralyzed && StunType == ::StunType::Freeze; };
    if (!isFrozen())
        co_return;
    model->SetFreezeTexture();
    co_await NextFrame(); // in which it takes up a pose
    if (isFrozen())
        model->AnimatorController().SetEnabled(false);
}

void Ridazizu::SetAnimation(AnimState state)
{
    _lastAnimationState = state;
    BaseAI::SetAnimation(state);
}
