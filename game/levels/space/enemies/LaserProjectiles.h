#pragma once

#include "engine/physics/Rigidbody.h"
#include "engine/render/LineRenderer.h"
#include "game/levels/space/SpaceConfigs.h"
#include "game/ui/framework/View.h"

class PlayerSpaceShipFacade;
class ViewPool;
struct IAudioSystem;

// What all lasers do: fly by the motion of their body, and burst on whatever they touch. The guns place them; their
// layer and their tag ("Bullet" wears enemies and obstacles down) are their template's.
class SpaceLaser : public View
{
protected:
    void Launch(const Vector3& direction, const ShootingSettings& settings);
    void Burst(); // and back to the pool

    Ref<Rigidbody> body;
    ShootingSettings _shootingSettings;
    Service<IAudioSystem> _audioSystem{this};

private:
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(SpaceLaser, (View), (), (body), ())
};

// From a fighter: straight on for some time. It hurts the player's ship.
class LaserProjectTileView : public SpaceLaser
{
public:
    virtual void Init(const Vector3& direction, const ShootingSettings& settings);
    void OnFrame() override;
    void OnContact(const Contact& contact) override;

protected:
    Ref<LineRenderer> line;

private:
    double _endTime = 0;
    Service<PlayerSpaceShipFacade> _playerSpaceShipFacade{this};
    BOOST_DESCRIBE_CLASS(LaserProjectTileView, (SpaceLaser), (), (line), ())
};

// From a turret, with a beam behind it that grows up to its length.
class TurretLaserProjectileView : public LaserProjectTileView
{
public:
    void Init(const Vector3& direction, const ShootingSettings& settings) override;
    void OnFrame() override;

private:
    float laserLength = 6;
    Vector3 _laserStartPosition;
    BOOST_DESCRIBE_CLASS(TurretLaserProjectileView, (LaserProjectTileView), (), (), (laserLength))
};

// From the player's ship: towards its aim, and straight ahead from there on.
class PlayerSpaceShipLaserProjectTileView : public SpaceLaser
{
public:
    void Init(const Vector3& target, const Vector3& direction, const ShootingSettings& settings);
    void OnFixedStep() override;
    void OnContact(const Contact& contact) override;

private:
    Vector3 _targetPos, _direction, _startPosition;
    bool _isStraight = false;
    BOOST_DESCRIBE_CLASS(PlayerSpaceShipLaserProjectTileView, (SpaceLaser), (), (), ())
};
