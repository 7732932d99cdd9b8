#pragma once

#include "engine/audio/AudioEvent.h"
#include "game/ai/IRebornPopupSource.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/level/hazards/FrozenLook.h"
#include "game/ui/framework/View.h"

class Animator;
class ChaseSoundController;
class DifficultyDataHolder;
class GameProgressCtrl;
class GraphRunner;
class MinigameAnimationReceiver;
class NavigationAgent;
class ParticleSystem;
class PlayerControllerNew;
class PlayerStateHolder;
struct IAudioSystem;
struct IWindowHandler;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

struct PatrolData
{
    std::vector<Vector3> patrolPoints; // in the world
};
BOOST_DESCRIBE_STRUCT(PatrolData, (), (patrolPoints))

// What the neighbours have let loose. Its graph walks it round, looks for the player and chases him; the graph sees no
// player who is safe, caught or away, and none while the unit is stunned.
class MinigamePatrollingUnitView : public ViewOf<PatrolData>, public IRebornPopupSource
{
public:
    bool IsStunned() const { return _isStunned; }
    bool IsRebornAvailable() const override { return !_isStunned; }
    void Stun(StunType type); // while it is stunned: for as long again

    void ComeFrom(const Vector3& place); // appears where its rounds lead farthest from it

    void AttackPlayer() { Play(attackSound); } // by its graph, like the next three
    void CatchPlayer();
    void StartPlayerChase();
    void StopPlayerChase();

    void OnWake() override;
    void OnPop() override;
    void OnPush() override;
    void OnDisable() override; // ends what it was at: its chase, its stun
    void OnFrame() override;

protected:
    virtual const PatrollingMinigameUnitsConfig& ConfigOf(const DifficultySettings& settings) const = 0;
    virtual bool IsPlayerSafe() const;
    void SetPatrolPoints(const std::vector<Ref<SceneObject>>& points);
    void Play(const AudioEventReference& sound);

    Service<IWindowHandler> _windowHandler{this};
    Service<::PlayerStateHolder> _playerStateHolder{this};

private:
    Task<> ReadConfig();
    void LetPlayerGo();
    Routine BeStunned();
    void StartStun();
    void EndStun();
    void TellGraph();

    Ref<GraphRunner> graph;
    Ref<Animator> animator;
    Ref<NavigationAgent> navAgent;
    Ref<MinigameAnimationReceiver> animationReceiver;
    Ref<Renderer> renderer;
    Ref<ParticleSystem> stunParticles;
    AudioEventReference stepSound, stunSound, idleSound, attackSound;

    PatrollingMinigameUnitsConfig _config;
    std::vector<Ref<SceneObject>> _markers; // the patrol points
    float _stunLeft = 0;
    StunType _stunType{};
    bool _isStunned = false, _isChasing = false;
    std::optional<bool> _seesPlayer; // what its graph was told
    FrozenLook _frozenLook;
    Service<PlayerControllerNew> _player{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<GameProgressCtrl> _gameProgressCtrl{this};
    Service<ChaseSoundController> _chaseSoundController{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<GameScripts::Configs::IConfigHolder> _configHolder{this};
    BOOST_DESCRIBE_CLASS(MinigamePatrollingUnitView, (View),
        (AttackPlayer, CatchPlayer, StartPlayerChase, StopPlayerChase), (),
        (graph, animator, navAgent, animationReceiver, renderer, stunParticles, stepSound, stunSound, idleSound,
            attackSound))
};

// A thing thrown at its head stuns it.
class MinigamePatrollingDendroidView : public MinigamePatrollingUnitView, public IWorldItemDamageable
{
public:
    void HandleWorldItemHit(WorldItem&) override { Stun(StunType::Hit); }

private:
    const PatrollingMinigameUnitsConfig& ConfigOf(const DifficultySettings& settings) const override
    {
        return settings.patrollingDendroidSettings;
    }
    BOOST_DESCRIBE_CLASS(MinigamePatrollingDendroidView, (MinigamePatrollingUnitView), (), (), ())
};

// Shocks stun it, from bolts and traps.
class MinigamePatrollingRobocatView : public MinigamePatrollingUnitView,
                                      public IBulletDamageable,
                                      public ITrapDamageable
{
public:
    void HandleBulletHit(BulletAttribute attributes) override;
    bool CanBeStunned(StunType type, float) const override { return type == StunType::Shocked; }
    void Stun(StunType type, float, bool) override { MinigamePatrollingUnitView::Stun(type); }
    bool IsActivationInstantaneous() const override { return true; }

private:
    const PatrollingMinigameUnitsConfig& ConfigOf(const DifficultySettings& settings) const override
    {
        return settings.patrollingRobocatSettings;
    }
    BOOST_DESCRIBE_CLASS(MinigamePatrollingRobocatView, (MinigamePatrollingUnitView), (), (), ())
};
