/*
 * Builds a fighter out of a pooled view, its state and three helpers that the view owns. Spawn
 * waits for the view, then wires everything up and registers movement and fire for ticking.
 * Movement writes the position into the shared SpaceFighter, and fire waits until that has reached
 * its attack position. Hits lower the health there, and the change notice leads to the fighter's
 * destruction.
 */
#include "game/levels/space/enemies/SpaceFighterSpawner.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "game/ui/framework/ViewPool.h"

namespace
{
    constexpr float pi = 3.1415927f;
    double Now() { return FrameLoop::Current().GetClock().time; }
}

SpaceFighterMovement::SpaceFighterMovement(
    SpaceFighter& fighter, const SpaceFighterSettings& settings, PlayerSpaceShipView& ship)
    : _spaceFighter(fighter)
    , _settings(settings)
    , _ship(ship)
    , _shipSpeed(ship.GetObject().Find<PlayerSpaceshipSettings>()->forwardSpeed)
{
}

void SpaceFighterMovement::Tick()
{
    // Negative while the fighter is still coming: its size is the seconds left. Positive, it is
    // the time spent swaying.
    const auto since = float(Now() - _spaceFighter.InAttackPositionTime());
    if (since > 0)
        return _spaceFighter.SetPosition(CalculateOffsetPosition(since, _settings.distanceFromPlayer));
    const auto step = float(FrameLoop::Current().GetClock().step);
    // Within the last step the fighter holds still, as dividing by a tiny or zero remainder would
    // throw it past its goal. The sway takes over on a later tick.
    if (-since <= step)
        return;
    // The goal is where the place will be on arrival: with 2 seconds left, a ship speed of 30 and
    // a distance of 40 it lies 100 ahead of the ship now. Time 0 gives the start of the sway, so
    // that one passes into the other smoothly.
    const Vector3 goal = CalculateOffsetPosition(0, -since * _shipSpeed + _settings.distanceFromPlayer);
    const Vector3& position = _spaceFighter.Position();
    // Covers step / remaining of what is left, such as a hundredth with 2 seconds to go and a step
    // of 0.02. Worked out anew on each tick, it still arrives on time if the ship's position
    // differs from the forecast.
    _spaceFighter.SetPosition(position + (goal - position) / -since * step);
}

Vector3 SpaceFighterMovement::CalculateOffsetPosition(float time, float distance) const
{
    const Vector2 center = PlayerSpaceShipMovement::MovementBounds.Center();
    // An offset of 0.25 and 1 second of a 4 second cycle make half a round, so phase is pi. With
    // no frequencyOffset, an x frequency of 0.5 then gives the full maxXOffset, and a y frequency
    // of 1 gives the centre.
    const float round = _spaceFighter.MovementOffset + time / _settings.movingCycleTime, phase = round * 2 * pi;
    return {
        center.x + _settings.maxXOffset * std::sin(_settings.frequencyOffset * pi + _settings.xMovingFrequency * phase),
        center.y + _settings.maxYOffset * std::sin(phase * _settings.yMovingFrequency),
        _ship.GetTransform().GetPosition().z + distance};
}

SpaceFighterFire::SpaceFighterFire(SpaceFighterView& view, SpaceFighter& fighter, const SpaceFighterSettings& settings,
    PlayerSpaceShipView& ship, IAudioSystem& audioSystem)
    : _view(view)
    , _spaceFighter(fighter)
    , _settings(settings)
    , _ship(ship)
    , _audioSystem(audioSystem)
    , _nextShotTime(Now() + settings.timeToReady + Random::Value() * settings.shootingSettings.fireRate)
    , _nextAccurateShot(Random::Range(settings.minSightingShotsCount, settings.maxSightingShotsCount)
          - Random::Range(0, settings.minSightingShotsCount))
{
}

void SpaceFighterFire::Tick()
{
    // Both conditions are needed: the first shot's time is planned from the clock at creation, the
    // attack position is the fighter's own state.
    if (!_spaceFighter.IsInAttackPosition(Now()) || Now() <= _nextShotTime)
        return;
    Fire();
    // Counted from this shot and not from the planned time, so a long frame is not followed by a
    // burst to catch up.
    _nextShotTime = Now() + _settings.shootingSettings.fireRate;
}

void SpaceFighterFire::Fire()
{
    Vector3 target = _ship.PhysicsBody().GetCenterOfMass();
    // The count includes the present shot: with _nextAccurateShot at 3, two go to where the ship
    // is and the third ahead of it. At 1 or less the very next one is aimed ahead.
    if (++_sightingShotsCount >= _nextAccurateShot)
    {
        target = CalculateInterceptionPoint();
        _sightingShotsCount = 0;
        _nextAccurateShot = Random::Range(_settings.minSightingShotsCount, _settings.maxSightingShotsCount);
    }
    _audioSystem.PlaySound("event:/Level4/PlayerShipShoot");
    _view.Gun().Shoot(target, _settings.shootingSettings);
}

// Where a laser meets the ship if that flies on as it does: the time of the way there depends on the way.
Vector3 SpaceFighterFire::CalculateInterceptionPoint() const
{
    const Vector3 ship = _ship.PhysicsBody().GetCenterOfMass(), own = _view.GetTransform().GetPosition();
    const Vector3 travel = _ship.TargetMovement().GetForward() * _ship.PhysicsBody().GetVelocity().z;
    const float speed = _settings.shootingSettings.speedLaser;
    // Each round takes the flight time to the last guess. A ship 40 away coming closer at 10, with
    // a laser speed of 30, gives 1.33, 0.89, 1.04 and 0.99 seconds, where the change drops below
    // 0.1; the exact answer is 1. The limit of five rounds ends it when the ship is too fast for
    // the guesses to settle.
    float time = Distance(ship, own) / speed;
    for (int i = 0; i < 5; ++i)
    {
        const float better = Distance(ship + travel * time, own) / speed, change = std::abs(time - better);
        time = better;
        if (change <= 0.1f)
            break;
    }
    return ship + travel * time;
}

SpaceFighterHealth::SpaceFighterHealth(SpaceFighterView& view, SpaceFighter& fighter)
    : _view(view)
    , _spaceFighter(fighter)
{
    _view.OnViewCollisionEnter.Add(this,
        [this](const Contact& contact)
        {
            if (contact.object.tag == "Bullet")
                _spaceFighter.SetCurrentHealth(_spaceFighter.CurrentHealth() - 1);
        });
    // Runs inside the SetCurrentHealth call above, so a deadly hit destroys the fighter while its
    // contact is still being handled.
    _spaceFighter.OnHealthChanged.Add(this,
        [this](int health)
        {
            if (health < 1)
                _view.DestroyFighter();
        });
}

SpaceFighterSpawner::SpaceFighterSpawner(
    ViewPool& viewPool, PlayerSpaceShipView& ship, IAudioSystem& audioSystem, Container& container)
    : _viewPool(viewPool)
    , _ship(ship)
    , _audioSystem(audioSystem)
    , _container(container)
{
}

// The data is taken by value because the coroutine still needs it after waiting for the view.
Task<SpaceFighterView*> SpaceFighterSpawner::Spawn(SpaceFighterSpawnData data)
{
    auto* view = co_await _viewPool.PopAsync<SpaceFighterView>(
        boost::describe::enum_to_string(data.FighterType, ""), data.Position, data.Rotation);
    // The state is created after the wait, so timeToReady does not run while the view loads. Init
    // subscribes the view to position changes and therefore comes before SetPosition.
    SpaceFighter& fighter = view->Init(std::make_unique<SpaceFighter>(data.Settings), data.Settings);
    fighter.MovementOffset = data.MovementOffset;
    fighter.SetPosition(data.Position);
    auto movement = std::make_unique<SpaceFighterMovement>(fighter, data.Settings, _ship);
    auto fire = std::make_unique<SpaceFighterFire>(*view, fighter, data.Settings, _ship, _audioSystem);
    // Registered before Own takes the pointers, as a moved unique_ptr would yield null. The
    // objects themselves stay where they are.
    _container.ticks.Add(static_cast<ITickable*>(movement.get()));
    _container.ticks.Add(static_cast<ITickable*>(fire.get()));
    view->Own(std::move(movement));
    view->Own(std::move(fire));
    view->Own(std::make_unique<SpaceFighterHealth>(*view, fighter));
    co_return view;
}
