#pragma once

#include "engine/container/Container.h"
#include "engine/render/LineRenderer.h"
#include "game/levels/space/SpaceConfigs.h"
#include "game/ui/framework/View.h"

class PlayerSpaceShipView;
class SpaceTurretView;
class ViewPool;
struct IAudioSystem;

enum class SpaceTurretState
{
    None = 0,
    Idle = 1,
    Aim = 2,
    ShootCharge = 3,
    ShootRecoil = 4,
    Destroyed = 5
};

// A value that tells when it becomes another one.
template <class T>
class Told
{
public:
    explicit Told(T value)
        : _value(value)
    {
    }
    operator T() const { return _value; }
    void operator=(T value)
    {
        if (value != _value)
            Changed.Raise(_value = value);
    }
    Signal<T> Changed;

private:
    T _value;
};

// One turret: what it does at the moment, where it points, how much it still takes.
class SpaceTurret : public Object
{
public:
    explicit SpaceTurret(const SpaceTurretConfig& config)
        : CurrentHealth(config.maxHealth)
    {
    }
    Told<SpaceTurretState> State{SpaceTurretState::None};
    Told<int> CurrentHealth;
    Told<float> CurrentTowerRotation{0}, CurrentGunRotation{0}; // degrees; they may go round more than once
    Told<bool> IsGunAim{false};
    Signal<> OnTurretFire;
};

// Guards a cone of space: follows the ship in it, locks on, charges, shoots, rests. Once it charges nothing stops the
// shot but the turret's end.
class SpaceTurretFire : public Implements<ITickable>
{
public:
    SpaceTurretFire(
        SpaceTurretView& view, SpaceTurret& turret, const SpaceTurretConfig& config, PlayerSpaceShipView& ship);
    void Tick() override;

private:
    bool IsPlayerInGuardArea() const;
    bool HasPassed(float seconds) const; // since it does what it does
    void Aim();
    void UpdateRotationAngles(float tower, float gun); // turns towards these

    SpaceTurretView& _view;
    SpaceTurret& _turret;
    SpaceTurretConfig _config;
    PlayerSpaceShipView& _ship;
    double _lastStateChange = 0;
};

// A turret and who works it, as its view knows them.
class SpaceTurretFacade : public Object
{
public:
    SpaceTurretFacade(
        SpaceTurretView& view, const SpaceTurretConfig& config, PlayerSpaceShipView& ship, Container& container);
    void OnViewCollisionEnter(const Contact& contact);

    SpaceTurret Turret;

private:
    SpaceTurretFire _fire;
};

// The part that points at the ship, along its own down. A line shows where to; who is aimed at sees the muzzle glow
// once it has locked on.
class SpaceTurretGun : public Component
{
public:
    void SetAim(bool isShown) { _aimRenderer->SetEnabled(isShown); }
    void LockTarget(bool isLocked);
    Task<> Fire(ShootingSettings settings);
    void OnFrame() override;

private:
    Ref<SceneObject> _shootingPoint;
    Ref<LineRenderer> _aimRenderer;
    Ref<SceneObject> _lockGlow;
    Color _aimColor, _lockColor;
    Service<ViewPool> _viewPool{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(SpaceTurretGun, (), (), (), (_shootingPoint, _aimRenderer, _lockGlow, _aimColor, _lockColor))
};

class SpaceTurretView : public View
{
public:
    void Init(std::unique_ptr<SpaceTurretFacade> facade, const SpaceTurretConfig& config);
    const Transform& TowerTransform() const { return *_turretTowerTransform; }
    const Transform& GunTransform() const { return _spaceTurretGun->GetTransform(); }
    void OnContact(const Contact& contact) override;
    void OnPush() override; // it stops with it

private:
    void OnStateChanged(SpaceTurretState state);
    Task<> Explode();

    Ref<SceneObject> _turretTowerTransform;
    Ref<SpaceTurretGun> _spaceTurretGun;
    std::unique_ptr<SpaceTurretFacade> _facade;
    Service<ViewPool> _viewPool{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(SpaceTurretView, (View), (), (), (_turretTowerTransform, _spaceTurretGun))
};

// Mans the turrets that a section has placed.
class SpaceTurretSpawner : public Object
{
public:
    SpaceTurretSpawner(PlayerSpaceShipView& ship, Container& container)
        : _ship(ship)
        , _container(container)
    {
    }
    void InitializeSpaceTurret(SpaceTurretView& view, const SpaceTurretConfig& config);

private:
    PlayerSpaceShipView& _ship;
    Container& _container;
};
