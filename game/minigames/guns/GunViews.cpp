/*
 * Moves and draws what a gun game shoots: the recoil and shake of the gun, a bolt, the beam behind
 * it and the things enemies throw. Fly and Throw start a flight; OnFrame then moves the bolt,
 * while a tween carries the thrown object and OnFrame just turns it. Flights can be cut short, so
 * OnPush ends whatever is still running.
 */
#include "game/minigames/guns/GunViews.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "game/core/constants/Layers.h"

REGISTER_COMPONENT(GunTurretView)
REGISTER_COMPONENT(GunBulletView)
REGISTER_COMPONENT(GunBulletTrailView)
REGISTER_COMPONENT(ThrownProjectileView)

// The player stands beside his gun.
static unsigned BulletMask() { return Physics::DefaultRayMask() & ~(1u << Layers::Player()); }
static float FrameStep() { return float(FrameLoop::Current().GetClock().step); }

void GunTurretView::PlayRecoil()
{
    if (recoilAnimation)
    {
        recoilAnimation->Stop();
        recoilAnimation->Play();
    }
    if (shootEffect)
        shootEffect->Play();
}

void GunTurretView::PlayCameraShake()
{
    if (cameraAnimation)
        cameraAnimation->Play();
}

void GunTurretView::StopCameraShake()
{
    if (cameraAnimation)
        cameraAnimation->Stop();
}

void GunBulletView::Fly(const Vector3& start, const Vector3& joint, const Vector3& direction)
{
    _joint = joint;
    _direction = direction.Normalized();
    _hasJoined = false;
    _isFlying = true;
    // With the joint at the start there is no first leg to look along, so the bolt faces its final
    // direction at once.
    GetTransform().SetPose(start, Quaternion::LookRotation(joint == start ? _direction : joint - start));
}

void GunBulletView::OnFrame()
{
    float way = speed * FrameStep();
    if (!_isFlying || way == 0)
        return;
    if (!_hasJoined)
    {
        const Vector3 here = GetTransform().GetPosition();
        const float left = Distance(here, _joint);
        // Sweep comes first in the condition because it must move the bolt in either case. With
        // way 0.8 and left 2 it covers 0.4 of the rest and returns; with left 0.5 it reaches the
        // joint, and the remaining 0.3 is flown along the new direction in the same frame.
        if (!Sweep(left > way ? here + (_joint - here) * (way / left) : _joint) || left > way)
            return;
        way -= left;
        _hasJoined = true;
        GetTransform().SetRotation(Quaternion::LookRotation(_direction));
    }
    Sweep(GetTransform().GetPosition() + _direction * way);
}

bool GunBulletView::Sweep(const Vector3& goal)
{
    const Vector3 here = GetTransform().GetPosition(), way = goal - here;
    // A step of no length has no direction to normalise, so it skips the ray and counts as done. A
    // bolt that starts at its joint can thus join on its first moving frame.
    if (way.Length() > 0)
        if (const RayHit hit = Physics::Raycast(here, way.Normalized(), way.Length(), BulletMask());
            hit && !Ignores(*hit.collider))
        {
            GetTransform().SetPosition(hit.point);
            _isFlying = false;
            Touch(*hit.collider);
            return false;
        }
    GetTransform().SetPosition(goal);
    return true;
}

void GunBulletView::OnPush()
{
    _isFlying = false;
    Bullet::OnPush();
}

void GunBulletTrailView::Init(GunBulletView& bullet, Transform& source)
{
    _bullet = bullet;
    _source = source;
    lineRenderer->isWorldSpace = true;
    lineRenderer->points = {source.GetPosition(), bullet.GetTransform().GetPosition()};
    _tween = Tween::To(
        *this, [] { return 1.0f; }, [this](float value) { lineRenderer->widthMultiplier = value; }, 0.0f, fadeTime);
    _tween.OnComplete([this] { Push.Raise(); });
}

void GunBulletTrailView::OnFrame()
{
    // Once its bolt has stopped running, the beam lets go of it for good and keeps its last points
    // while it fades. Otherwise a bolt that is fired again would drag the old beam along.
    if (!_bullet || !_source || !_bullet->IsRunning())
        _bullet = nullptr;
    else
        lineRenderer->points = {_source->GetPosition(), _bullet->GetTransform().GetPosition()};
}

void GunBulletTrailView::OnPush()
{
    _tween.Kill();
    _bullet = nullptr;
    View::OnPush();
}

void ThrownProjectileView::OnPop()
{
    View::OnPop();
    _rotationSpeed = {};
    // Without this the first frame would measure a way from where the last flight ended and turn
    // the object along it.
    _lastPosition = GetTransform().GetPosition();
    if (fireEffect)
        fireEffect->Stop();
}

void ThrownProjectileView::Throw(
    const Vector3& target, float seconds, const Curve& ease, float maxSpin, std::function<void()> landed)
{
    constexpr float arcHeight = 4;
    const Vector3 start = GetTransform().GetPosition();
    _rotationSpeed = Random::InsideUnitSphere() * maxSpin;
    if (fireEffect)
        fireEffect->Play();
    // From (0, 0, 0) to (10, 0, 0) the path is given (5, 4, 0) and then the target.
    _flight = Tween::Path(GetTransform(), {Lerp(start, target, 0.5f) + Vector3::up * arcHeight, target}, seconds);
    if (ease.IsEmpty())
        _flight.SetEase(Ease::Linear);
    else
        _flight.SetEase(ease);
    _flight.OnComplete(
        [this, landed = std::move(landed)]
        {
            landed();
            Push.Raise();
        });
}

void ThrownProjectileView::OnFrame()
{
    const Vector3 position = GetTransform().GetPosition(), way = position - _lastPosition;
    _lastPosition = position;
    if (_rotationSpeed != Vector3())
        objectToRotate->Rotate(_rotationSpeed * FrameStep());
    else if (way.Length() > 1e-4f)
        objectToRotate->SetRotation(Quaternion::LookRotation(way));
}

void ThrownProjectileView::OnPush()
{
    _flight.Kill();
    View::OnPush();
}
