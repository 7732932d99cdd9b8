#pragma once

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
    void EndCrossing(); // stands at the end of the link that he is jumping over
    void Teleport(const Vector3& position, const Quaternion& rotation);
    void Chase();
    void StopChase();
    void CatchPlayer();
    bool CanChasePlayer() const;
    bool CanSeePlayer() const; // may he go for the player here?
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
    bool IsInView() const;

    float _jumpOffset = 1;
    Ref<CheckingObstacleCatching> checkingObstacleCatching;
    bool isIgnorePlayer = false;
    Ref<TargetTriggersInteractor> _targetLocationController;
    Vector3 _noiseLocation; // what he heard last or walks to
    bool _isAtHome = false; // in his house on Earth, where he cares only about who comes to his side of the street
    bool _isInitialized = false;
    Ref<SceneObject> _model;
    std::shared_ptr<Skin> _lastEquipmentSkin;
    AnimState _lastAnimationState = AnimState::None;

    Service<SkinsController> _skinsController{this};
    Service<SkinsPool> _skinsPool{this};
    Service<SceneController> _sceneController{this};
    OptionalService<MultiTriggerZone> _onYardDetection{this, "Yard"}; // absent: the player counts as inside
    Ref<LockBase> _gateLock;
    OptionalService<IElevatorHandler> _elevatorHandler{this};

    BOOST_DESCRIBE_CLASS(Ridazizu, (BaseAI), (), (), (_jumpOffset, checkingObstacleCatching, isIgnorePlayer))
};
