#include "game/ai/policeman/Policeman.h"

#include "engine/physics/Physics.h"
#include "game/ai/BillboardTextView.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/policeman/PolicemanStates.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(Policeman)

void Policeman::Inject(GlobalDataHolder& globalDataHolder, SceneController& sceneController)
{
    _isHelmetActive = sceneController.RunningLevelName() == Scenes::RoviZav;
    isIgnoringPlayer = globalDataHolder.Data().isTutorialActive
        || DifficultyDataHolder->GetCurrentDifficultySettings().isPolicemanIgnorsPlayer;
}

void Policeman::OnPop()
{
    BaseAI::OnPop();
    EventAggregator->Subscribe<IPolicemanAlertEvent>(this);
}

void Policeman::OnPush()
{
    BaseAI::OnPush();
    if (const Ref<BillboardTextView> name = std::exchange(_billboardText, nullptr))
        name->Push.Raise();
    if (EventAggregator)
        EventAggregator->UnSubscribe<IPolicemanAlertEvent>(this);
}

void Policeman::SetBillboardText(BillboardTextView* view) { _billboardText = view; }

// Switched off or in the pool, too, he keeps track of where the player is.
void Policeman::OnWake()
{
    BaseAI::OnWake();
    if (DifficultyDataHolder->GetCurrentDifficultyMode() == DifficultyMode::Ghost)
        return;
    EventAggregator->Subscribe<PolicemanZone::IZoneEnterEvent>(this);
    EventAggregator->Subscribe<PolicemanZone::IZoneExitEvent>(this);
}

void Policeman::OnEnable()
{
    WindowHandler->OpenWindowEvent().Add(this, &Policeman::DetectLoadingWindow);
    if (_helmet)
        _helmet->SetActive(_isHelmetActive);
    SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
}

void Policeman::OnStart()
{
    BaseAI::OnStart();
    _characterSkin = GetObject().Find<ICharacterSkin>();
    SetTarget(PlayerController.Get());
    _isInitialized = true;
}

void Policeman::OnDisable()
{
    WindowHandler->OpenWindowEvent().Remove(this, &Policeman::DetectLoadingWindow);
    BaseAI::OnDisable();
}

void Policeman::SetActiveAi(bool isActive)
{
    BaseAI::SetActiveAi(isActive);
    if (isActive)
        IdleWhenInitialized();
}

Task<> Policeman::IdleWhenInitialized()
{
    co_await Until([this] { return _isInitialized || !GetObject().IsActive(); });
    if (GetObject().IsActive()) // else whoever calls him later says what he does
        SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
}

void Policeman::OnFixedStep()
{
    if (_disableAI)
        return;
    Sight();
    if (!CanSeePlayer())
        return;
    if (PlayerStateHolder->HasState(PlayerState::IsDangerousZone))
        Chase();
    if (CurrentState().StateType() == StateAiType::ChasePlayer && CanTakePlayer())
        CatchPlayer();
}

void Policeman::Sight()
{
    const StateAiType kind = CurrentState().StateType();
    if (kind == StateAiType::Stunned || kind == StateAiType::Paralyzed || Target() == nullptr)
        return;
    const Vector3 from = GetTransform().GetPosition();
    const Vector3 way = Target()->GetTransform().GetPosition() - from;
    const Vector3 direction = way.Normalized();
    const float range = DistanceToDetect();
    isTargetInSight = false;
    if (way.Length() >= range || Angle(direction, GetTransform().GetForward()) >= viewAngle)
        return;
    const Vector3 eye = from + Vector3::up * (NavAgent().height / 2.2f);
    const RayHit hit = Physics::Raycast(eye, direction, range, _detectionLayer.bits);
    isTargetInSight = hit && EntityExtensions::IsPlayer(*hit.object);
}

bool Policeman::CanSeePlayer() const
{
    if (Target() == nullptr || (_onYardDetection && _onYardDetection->Contains(Target()->GetObject())))
        return false;
    return isTargetInSight && !isIgnoringPlayer;
}

float Policeman::DistanceToDetect() const
{
    return _isPlayerInVanDangerZone
        ? DifficultyDataHolder->GetCurrentDifficultySettings().policeVanSettings.vanDistanceToDetect
        : _distToDetect;
}

void Policeman::Chase()
{
    const StateAiType kind = CurrentState().StateType();
    const bool isBusy = IsChasing(kind) || IsStunned(kind) || IsParalyzed(kind) || kind == StateAiType::CatchPlayer
        || kind == StateAiType::Grabbed || kind == StateAiType::Thrown || kind == StateAiType::PolicemanVanAmbush;
    // Whom somebody has caught is no longer chased: he would be caught again without end.
    if (!isBusy && !PlayerStateHolder->HasState(PlayerState::IsCaught))
        SetState<PolicemanChasePlayerState>(EnemyState::ChasePlayer, PlayerController);
}

void Policeman::CatchPlayer()
{
    if (CurrentState().StateType() != StateAiType::CatchPlayer && CanSeePlayer())
        SetState<PolicemanCatchPlayerState>(EnemyState::Catch);
}

void Policeman::InvokeAlertEvent(bool isAggressive)
{
    _isAlerting = true; // the news of his own calm would set him off again
    Event2(GetTransform().GetPosition(), isAggressive);
    _isAlerting = false;
}

void Policeman::OnEvent(EventTag<IPolicemanAlertEvent>, const Vector3& position, bool isAggressive)
{
    if (!_isAlerting && GetObject().IsActive()
        && (isAggressive || Distance(GetTransform().GetPosition(), position) <= DistanceToDetect()))
        Chase();
}

void Policeman::OnEvent(EventTag<PolicemanZone::IZoneEnterEvent>, PolicemanZone::ZoneType zone)
{
    if (zone == PolicemanZone::ZoneType::Dangerous)
    {
        if (GetObject().IsActive() && !isIgnoringPlayer
            && Distance(GetTransform().GetPosition(), PlayerController->GetTransform().GetPosition())
                <= DifficultyDataHolder->GetCurrentDifficultySettings().policeVanSettings.vanAlertDistance)
            Chase();
        _isPlayerInVanDangerZone = true;
    }
    else if (zone == PolicemanZone::ZoneType::Safe && !PlayerStateHolder->HasState(PlayerState::IsCaught))
    {
        isIgnoringPlayer = true;
        const StateAiType kind = CurrentState().StateType();
        const bool isAfterHim = kind == StateAiType::ChasePlayer || kind == StateAiType::PolicemanVanAmbush; // he waits
        if (IsRunning() && !isAfterHim)
            SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
    }
}

void Policeman::OnEvent(EventTag<PolicemanZone::IZoneExitEvent>, PolicemanZone::ZoneType zone)
{
    if (zone == PolicemanZone::ZoneType::Safe)
        isIgnoringPlayer = false;
    else if (zone == PolicemanZone::ZoneType::Dangerous)
        _isPlayerInVanDangerZone = false;
}

void Policeman::OnTriggerEnter(Collider& other)
{
    const StateAiType kind = CurrentState().StateType();
    if (other.GetObject().tag == "StopChasing" && kind != StateAiType::Grabbed && kind != StateAiType::Thrown)
        SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
}

void Policeman::DetectLoadingWindow(WindowType window)
{
    if (window == WindowType::LoadingWindow)
        Patrol();
}

void Policeman::Patrol() { SetState<PolicemanPatrollingState>(EnemyState::Patrol); }

void Policeman::ReturnToPreviousState() { throw std::logic_error("a policeman returns to no earlier state"); }

void Policeman::HandleBulletHit(BulletAttribute attributes)
{
    if (!ReadyForStun)
        return;
    for (const auto& [attribute, effect] : {std::pair(BulletAttribute::Freeze, ::StunType::Freeze),
             std::pair(BulletAttribute::Shock, ::StunType::Shocked)})
        if (BulletHelper::HasAttribute(attributes, attribute))
        {
            ReadyForStun = false;
            SetParalyzed(effect);
        }
}

void Policeman::HandleWorldItemHit(WorldItem&)
{
    if (std::exchange(ReadyForStun, false) && State() != EnemyState::Paralyzed)
        SetState<PolicemanStunnedState>(EnemyState::Stunned);
}

void Policeman::SetStateByParalyzedType(::StunType type)
{
    if (type == ::StunType::Freeze || type == ::StunType::Shocked)
        SetState<PolicemanParalyzedState>(EnemyState::Paralyzed, type);
    else if (type == ::StunType::Hit)
        SetState<PolicemanStunnedState>(EnemyState::Stunned);
    else
        Log::Error("Unknown paralyzed type!");
}

::Rigidbody* Policeman::Rigidbody() const { return GetObject().Find<::Rigidbody>(); }
