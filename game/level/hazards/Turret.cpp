/*
 * Turns a barrel after the player and shoots him with freezing bullets. Each frame TrackTarget
 * checks sight, turns the barrel and, once it points closely enough, calls Shoot, which has its
 * own checks for reload time and a free line. Hits arrive through the collision invokers in
 * StunTurret, and _isStunned then stops both turning and new shots until Stun has waited out its
 * time. The settings must be read by Initialize before the turret is of use, so Begin waits for
 * the configuration first.
 */
#include "game/level/hazards/Turret.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Template.h"
#include "game/ai/BulletTriggerInvoker.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/constants/Layers.h"
#include "game/core/flow/SceneController.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/items/Bullet.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(Turret)

namespace
{
    constexpr float shotRange = 30, bulletForce = 20, aimHeight = 1; // above the player's feet

    double Now() { return FrameLoop::Current().GetClock().time; }
}

void Turret::OnWake()
{
    for (const Ref<BulletTriggerInvoker>& each : _collisionInvokers)
        if (each)
            each->OnCollisionEnterEvent.Add(this, &Turret::StunTurret);
    if (_electricStunEffect)
        _electricStunEffect->SetActive(false);
}

// A scene may start before the game's configuration is there.
Task<> Turret::Begin()
{
    co_await Until([this] { return _configHolder->IsInit(); });
    Initialize();
    // With |= a SetState(true) that came during the wait survives, even if the turret isn't meant
    // to start by itself.
    _isWork |= _activateOnStart;
}

// Takes the settings of the difficulty current at this moment; after a change of difficulty it has
// to be called again.
void Turret::Initialize() { _settings = _difficultyDataHolder->GetCurrentDifficultySettings().turretSettings; }

void Turret::TrackTarget()
{
    if (!CanSeeTarget())
        return;
    if (_playerStateHolder->HasState(PlayerState::IsFrozen))
    {
        // Runs each frame while a frozen player is in view, so the delay counts from the last such
        // frame. max keeps a longer reload: with a delay of 2 at time 10, a next shot at 11 moves
        // to 12, one at 13 stays.
        _nextFireTime = std::max(Now() + _settings.afterFreezeDelay, _nextFireTime);
        return;
    }
    const Vector3 target = _player->GetTransform().GetPosition();
    if (RotateToTarget(target) < angleToShoot)
        Shoot(target);
}

bool Turret::CanSeeTarget() const
{
    if (_settings.isIgnorePlayer || _isStunned || !_isWork || _player->IsGone())
        return false;
    const Vector3 way = _player->GetTransform().GetPosition() - GetTransform().GetPosition();
    // The angle is measured from the turret's own forward, not the barrel's, and to either side: a
    // viewAngle of 60 covers a cone 120 degrees wide.
    return way.Length() < _settings.distanceToDetect && Angle(way, GetTransform().GetForward()) < _settings.viewAngle;
}

float Turret::RotateToTarget(const Vector3& target)
{
    const Vector3 way = target - GetTransform().GetPosition();
    // The share of the remaining turn made in this frame: a step of 0.02 s at speed 5 gives a
    // tenth. A long frame could exceed 1 and swing past the target, hence the cap below.
    const float part = float(FrameLoop::Current().GetClock().step) * _settings.rotationBarrelSpeed;
    _barrelTransform->SetRotation(
        Lerp(_barrelTransform->GetRotation(), Quaternion::LookRotation(way), std::min(part, 1.0f)));
    return Angle(way, _barrelTransform->GetForward());
}

Task<> Turret::Shoot(Vector3 targetPosition)
{
    if (Now() <= _nextFireTime)
        co_return;
    _nextFireTime = Now() + _settings.fireRate; // also while the bullet is on its way here
    const Vector3 source = _firePoint->GetPosition();
    // The target is the player's feet, so the ray is raised by aimHeight. The mask holds Default
    // besides Player so that level geometry on that layer can block the shot.
    const RayHit hit = Physics::Raycast(source, (targetPosition + Vector3::up * aimHeight - source).Normalized(),
        shotRange, Layers::ToMask({Layers::Player(), Layers::Default()}));
    // A blocked try costs a full fireRate as well, since the next time is already set.
    if (!hit || !EntityExtensions::IsPlayer(*hit.object))
        co_return;
    // Both are worked out before the wait for the pool, during which the player may move on or his
    // object disappear.
    const Vector3 way = (hit.point - source).Normalized(), place = hit.object->GetPosition();
    if (auto* bullet = co_await _viewPool->PopAsync<Bullet>(_cryoBulletTemplate->name, source, Quaternion()))
    {
        bullet->SetSource(GetObject());
        bullet->Rigidbody().AddForce(way * bulletForce, ForceMode::Impulse);
    }
    Ridazizu* ridazizu = _npcLevelSpawner ? _npcLevelSpawner->Ridazizu() : nullptr;
    // The shot also calls the Ridazizu, to where the player stood when the ray met him.
    if (ridazizu != nullptr && ridazizu->GetObject().IsActive())
        ridazizu->StartWalkToNoise(place, NoiseSource::Stun);
    _analyticProvider->GetEvent<ICaughtEnemyDesignAe>().Publish(
        SubEventId::MainGame, _sceneController->RunningLevelName(), _settings.id);
    // Counted again from now, because fetching the bullet may have taken time.
    _nextFireTime = Now() + _settings.fireRate;
}

void Turret::StunTurret(StunType type)
{
    // A second hit neither prolongs a running stun nor changes its kind.
    if (_isStunned)
        return;
    switch (type)
    {
        case StunType::Hit:
            Tell("event:/General/MechanicHitEffect", LocalizationTerms::HIT_ENEMY_P1(), _settings.stunnedTime);
            Stun(_settings.stunnedTime);
            break;
        case StunType::Shocked:
            Tell("event:/General/MechanicElectroEffect", LocalizationTerms::HIT_ENEMY_STUN_P1(), _settings.shockedTime);
            Stun(_settings.shockedTime);
            break;
        case StunType::Freeze:
            for (const Ref<Renderer>& each : _meshsRenderer)
                if (each)
                    _frozenLook.PutOn(*each);
            Tell("event:/General/MechanicFreezeEffect", LocalizationTerms::HIT_ENEMY_FROZEN_P1(), _settings.frozenTime);
            Stun(_settings.frozenTime);
            break;
        case StunType::None:
            return;
    }
    // A frozen turret shows its frozen look instead. Stun switches this effect off again when its
    // time is up.
    if (type != StunType::Freeze && _electricStunEffect)
        _electricStunEffect->SetActive(true);
}

// What doesn't work is silent.
void Turret::Tell(const char* sound, const std::string& text, float seconds) const
{
    if (!_isWork)
        return;
    _audioSystem->PlaySound3DAtTransform(sound, GetTransform());
    _windowHandler->OpenWindow(WindowType::PopupText, Localisation::Format(text, {seconds}));
}

Task<> Turret::Stun(float seconds)
{
    _isStunned = true;
    _audioSystem->PlaySound3DAtTransform("event:/General/MechanicElectroEffect", GetTransform());
    co_await Seconds(seconds);
    // Done after each kind of stun, so Stun needn't know which one it is ending.
    _frozenLook.TakeOff();
    if (_electricStunEffect)
        _electricStunEffect->SetActive(false);
    _isStunned = false;
}
