/*
 * Flies pooled lasers from the muzzle to their end. A gun places the view and calls Init, which
 * sets the body moving and resets what an earlier flight left behind. From then on the frame or
 * physics step watches for the end of the flight, while a contact bursts the laser. Both ways end
 * in raising Push, which gives the view back.
 */
#include "game/levels/space/enemies/LaserProjectiles.h"

#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(LaserProjectTileView)
REGISTER_COMPONENT(TurretLaserProjectileView)
REGISTER_COMPONENT(PlayerSpaceShipLaserProjectTileView)

void SpaceLaser::Launch(const Vector3& direction, const ShootingSettings& settings)
{
    _shootingSettings = settings;
    // The direction must have length 1, or the laser flies at another speed than the configured
    // one.
    body->SetVelocity(direction * settings.speedLaser);
    // A reused body may still spin from its last collision.
    body->SetAngularVelocity({});
}

void SpaceLaser::Burst()
{
    _viewPool->PopAsync<View>("SpaceMissileHit", GetTransform().GetPosition(), GetTransform().GetRotation());
    Push.Raise();
}

void LaserProjectTileView::Init(const Vector3& direction, const ShootingSettings& settings)
{
    Launch(direction, settings);
    Records::ReadHex(settings.hexColorMissile, line->endColor);
    // An absolute time on the frame clock: launched at 12 with a lifetime of 5, it ends at 17.
    _endTime = FrameLoop::Current().GetClock().time + settings.lifeTimeLaser;
}

void LaserProjectTileView::OnFrame()
{
    if (FrameLoop::Current().GetClock().time >= _endTime)
        Push.Raise();
}

void LaserProjectTileView::OnContact(const Contact& contact)
{
    // Whatever is touched ends the laser; the player's ship takes 1 damage besides.
    if (EntityExtensions::IsPlayer(contact.object))
    {
        _playerSpaceShipFacade->SetDamage(1);
        _audioSystem->PlaySound("event:/Level4/PlayerSpaceShipHit");
    }
    _audioSystem->PlaySound("event:/Level4/LaserExplosion");
    Burst();
}

void TurretLaserProjectileView::Init(const Vector3& direction, const ShootingSettings& settings)
{
    LaserProjectTileView::Init(direction, settings);
    _laserStartPosition = GetTransform().GetPosition();
    // Both ends start at the muzzle, so a reused laser does not show its former beam.
    line->points = {_laserStartPosition, _laserStartPosition};
}

void TurretLaserProjectileView::OnFrame()
{
    const Vector3 head = GetTransform().GetPosition();
    // The tail stays at the muzzle until the beam has its full length, then is dragged along: with
    // tail at 0, head at 10 and length 6 it moves to 4.
    if (Distance(_laserStartPosition, head) > laserLength)
        _laserStartPosition = head - (head - _laserStartPosition).Normalized() * laserLength;
    line->points = {_laserStartPosition, head};
    // Comes last because it may end the flight.
    LaserProjectTileView::OnFrame();
}

void PlayerSpaceShipLaserProjectTileView::Init(
    const Vector3& target, const Vector3& direction, const ShootingSettings& settings)
{
    Launch(direction, settings);
    _targetPos = target;
    _direction = direction;
    _startPosition = GetTransform().GetPosition();
    // Without this reset a reused laser would never make its turn.
    _isStraight = false;
}

void PlayerSpaceShipLaserProjectTileView::OnFixedStep()
{
    const Vector3 position = GetTransform().GetPosition();
    // Here lifeTimeLaser is a distance, measured in a straight line from the muzzle, also after
    // the turn.
    if (Distance(_startPosition, position) >= _shootingSettings.lifeTimeLaser)
        return Push.Raise();
    // The order of the operands matters: the flag is set only once the target's depth is reached,
    // so the turn below happens on that step and on none after it.
    if (position.z < _targetPos.z || std::exchange(_isStraight, true))
        return;
    // As if it had turned right at the target's depth: in one step it flies metres past it.
    const float way = _direction.z > 0 ? std::max(0.f, _targetPos.z - _startPosition.z) / _direction.z : 0;
    // From z 0 to a target at z 50 with direction (0.6, 0, 0.8) the way is 62.5, so x shifts by
    // 37.5. The current z is kept, so the laser does not jump back.
    const Vector3 turn = _startPosition + _direction * way;
    GetTransform().SetPose({turn.x, turn.y, position.z}, Quaternion::FromTo(Vector3::up, Vector3::forward));
    body->SetVelocity(Vector3::forward * _shootingSettings.speedLaser);
}

void PlayerSpaceShipLaserProjectTileView::OnContact(const Contact&)
{
    _audioSystem->PlaySound3DAtTransform("event:/Level4/LaserExplosion", GetTransform());
    Burst();
}
