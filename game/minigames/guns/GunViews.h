#pragma once

#include "engine/animation/Curve.h"
#include "engine/animation/Tween.h"
#include "game/items/Bullet.h"

class ClipPlayer;
class LineRenderer;
class ParticleSystem;

// A manned gun, or a camera that a game looks through: its root turns, its eye shows the game. Its muzzle may be
// absent.
class GunTurretView : public View
{
public:
    Transform& RotationRoot() const { return *gunRoot; }
    Transform& Camera() const { return *camera; }
    Transform& BulletSpawnPoint() const { return bulletSpawnPoint ? *bulletSpawnPoint : *camera; }
    void PlayRecoil();
    void PlayCameraShake();
    void StopCameraShake();

private:
    Ref<Transform> bulletSpawnPoint, gunRoot, camera;
    Ref<ParticleSystem> shootEffect;
    Ref<ClipPlayer> recoilAnimation, cameraAnimation;
    BOOST_DESCRIBE_CLASS(GunTurretView, (View), (), (),
        (bulletSpawnPoint, gunRoot, camera, shootEffect, recoilAnimation, cameraAnimation))
};

// Flies free of the gun that fired it: from the muzzle to a point of the line of sight, then along that. It sweeps its
// way, so that nothing slips through between two frames.
class GunBulletView : public Bullet
{
public:
    void Fly(const Vector3& start, const Vector3& joint, const Vector3& direction);
    void OnFrame() override;
    void OnPush() override;

private:
    bool Sweep(const Vector3& goal); // false: it has hit something

    float speed = 40; // metres per second
    Vector3 _joint, _direction;
    bool _isFlying = false, _hasJoined = false;
    BOOST_DESCRIBE_CLASS(GunBulletView, (Bullet), (), (), (speed))
};

// A beam from the muzzle to its bolt, which fades.
class GunBulletTrailView : public View
{
public:
    void Init(GunBulletView& bullet, Transform& source);
    void OnFrame() override;
    void OnPush() override;

private:
    Ref<LineRenderer> lineRenderer;
    float fadeTime = 0.4f;
    Ref<GunBulletView> _bullet;
    Ref<Transform> _source;
    Tween _tween;
    BOOST_DESCRIBE_CLASS(GunBulletTrailView, (View), (), (), (lineRenderer, fadeTime))
};

// What enemies throw: it faces the way it flies, or spins.
class ThrownProjectileView : public View
{
public:
    // In an arc; told when it has landed and before it goes back to its pool.
    void Throw(const Vector3& target, float seconds, const Curve& ease, float maxSpin, std::function<void()> landed);
    void OnPop() override;
    void OnFrame() override;
    void OnPush() override;

private:
    Ref<Transform> objectToRotate;
    Ref<ParticleSystem> fireEffect;
    Vector3 _rotationSpeed, _lastPosition;
    Tween _flight;
    BOOST_DESCRIBE_CLASS(ThrownProjectileView, (View), (), (), (objectToRotate, fireEffect))
};
