#pragma once

#include "engine/navigation/NavigationAgent.h"
#include "game/ai/AiEvents.h"
#include "game/ai/PatrolMode.h"
#include "game/core/events/Publisher.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/level/interaction/IInteractingEntity.h"
#include "game/ui/framework/View.h"

class Animator;
class DifficultyDataHolder;
class Level2RidazizuCaller;
class Material;
class ParticleSystem;
class PlayerControllerNew;
class Renderer;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

struct CargoDroneData
{
    std::string energyCellUid;
};
BOOST_DESCRIBE_STRUCT(CargoDroneData, (), (energyCellUid))

enum class ProbeState
{
    Work = 0,
    Paralyze = 1
};

// A drone that flies its round and looks ahead. Who stays in its view for too long sets off the alarm: red light, a
// siren, and everyone hears where he is. Its object moves over the ground, the body flies above it.
class ProbeAI : public Extends<ViewOf<CargoDroneData>, IInteractingEntity, IBulletDamageable, IWorldItemDamageable,
                    IPublisher<IAlertEvent, IPolicemanAlertEvent>>
{
public:
    ProbeAI();
    ~ProbeAI() override;
    void Inject(::EventAggregator& eventAggregator) { EventAggregator = eventAggregator; }

    void Init(); // it takes off
    bool IsReady() const { return isReady; }
    void AddPatrolPoints(const std::vector<Ref<Transform>>& points);
    void SetPatrolPoints(std::vector<Ref<Transform>> points);
    Vector3 GetNextMovePoint();

    virtual void ParalyzeDrone(StunType type);
    virtual void ReturnDroneToPatrollingState();
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem& item) override;
    Component& GetInfo() override { return *this; }
    bool IsAlarmed() const { return _redSignalTurnOn; }
    bool IsFlying() const { return droneState == ProbeState::Work && !isStunned && !isDetectPlayer; }

    void OnPush() override;
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

protected:
    Ref<NavigationAgent> navMeshAgent;
    Service<IWindowHandler> WindowHandler{this};

private:
    const FlyDroneSettings& Settings() const;
    bool CanSeePlayer() const;
    bool IsNearPlayer() const;
    Vector3 CurrentMovePoint() const;
    Routine FollowPath();
    void Watch();
    void FlyOn();
    void HardModeDetection();
    Routine RedSignal();
    void EndAlarm();
    Routine DroneSounds();
    Routine Paralysis(float seconds);
    void EndParalysis();
    void SwitchToDefault();
    void SetSignalColor(const Color& color);
    void SetLightsActive(bool areActive);

    Ref<SceneObject> body; // turns to the player
    Ref<Animator> mainAnimator; // at work only while it is out of order
    std::vector<Ref<Renderer>> podeLight;
    Ref<Renderer> projector, meshRenderer; // its beam and its hull
    Ref<SceneObject> trailEffect;
    Ref<ParticleSystem> particleParalize;
    std::vector<Ref<Transform>> movePoints;
    PatrolMode _patrolMode = PatrolMode::PingPong;
    float _arrivalDistance = 2, _bodyTurn = 6, _alarmedTurn = 9, _rootTurn = 12; // metres; parts of the way per second

    ProbeState droneState = ProbeState::Work;
    bool isReady = false, isDetectPlayer = false, timing = false, isStunned = false;
    bool _redSignalTurnOn = false, _isRidazizuSpawnedOnce = false, _hasTakenOff = false;
    float timeBeforeAlarm = 0;
    int currentMovePoint = 0;
    Color _defaultColor;
    std::vector<std::shared_ptr<Material>> _standardMaterials;
    std::shared_ptr<IClipHolder> _redSignalClip;
    std::shared_ptr<Work> _flight, _alarm, _hum;

    Service<IAudioSystem> _audioSystem{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<PlayerControllerNew> _playerController{this};
    OptionalService<Level2RidazizuCaller> _ridazizuCaller{this}; // in the basement only

    BOOST_DESCRIBE_CLASS(ProbeAI, (ViewOf<CargoDroneData>), (), (navMeshAgent),
        (body, mainAnimator, podeLight, projector, meshRenderer, trailEffect, particleParalize, movePoints, _patrolMode,
            _arrivalDistance, _bodyTurn, _alarmedTurn, _rootTurn))
};
