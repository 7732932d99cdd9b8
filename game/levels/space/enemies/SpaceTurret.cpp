/*
 * Lets turrets watch for the ship, aim, charge and fire, and shows it. SpaceTurretFire runs a
 * state machine once a tick and writes to the told values of SpaceTurret; the view, which
 * subscribes in Init, turns those changes into rotation, aim line, laser and explosion. Contacts
 * go the other way, from the view through the facade into health and state. The view owns the
 * facade and gives it up when it is pushed.
 */
#include "game/levels/space/enemies/SpaceTurret.h"

#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/levels/space/enemies/LaserProjectiles.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(SpaceTurretGun)
REGISTER_COMPONENT(SpaceTurretView)

SpaceTurretFire::SpaceTurretFire(
    SpaceTurretView& view, SpaceTurret& turret, const SpaceTurretConfig& config, PlayerSpaceShipView& ship)
    : _view(view)
    , _turret(turret)
    , _config(config)
    , _ship(ship)
{
    // HasPassed measures from here. Told raises Changed for a different value alone, so setting
    // the same state again doesn't restart the clock.
    _turret.State.Changed.Add(
        this, [this](SpaceTurretState) { _lastStateChange = FrameLoop::Current().GetClock().time; });
}

void SpaceTurretFire::Tick()
{
    // With, say, 2 s to lock, 0.5 s to charge and 1 s of recoil, a ship that stays in the cone is
    // shot at about every 3.5 s, plus a tick or so for each change.
    switch (_turret.State)
    {
        case SpaceTurretState::None:
        case SpaceTurretState::Idle:
            if (!IsPlayerInGuardArea())
                return UpdateRotationAngles(0, 0);
            _turret.State = SpaceTurretState::Aim;
            _turret.IsGunAim = true;
            return;
        case SpaceTurretState::Aim:
            return Aim();
        case SpaceTurretState::ShootCharge:
            if (!HasPassed(_config.shootChargeTime))
                return;
            // The line goes off before the shot; the lock colour and glow stay until Fire has its
            // laser.
            _turret.IsGunAim = false;
            _turret.OnTurretFire.Raise();
            _turret.State = SpaceTurretState::ShootRecoil;
            return;
        case SpaceTurretState::ShootRecoil:
            if (HasPassed(_config.shootRecoilTime))
                _turret.State = SpaceTurretState::Idle;
            return;
        case SpaceTurretState::Destroyed:
            return;
    }
}

bool SpaceTurretFire::HasPassed(float seconds) const
{
    // Strictly later, so even a time of 0 lasts until the clock has moved on.
    return FrameLoop::Current().GetClock().time > _lastStateChange + double(seconds);
}

bool SpaceTurretFire::IsPlayerInGuardArea() const
{
    const Vector3 way = _ship.PhysicsBody().GetCenterOfMass() - _view.GetTransform().GetPosition();
    // The angle counts to either side, so the cone is twice guardAngle wide. The direction is
    // compared in world space: turning the turret doesn't turn the cone.
    return way.Length() < _config.guardDistance && Angle(way, _config.guardDirection) < _config.guardAngle;
}

void SpaceTurretFire::Aim()
{
    // Checked before the lock time, so a ship that slips out at the last moment isn't shot at.
    // Coming back enters Aim anew and starts the lock from zero.
    if (!IsPlayerInGuardArea())
    {
        _turret.State = SpaceTurretState::Idle; // its line stays until the next shot
        return;
    }
    if (HasPassed(_config.targetLockTime))
    {
        // From here on nothing calls UpdateRotationAngles until Idle, so the shot goes where the
        // gun points now and the ship can still dodge it.
        _turret.State = SpaceTurretState::ShootCharge;
        return;
    }
    const Vector3 ship = _ship.PhysicsBody().GetCenterOfMass();
    const auto wayFrom = [&](const Transform& part)
    { return _view.GetTransform().InverseTransformDirection((ship - part.GetPosition()).Normalized()); };
    // Seen from the view: a ship along z gives the tower 0 degrees, along x 90. For the gun, level
    // is 0, straight up -90 and straight down 90. The clamp keeps rounding errors out of acos,
    // which would return NaN.
    const Vector3 fromTower = wayFrom(_view.TowerTransform()), fromGun = wayFrom(_view.GunTransform());
    UpdateRotationAngles(90 - std::atan2(fromTower.z, fromTower.x) * degreesPerRadian,
        std::acos(std::clamp(fromGun.y, -1.f, 1.f)) * degreesPerRadian - 90);
}

void SpaceTurretFire::UpdateRotationAngles(float tower, float gun)
{
    const auto step = float(FrameLoop::Current().GetClock().step);
    const auto turned = [](float from, float to, float most)
    {
        // Takes the shorter way round: from 350 to 10 the difference is -340, which becomes 20, so
        // the angle runs on to 370 instead of turning back.
        float way = std::fmod(to - from, 360.f);
        way += way < -180 ? 360 : way > 180 ? -360 : 0;
        return MoveTowards(from, from + way, most);
    };
    _turret.CurrentTowerRotation = turned(_turret.CurrentTowerRotation, tower, _config.towerRotationSpeed * step);
    _turret.CurrentGunRotation = turned(_turret.CurrentGunRotation, gun, _config.gunRotationSpeed * step);
}

SpaceTurretFacade::SpaceTurretFacade(
    SpaceTurretView& view, const SpaceTurretConfig& config, PlayerSpaceShipView& ship, Container& container)
    : Turret(config)
    , _fire(view, Turret, config, ship)
{
    container.ticks.Add(static_cast<ITickable*>(&_fire));
}

void SpaceTurretFacade::OnViewCollisionEnter(const Contact& contact)
{
    const bool isRammed = EntityExtensions::IsPlayer(contact.object);
    if (contact.object.tag == "Bullet")
        Turret.CurrentHealth = Turret.CurrentHealth - 1;
    // Ramming ends it at whatever health. Later hits set Destroyed again, which raises nothing, so
    // it explodes once.
    if (isRammed || Turret.CurrentHealth <= 0)
        Turret.State = SpaceTurretState::Destroyed;
}

void SpaceTurretGun::LockTarget(bool isLocked)
{
    _aimRenderer->SetColor(isLocked ? _lockColor : _aimColor);
    _lockGlow->SetActive(isLocked);
}

Task<> SpaceTurretGun::Fire(ShootingSettings settings)
{
    // Direction and muzzle are taken before the wait, so the laser keeps the aim of the moment it
    // was fired.
    const Vector3 way = GetTransform().TransformDirection(-Vector3::up);
    auto* laser = co_await _viewPool->PopAsync<TurretLaserProjectileView>(
        "TurretLaserProjectileView", _shootingPoint->GetPosition(), Quaternion::FromTo(Vector3::up, way));
    laser->Init(way, settings);
    LockTarget(false);
    _audioSystem->PlaySound("event:/Level4/LaserTurret");
}

void SpaceTurretGun::OnFrame()
{
    if (!_aimRenderer->IsEnabled())
        return;
    const Vector3 muzzle = _shootingPoint->GetPosition();
    // When the ray hits nothing, the line keeps its last points.
    if (const RayHit hit = Physics::Raycast(muzzle, GetTransform().TransformDirection(-Vector3::up)))
        _aimRenderer->points = {muzzle, hit.point};
}

void SpaceTurretView::Init(std::unique_ptr<SpaceTurretFacade> facade, const SpaceTurretConfig& config)
{
    _facade = std::move(facade);
    SpaceTurretGun& gun = *_spaceTurretGun;
    // A view that is used again may still look locked or aiming, and a new turret that starts with
    // false raises no change to correct that.
    gun.LockTarget(false);
    gun.SetAim(false);
    SpaceTurret& turret = _facade->Turret;
    turret.CurrentTowerRotation.Changed.Add(this,
        [this](float angle) {
            _turretTowerTransform->SetLocalEulerAngles({0, 0, angle});
        });
    turret.CurrentGunRotation.Changed.Add(this,
        [&gun](float angle) {
            gun.GetTransform().SetLocalEulerAngles({angle, 0, 0});
        });
    turret.IsGunAim.Changed.Add(this, [&gun](bool isAiming) { gun.SetAim(isAiming); });
    turret.OnTurretFire.Add(this, [&gun, settings = config.shootingSettings] { gun.Fire(settings); });
    turret.State.Changed.Add(this, &SpaceTurretView::OnStateChanged);
}

void SpaceTurretView::OnContact(const Contact& contact)
{
    // There is no facade before Init or after OnPush.
    if (_facade != nullptr)
        _facade->OnViewCollisionEnter(contact);
}

void SpaceTurretView::OnStateChanged(SpaceTurretState state)
{
    if (state == SpaceTurretState::ShootCharge)
        _spaceTurretGun->LockTarget(true);
    else if (state == SpaceTurretState::Destroyed)
        Explode();
}

Task<> SpaceTurretView::Explode()
{
    // The turret stays in place until its explosion has come.
    auto* explosion = co_await _viewPool->PopAsync<View>("EnemyExplosionTurret", GetTransform().GetPosition(), {});
    _audioSystem->PlaySound3DAtTransform("event:/Level4/ExplosionLevel4", explosion->GetTransform());
    Push.Raise();
}

void SpaceTurretView::OnPush()
{
    // Push can be raised from within the turret's own State signal, by way of Explode, so the
    // facade goes to the frame loop instead of being destroyed under that call.
    if (_facade != nullptr)
        FrameLoop::Current().Retire(std::move(_facade));
    View::OnPush();
}

void SpaceTurretSpawner::InitializeSpaceTurret(SpaceTurretView& view, const SpaceTurretConfig& config)
{
    view.Init(std::make_unique<SpaceTurretFacade>(view, config, _ship, _container), config);
}
