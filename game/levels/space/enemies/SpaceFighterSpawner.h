#pragma once

#include "engine/container/Container.h"
#include "game/levels/space/enemies/SpaceFighterView.h"

class PlayerSpaceShipView;

// Flies a fighter: up to its place ahead of the player's ship, where it sways to and fro while the ship flies on.
class SpaceFighterMovement : public Implements<ITickable>
{
public:
    SpaceFighterMovement(SpaceFighter& fighter, const SpaceFighterSettings& settings, PlayerSpaceShipView& ship);
    void Tick() override;

private:
    Vector3 CalculateOffsetPosition(float time, float distance) const; // time since it has been there

    SpaceFighter& _spaceFighter;
    SpaceFighterSettings _settings;
    PlayerSpaceShipView& _ship;
    float _shipSpeed;
};

// Shoots at where the ship is, and now and then at where it will be.
class SpaceFighterFire : public Implements<ITickable>
{
public:
    SpaceFighterFire(SpaceFighterView& view, SpaceFighter& fighter, const SpaceFighterSettings& settings,
        PlayerSpaceShipView& ship, IAudioSystem& audioSystem);
    void Tick() override;

private:
    void Fire();
    Vector3 CalculateInterceptionPoint() const;

    SpaceFighterView& _view;
    SpaceFighter& _spaceFighter;
    SpaceFighterSettings _settings;
    PlayerSpaceShipView& _ship;
    IAudioSystem& _audioSystem;
    double _nextShotTime;
    int _sightingShotsCount = 0, _nextAccurateShot;
};

// Counts what it takes.
class SpaceFighterHealth : public Object
{
public:
    SpaceFighterHealth(SpaceFighterView& view, SpaceFighter& fighter);

private:
    SpaceFighterView& _view;
    SpaceFighter& _spaceFighter;
};

// Brings fighters into play, ready and flying.
class SpaceFighterSpawner : public Object
{
public:
    struct SpaceFighterSpawnData
    {
        SpaceFighterSettings Settings;
        SpaceFighterTypes FighterType{}; // its template
        Vector3 Position;
        Quaternion Rotation; // kept for good
        float MovementOffset = 0; // of its sway, in rounds
    };
    SpaceFighterSpawner(ViewPool& viewPool, PlayerSpaceShipView& ship, IAudioSystem& audioSystem, Container& container);
    Task<SpaceFighterView*> Spawn(SpaceFighterSpawnData data);

private:
    ViewPool& _viewPool;
    PlayerSpaceShipView& _ship;
    IAudioSystem& _audioSystem;
    Container& _container;
};
