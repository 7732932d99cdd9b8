#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/ObjectLayers.h"
#include "game/ai/AiEvents.h"
#include "game/ai/AnimState.h"
#include "game/ai/BaseBehaviour.h"
#include "game/ai/IRebornPopupSource.h"
#include "game/ai/PatrolMode.h"
#include "game/ai/StateAiFactory.h"
#include "game/core/events/Publisher.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"

class DifficultyDataHolder;
class Elevator;
class PlayerControllerNew;
class PlayerStateHolder;
struct IAudioSystem;
struct ICharacterSkin;
struct IWindowHandler;

// A character that walks over the navigation mesh and hunts or guards. It is in exactly one State at a time.
class BaseAI : public Extends<BaseBehaviour, IBulletDamageable, ITrapDamageable, IWorldItemDamageable,
                   IRebornPopupSource, IPublisher<IAlertEvent, IPolicemanAlertEvent>>
{
public:
    BaseAI();
    ~BaseAI() override;
    void Inject(::EventAggregator& eventAggregator, PlayerControllerNew& playerController);

    // Replaces the current state: SetState<RidazizuWalkToDestinationState>(EnemyState::MoveToPosition, point).
    // Whether the current state lets itself be replaced is asked by those characters that override ChangeState.
    template <class TState>
        requires(TState::valueCount == 0)
    void SetState(EnemyState flag, bool force = false)
    {
        const auto make = [this] { return _stateAiFactory->Create<TState>(*this); };
        ChangeState(flag, make, force);
    }
    template <class TState>
    void SetState(EnemyState flag, typename TState::ValueType value, bool force = false)
    {
        const auto make = [this, value] { return _stateAiFactory->Create<TState>(*this, value); };
        ChangeState(flag, make, force);
    }
    template <class TState>
    void SetState(
        EnemyState flag, typename TState::ValueType1 value1, typename TState::ValueType2 value2, bool force = false)
    {
        const auto make = [this, value1, value2] { return _stateAiFactory->Create<TState>(*this, value1, value2); };
        ChangeState(flag, make, force);
    }
    virtual void ReturnToPreviousState() = 0; // for PreviousEnemyState
    bool TryReturnToInterruptedState();
    virtual void Patrol() = 0;

    // What an interrupted state leaves for its return, under the flag it was entered with.
    void SaveStateData(std::any data) { _savedStateData = {_state, std::move(data)}; }
    void ClearSavedData() { _savedStateData = {}; }
    bool IsInterruptedState(EnemyState flag) const { return flag == _savedStateData.state; }
    template <class TData>
    const TData* FindSavedData() const
    {
        return std::any_cast<TData>(&_savedStateData.data);
    }
    template <class TData>
    std::optional<TData> TryGetSavedStateData() const // of the current state
    {
        const TData* data = FindSavedData<TData>();
        return data != nullptr && _savedStateData.state == _state ? std::optional(*data) : std::nullopt;
    }

    bool CanBeStunned(::StunType type, float time) const override;
    void Stun(::StunType type, float time, bool silent) override;
    bool IsActivationInstantaneous() const override { return true; }
    void SetParalyzed(::StunType type); // for the character's own time
    void SetParalyzedInfo(::StunType type, float time);
    virtual void SetStateByParalyzedType(::StunType) {}
    bool CanBeParalyzedFromSource(::StunType type, float time) const; // 0: the character's own time
    bool CanParalyzedInCurrentState(::StunType type) const;
    float GetDefaultParalyzedTime(::StunType type) const;

    bool IsRebornAvailable() const override;

    void SetTarget(PlayerControllerNew* player);
    void SetDetectDistance(float distance) { _distToDetect = distance; }
    virtual void SetActiveAi(bool isActive); // switches its object on and off
    virtual void SetAnimation(AnimState state);
    void SetPositionAndRotation(const Vector3& position, const Quaternion& rotation);
    void TurnTo(const Vector3& point); // upright
    void PlaceAgent();
    // Goes to the end of the way there, which comes back; empty, and once a state an error in the log, when there is
    // none.
    std::optional<Vector3> TryGoToTargetPosition(const Vector3& point);

    // Is he near enough to be caught? Not while ice or a shock holds him: the hunter watches him from some metres away
    // until he can run again, and a moment longer.
    bool CanTakePlayer();
    void HoldUp(float seconds); // he stands, whatever he is about, and then goes on with it

    void SetPatrolPoints(std::vector<Ref<Transform>> points);
    bool HasPatrolPoints() const { return !_patrolPoints.empty(); }
    const std::vector<Ref<Transform>>& AllPatrolPoints() const { return _patrolPoints; }
    Transform* GetCurrentPatrolPoint() const;
    Vector3 GetRandomPatrolPoint() const;
    Vector3 GetNextPatrolPoint();
    void ComeFrom(const Vector3& place); // he appears where his rounds lead farthest from it

    bool IsOnValidOffMeshLink() const;
    bool IsOnSwimmingArea() const;
    bool IsOnOffMeshLinkToPool() const;
    bool IsOnOffMeshLinkFromPool() const;
    bool IsOnOffMeshLinkElevator() const;

    PlayerControllerNew* Target() const { return _target.Get(); }
    NavigationAgent& NavAgent() const { return *_navAgent; }
    ICharacterSkin* CharacterSkin() const { return _characterSkin.Get(); }
    ::State& CurrentState() const { return *_currentState; }
    EnemyState State() const { return _state; }
    EnemyState PreviousEnemyState() const { return _previousEnemyState; }
    float WalkSpeed() const { return _walkSpeed; }
    float RunSpeed() const { return _runSpeed; }
    float SwimSpeed() const { return _swimSpeed; }
    float StunnedTime() const { return _stunnedTime; }
    float ShockedTime() const { return shockedTime; }
    float FreezingTime() const { return frozenTime; }
    float DistToDetect() const { return _distToDetect; }
    Elevator* Platform() const { return _elevator.Get(); }
    Vector3 GetFeet() const; // a flying character's agent walks below it
    bool IsOnPlatform() const { return bool(_elevator); }

    void OnPop() override;
    void OnPush() override;
    void OnStart() override;
    void OnFrame() override;
    void OnLate() override;
    void OnDisable() override;
    void OnParentChanged() override;

    Signal<BaseAI&, ::State&> OnStateChanged;
    Signal<Object&> Disabled;
    bool ReadyForStun = true; // comes back 0.7 s after a thrown object took it
    ::StunType StunType = ::StunType::None; // of the current or last paralysis
    ::PatrolMode PatrolMode = ::PatrolMode::PingPong;
    std::string analyticId;

    Service<::PlayerStateHolder> PlayerStateHolder{this};
    Ref<PlayerControllerNew> PlayerController;
    Service<::DifficultyDataHolder> DifficultyDataHolder{this};
    Service<IWindowHandler> WindowHandler{this};
    Service<IAudioSystem> AudioSystem{this};

protected:
    using StateMaker = std::function<std::unique_ptr<::State>()>;
    virtual void ChangeState(EnemyState flag, StateMaker make, bool force);
    virtual bool TryReturnToInterruptedStateInternal(EnemyState) { return false; }
    virtual void InitializeData();
    virtual void CheckNewChase(BaseAI& npc, ::State& newState);
    virtual void InvokeAlertEvent(bool isAggressive);
    static bool IsChaseState(const ::State& state);

    bool _disableAI = false; // every change of state is ignored
    Ref<NavigationAgent> _navAgent;
    Ref<ICharacterSkin> _characterSkin;
    LayerMask _detectionLayer; // what a glance can meet
    float viewAngle = 60, distToCatch = 1.5f, _distToDetect = 15; // degrees to each side; metres
    float _walkSpeed = 1.5f, _runSpeed = 4, _swimSpeed = 1.5f;
    float _stunnedTime = 5, shockedTime = 5, frozenTime = 5;
    EnemyState _state = EnemyState::None;
    int _currentPatrolPointIndex = 0;
    std::vector<Ref<Transform>> _patrolPoints;
    Ref<PlayerControllerNew> _target;
    Service<IStateAiFactory> _stateAiFactory{this};

private:
    struct SavedStateData
    {
        EnemyState state = EnemyState::None;
        std::any data;
    };
    struct Paralysis
    {
        ::StunType type = ::StunType::None;
        float time = 0;
    };
    void CheckStateChange(BaseAI& npc, ::State& state);
    void PlaySteps();

    AudioEventReference stepSound; // warns the player of him
    int _steps = 0; // of the walk or run that he is shown in
    float _paralyzedTime = 0, _stunnedCounter = 0;
    Paralysis _comingParalysis;
    EnemyState _previousEnemyState = EnemyState::None;
    bool _isChasing = false, _isCarried = false, _isWayMissing = false;
    double _heldUpUntil = -1000; // seconds
    bool _isHeldUp = false;
    AnimState _animation = AnimState::None; // to be shown when he isn't
    std::unique_ptr<::State> _currentState;
    SavedStateData _savedStateData;
    Ref<Elevator> _elevator;

    BOOST_DESCRIBE_CLASS(BaseAI, (BaseBehaviour), (analyticId, PatrolMode), (),
        (_disableAI, _navAgent, _detectionLayer, viewAngle, distToCatch, _distToDetect, _walkSpeed, _runSpeed,
            _swimSpeed, _stunnedTime, shockedTime, frozenTime, _patrolPoints, stepSound))
};
