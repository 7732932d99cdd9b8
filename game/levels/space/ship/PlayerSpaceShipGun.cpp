/*
 * Turns a held fire input into lasers. SpaceShipFire waits for OnStartGame, then keeps the rhythm,
 * plays the sound and raises ShootEvent; each enabled gun answers with one laser for every shoot
 * point that is set.
 */
#include "game/levels/space/ship/PlayerSpaceShipGun.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/enemies/LaserProjectiles.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/levels/space/ship/SpaceShipAim.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(PlayerSpaceShipGun)

SpaceShipFire::SpaceShipFire(PlayerSpaceShipInput& input, IAudioSystem& audioSystem,
    GameScripts::Configs::IConfigHolder& configHolder, PlayerSpaceShipFacade& facade)
    : _input(input)
    , _audioSystem(audioSystem)
    , _configHolder(configHolder)
{
    facade.OnStartGame.Add(this, [this] { _isRunning = true; });
}

void SpaceShipFire::Tick()
{
    const double now = FrameLoop::Current().GetClock().time;
    if (!_isRunning || !_input.IsFireHold || now < _nextShotTime)
        return;
    // Counted from this shot and not from the time it was due: with a rate of 0.2 a shot at 1.03
    // allows the next from 1.23 on, and a pause is never made up by a burst.
    _nextShotTime = now + _configHolder.PlayerSpaceShipConfig().shootingSettings.fireRate;
    _audioSystem.PlaySound("event:/Level4/PlayerShipShoot");
    ShootEvent.Raise();
}

void PlayerSpaceShipGun::OnEnable() { _spaceShipFire->ShootEvent.Add(this, &PlayerSpaceShipGun::Shoot); }
void PlayerSpaceShipGun::OnDisable() { _spaceShipFire->ShootEvent.Remove(this, &PlayerSpaceShipGun::Shoot); }

void PlayerSpaceShipGun::Shoot()
{
    // Read once, so that all muzzles of a shot share the same aim.
    const Vector3 aim = _spaceShipAim->RootPosition();
    for (const Ref<SceneObject>& point : shootPoints)
        if (point)
            ShootFrom(point->GetPosition(), aim);
}

// Both points come by value, because they are still needed after the wait for the pool.
Task<> PlayerSpaceShipGun::ShootFrom(Vector3 muzzle, Vector3 aim)
{
    // Only the side of the aim matters, not how far off it is. With an offset of 0.1, a muzzle at
    // x 0.5 and an aim at x 0.4 or -2 both give -0.1.
    const float aside = aim.x < muzzle.x ? -mixingOffset : mixingOffset;
    const Vector3 way = Vector3{aside, aim.y - muzzle.y, aim.z - muzzle.z}.Normalized();
    // Turns the laser's own up axis into its way.
    auto* laser = co_await _viewPool->PopAsync<PlayerSpaceShipLaserProjectTileView>(
        "PlayerSpaceShipLaserProjectTileView", muzzle, Quaternion::FromTo(Vector3::up, way));
    laser->Init(aim, way, _configHolder->PlayerSpaceShipConfig().shootingSettings);
    _viewPool->PopAsync<View>("PlayerShotEffect", muzzle, {});
}
