#pragma once

#include "engine/render/ParticleSystem.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"

class PlayerSpaceShipCameraViewController;
class PlayerSpaceShipInput;
class TimeManager;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

// What it costs the ship to touch things: an obstacle health, an ice trap the controls for a while.
class SpaceShipCollision : public Object
{
public:
    SpaceShipCollision(GameScripts::Configs::IConfigHolder& configHolder, IWindowHandler& windowHandler,
        PlayerSpaceShipCameraViewController& camera, PlayerSpaceshipHolder& playerSpaceshipHolder,
        PlayerSpaceShipInput& input, PlayerSpaceShipFacade& facade, IAudioSystem& audioSystem);
    void EndStuns(); // the ship is another one now

private:
    void OnCollision(const Contact& contact);
    void OnTrigger(Collider& other);
    Task<> SetElectricStunShip();
    void ReturnControl();

    GameScripts::Configs::IConfigHolder& _configHolder;
    IWindowHandler& _windowHandler;
    PlayerSpaceShipCameraViewController& _camera;
    PlayerSpaceshipHolder& _holder;
    PlayerSpaceShipInput& _input;
    PlayerSpaceShipFacade& _facade;
    IAudioSystem& _audioSystem;
    Cancellation _stuns; // of all that run
};

// Sparks and a scratching sound while the ship grazes a wall.
class SpaceShipCollisionParticle : public Component
{
public:
    void OnStart() override;
    void OnDestroy() override; // a loop doesn't end by itself
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void Show(bool isShown);
    void OnGamePaused();
    void OnGameResumed();

    Ref<ParticleSystem> sparks;
    std::shared_ptr<IClipHolder> _scratch;
    bool _isTouching = false, _wasPlaying = false;
    Service<IAudioSystem> _audioSystem{this};
    Service<TimeManager> _timeManager{this};
    BOOST_DESCRIBE_CLASS(SpaceShipCollisionParticle, (), (), (), (sparks))
};
