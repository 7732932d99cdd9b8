#pragma once

#include "engine/scene/SceneReader.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"

class PlayerSpaceShipInput;
class SpaceShipAim;
class ViewPool;
struct IAudioSystem;

// Says when the ship shoots, as long as the player wants it to.
class SpaceShipFire : public Implements<ITickable>
{
public:
    SpaceShipFire(PlayerSpaceShipInput& input, IAudioSystem& audioSystem,
        GameScripts::Configs::IConfigHolder& configHolder, PlayerSpaceShipFacade& facade);
    void Tick() override;

    Signal<> ShootEvent;

private:
    PlayerSpaceShipInput& _input;
    IAudioSystem& _audioSystem;
    GameScripts::Configs::IConfigHolder& _configHolder;
    double _nextShotTime = 0;
    bool _isRunning = false;
};

// On the ship: sends a laser from each of its muzzles, straight ahead and a little towards the side of the aim.
class PlayerSpaceShipGun : public Component
{
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Shoot();
    Task<> ShootFrom(Vector3 muzzle, Vector3 aim);

    std::vector<Ref<SceneObject>> shootPoints;
    float mixingOffset = 0.1f; // sideways, for a metre or so ahead
    Service<SpaceShipFire> _spaceShipFire{this};
    Service<SpaceShipAim> _spaceShipAim{this};
    Service<ViewPool> _viewPool{this};
    Service<GameScripts::Configs::IConfigHolder> _configHolder{this};
    BOOST_DESCRIBE_CLASS(PlayerSpaceShipGun, (), (), (), (shootPoints, mixingOffset))
};
