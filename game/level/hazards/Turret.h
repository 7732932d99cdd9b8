#pragma once

#include "engine/scene/SceneReader.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/inventory/StunType.h"
#include "game/level/hazards/FrozenLook.h"

class AnalyticProvider;
class BulletTriggerInvoker;
class DifficultyDataHolder;
class NpcLevelSpawner;
class PlayerControllerNew;
class PlayerStateHolder;
class SceneController;
class Template;
class ViewPool;
struct IAudioSystem;
struct IWindowHandler;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// Follows the player with its barrel and freezes him; who hits it has a few quiet seconds.
class Turret : public Component
{
public:
    bool IsWork() const { return _isWork; }
    bool IsStunned() const { return _isStunned; }
    void SetState(bool isWork) { _isWork = isWork; }
    virtual void Initialize(); // reads the difficulty's settings
    virtual Task<> Shoot(Vector3 targetPosition); // when it is loaded, and nothing stands between
    void StunTurret(StunType type);

    void OnWake() override;
    void OnStart() override { Begin(); }
    void OnFrame() override { TrackTarget(); }

protected:
    bool _isWork = false;
    TurretSettings _settings; // in metres, degrees and seconds

private:
    Task<> Begin();
    void TrackTarget();
    bool CanSeeTarget() const; // also behind a wall: only the shot needs a free way
    float RotateToTarget(const Vector3& target); // what is left to turn, in degrees
    Task<> Stun(float seconds);
    void Tell(const char* sound, const std::string& text, float seconds) const;

    std::vector<Ref<Renderer>> _meshsRenderer;
    std::vector<Ref<BulletTriggerInvoker>> _collisionInvokers;
    Ref<SceneObject> _electricStunEffect;
    Ref<Transform> _barrelTransform, _firePoint;
    std::shared_ptr<Template> _cryoBulletTemplate;
    bool _activateOnStart = false;
    float angleToShoot = 10; // degrees off the target

    double _nextFireTime = 0;
    bool _isStunned = false;
    FrozenLook _frozenLook;

    Service<IWindowHandler> _windowHandler{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<GameScripts::Configs::IConfigHolder> _configHolder{this};
    Service<SceneController> _sceneController{this};
    Service<PlayerControllerNew> _player{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    Service<AnalyticProvider> _analyticProvider{this};
    Service<ViewPool> _viewPool{this};
    OptionalService<NpcLevelSpawner> _npcLevelSpawner{this};
    BOOST_DESCRIBE_CLASS(Turret, (), (), (),
        (_meshsRenderer, _collisionInvokers, _electricStunEffect, _barrelTransform, _firePoint, _cryoBulletTemplate,
            _activateOnStart, angleToShoot))
};
