#pragma once

#include "engine/animation/Tween.h"
#include "game/ai/BaseAI.h"
#include "game/core/constants/NoiseSource.h"
#include "game/level/interaction/IInteractingEntity.h"
#include "game/skins/Skin.h"

class CheckingObstacleCatching;
class CrossSceneObjectsHolder;
class LockBase;
class MultiTriggerZone;
class Rigidbody;
class SceneController;
class SkinsController;
class SkinsPool;
class TargetTriggersInteractor;
struct IElevatorHandler;

// The hunter: looks and listens for the player, chases and catches him, and crosses whatever is in the way.
class Ridazizu : public Extends<BaseAI, IInteractingEntity, IAlertEvent, IPublisher<IRidazizuStunnedEvent>>
{
public:
    void Inject(CrossSceneObjectsHolder& crossSceneObjectsHolder);

    // The hearing. How far a noise carries depends on its source and on the way he would have to go.
    void StartWalkToNoise(const Vector3& position, NoiseSource source);
    void WalkToDestination(const Vector3& point); // unless he is busy
    void TurnSlowly(const Vector3& direction); // until his state changes
    void EndCrossing(); // stands at the end of the link that he is jumping over
    void Teleport(const Vector3& position, const Quaternion& rotation);
    void Chase();
    void StopChase();
    // For a while he keeps where his rounds lead farthest away from the player. So he begins in every level, and in his
    // house until the player has got in: nobody finds him behind the door that he has just unlocked.
    void LeavePlayer();
    std::optional<Vector3> GetWayAway() const; // that point, as long as it lasts
    void CatchPlayer();
    bool CanChasePlayer() const;
    bool CanSeePlayer() const; // may he go for the player here?
    bool SeesPrey() const; // in a chase: whoever slips past the corner of his eye is out of it
    float ChasingSight() const; // he knows whom he looks for: nobody is rid of him by one step back
    bool HasJustHeard() const; // something near enough to go there
    bool IsSearching() const; // he came for a noise or for whom he has lost, and finds nobody
    virtual void Sight();

    void ReturnToPreviousState() override;
    void Patrol() override;
    void SetActiveAi(bool isActive) override;
    void SetAnimation(AnimState state) override;
    void SetStateByParalyzedType(::StunType type) override;
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem& item) override;
    Component& GetInfo() override { return *this; }
    void OnEvent(EventTag<IAlertEvent>, const Vector3& position, bool isAggressive) override;

    void SetIgnorePlayer(bool isIgnored) { isIgnorePlayer = isIgnored; }
    void DisableRidazizuAI(bool isDisabled) { _disableAI = isDisabled; }
    void SetNoiseLocation(const Vector3& point) { _noiseLocation = point; }
    void OnActivateMeshLinks() { ActivateMeshLinks.Raise(); }
    void OnDisableMeshLinksEvent() { DisableMeshLinks.Raise(); }
    Task<> SetSkin(std::shared_ptr<Skin> skin);

    const Vector3& GetNoiseLocation() const { return _noiseLocation; }
    bool IsIgnoringPlayer() const { return isIgnorePlayer; }
    bool IsInitialized() const { return _isInitialized; }
    bool IsStunned() const { return State() == EnemyState::Paralyzed || State() == EnemyState::Stunned; }
    bool IsTraversingOffMeshLink() const;
    float JumpOffset() const { return _jumpOffset; }
    ::Rigidbody* Rigidbody() const;
    float CalcPathLength(const Vector3& point) const; // 0: there is no way

    void OnEnable() override;
    void OnStart() override;
    void OnFixedStep() override;
    void OnDisable() override;
    void OnTriggerEnter(Collider& other) override;

    Signal<> ActivateMeshLinks, DisableMeshLinks; // the level's links follow his moods
    Signal<> OnFrozen;

protected:
    void ChangeState(EnemyState flag, StateMaker make, bool force) override;
    bool TryReturnToInterruptedStateInternal(EnemyState flag) override;

private:
    Task<> StartUp();
    Task<> BeginIdle();
    Task<> IdleWhenInitialized();
    Task<> InitCallback(std::function<void()> callback);
    void OnSkinSelected(Skin& skin);
    void CrossLink();
    void DropInterruptedWay();
    bool IsPlayerInYard() const;
    bool IsPlayerOnHisWay() const; // into the house, for the first time in this life
    bool HasLineOfSight(float range) const;
    bool IsInView(float range) const;
    void Wonder();
    bool IsBehindShutDoor(const Vector3& point) const; // on his way there: no step is heard through it

    float _jumpOffset = 1;
    Ref<CheckingObstacleCatching> checkingObstacleCatching;
    bool isIgnorePlayer = false;
    Ref<TargetTriggersInteractor> _targetLocationController;
    Vector3 _noiseLocation; // what he heard last or walks to
    bool _isAtHome = false; // in his house on Earth, where he cares only about who comes to his side of the street
    bool _isInitialized = false, _hasHadVisitor = false;
    double _startedAt = 0, _isLeavingUntil = -1000, _wonderedAt = -1000, _heardAt = -1000; // seconds
    Tween _turn;
    Ref<SceneObject> _model;
    std::shared_ptr<Skin> _lastEquipmentSkin;
    AnimState _lastAnimationState = AnimState::None;

    Service<SkinsController> _skinsController{this};
    Service<SkinsPool> _skinsPool{this};
    Service<SceneController> _sceneController{this};
    OptionalService<MultiTriggerZone> _onYardDetection{this, "Yard"}; // absent: the player counts as inside
    Ref<LockBase> _gateLock, _houseLock;
    OptionalService<IElevatorHandler> _elevatorHandler{this};

    BOOST_DESCRIBE_CLASS(Ridazizu, (BaseAI), (), (), (_jumpOffset, checkingObstacleCatching, isIgnorePlayer))
};
