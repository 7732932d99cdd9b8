#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/level/hazards/FrozenLook.h"

class AnalyticProvider;
class DifficultyDataHolder;
class NpcLevelSpawner;
class PlayerStateHolder;
class SceneController;
struct IWindowHandler;

// Watches what its trigger covers. The player who stays in sight for too long sets off an alarm, which calls the
// Ridazizu for a while, or until an enemy has come to look.
class SecurityCameraController : public Component, public IBulletDamageable, public IWorldItemDamageable
{
public:
    SecurityCameraController();
    bool IsStun() const { return _isStun; } // also while switched off for good
    bool IsDisabledForever() const { return _isDisabledForever; }
    bool IsAlarm() const { return _isActivated; }
    void StunCamera(StunType stunType);
    void DisableCamera(); // for good, with its alarm
    void ActivateCamera(); // the alarm, whatever its state

    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem&) override { StunCamera(StunType::Hit); }

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Enter(SceneObject& guest);
    void Leave(SceneObject& guest);
    bool IsEnemyInTrigger() const;
    Routine Yellow();
    Routine Alarm(Vector3 position);
    Routine MakeNoise(Vector3 position);
    Task<> Stun(float seconds);
    void SwitchToDefault();
    void SetBeamColor(const Color& color);
    void PlaySound(const std::string& path);
    void StopSound();
    void ShowSignal(bool isOn);
    void ShowElectricEffect(bool isShown);
    void PauseSound();
    void ResumeSound();

    Ref<Renderer> _signalRenderer, _bodyMeshRendrer;
    std::vector<Ref<Renderer>> _beamRenderers;
    Ref<SceneObject> _electrickShockedEffect;
    Color _activeColor{0, 1, 0, 1}, _unactiveColor{0.2f, 0.2f, 0.2f, 1}; // of the signal lamp
    Ref<Transform> _noisePoint; // where the Ridazizu is sent

    Occupants _guests;
    bool _onTarget = false; // the player has been in sight since the detection began
    bool _isStun = false, _isDisabledForever = false, _isActivated = false;
    double _startTime = 0;
    FrozenLook _frozenLook;
    std::shared_ptr<Material> _signalMaterial;
    ClipHolderPointer _sound; // of the detection or the alarm
    std::shared_ptr<Work> _yellow, _alarm, _noise;

    Service<IWindowHandler> _windowHandler{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<AnalyticProvider> _analyticProvider{this};
    Service<SceneController> _sceneController{this};
    Service<TimeManager> _timeManager{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    OptionalService<NpcLevelSpawner> _levelSpawner{this};
    BOOST_DESCRIBE_CLASS(SecurityCameraController, (), (), (),
        (_signalRenderer, _beamRenderers, _bodyMeshRendrer, _electrickShockedEffect, _activeColor, _unactiveColor,
            _noisePoint))
};
