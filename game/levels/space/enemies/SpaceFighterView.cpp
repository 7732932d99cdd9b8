/*
 * Shows a fighter and gives it its gun, health bar and end. The view takes over the fighter's
 * state and follows its position and health through notices. Shots go out from the muzzles in
 * turn, each waiting for its own pooled laser. Destruction shows an explosion and raises Push, and
 * on the way back to the pool the view parts with the helpers it owns.
 */
#include "game/levels/space/enemies/SpaceFighterView.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/levels/space/enemies/LaserProjectiles.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(SpaceFighterShipGun)
REGISTER_COMPONENT(SpaceFighterHealthBarView)
REGISTER_COMPONENT(SpaceFighterView)
REGISTER_COMPONENT(SpaceFighterSpawnPointView)

SpaceFighter::SpaceFighter(const SpaceFighterSettings& settings)
    : _currentHealth(settings.maxHealth)
    , _inAttackPositionTime(FrameLoop::Current().GetClock().time + settings.timeToReady)
{
}

void SpaceFighterShipGun::Shoot(const Vector3& target, const ShootingSettings& settings)
{
    // A negative setting counts as 0, and no muzzle fires twice in one call. Without muzzles the
    // loop is skipped, and with it the division by zero below.
    const std::size_t count = std::min(std::size_t(std::max(shootPointsPerFire, 0)), shootPoints.size());
    for (std::size_t i = 0; i < count; ++i)
    {
        ShootFrom(shootPoints[_currentShootPoint]->GetPosition(), target, settings);
        // The place is kept between calls: with 3 muzzles and 2 per fire, 0 and 1 shoot first,
        // then 2 and 0.
        _currentShootPoint = (_currentShootPoint + 1) % shootPoints.size();
    }
}

// Takes copies, since the caller does not wait and its references may be gone when the laser
// arrives.
Task<> SpaceFighterShipGun::ShootFrom(Vector3 muzzle, Vector3 target, ShootingSettings settings)
{
    const Vector3 way = (target - muzzle).Normalized();
    auto* laser = co_await _viewPool->PopAsync<LaserProjectTileView>(
        "LaserProjectTileView", muzzle, Quaternion::FromTo(Vector3::up, way));
    laser->Init(way, settings);
    _viewPool->PopAsync<View>("ShotEffect", muzzle, {});
}

void SpaceFighterHealthBarView::Show(float health)
{
    Vector3 scale = spaceFighterHealth->GetLocalScale();
    scale.x = Lerp(minSpriteRendererValue, maxSpriteRendererValue, health);
    spaceFighterHealth->SetLocalScale(scale);
}

SpaceFighter& SpaceFighterView::Init(std::unique_ptr<SpaceFighter> fighter, const SpaceFighterSettings& settings)
{
    // Taken before the pointer is moved away; the fighter itself stays at its address.
    SpaceFighter& flown = *fighter;
    flown.OnPositionChanged.Add(this, [this](const Vector3& position) { GetTransform().SetPosition(position); });
    // Health 4 of 5 shows 0.8; `full` is a float so that the division keeps its fraction. At zero
    // the bar is left alone.
    flown.OnHealthChanged.Add(this,
        [this, full = float(settings.maxHealth)](int health)
        {
            if (health > 0)
                healthBar->Show(float(health) / full);
        });
    // A reused view may still show its last fighter's bar.
    healthBar->Show(1);
    Own(std::move(fighter));
    return flown;
}

void SpaceFighterView::DestroyFighter()
{
    SpawnExplosionEffect();
    Push.Raise();
}

Task<> SpaceFighterView::SpawnExplosionEffect()
{
    auto* explosion = co_await _viewPool->PopAsync<View>("SpaceEnemyExplosion", GetTransform().GetPosition(), {});
    // The sound belongs to the explosion's transform, as the fighter may be back in the pool by
    // now.
    _audioSystem->PlaySound3DAtTransform("event:/Level4/ExplosionLevel4", explosion->GetTransform());
}

// One of them may be the one who has just destroyed it.
void SpaceFighterView::OnPush()
{
    // The list is emptied before its members are retired, so the next use of the view starts
    // without them.
    for (auto& each : std::exchange(_crew, {}))
        FrameLoop::Current().Retire(std::move(each));
    View::OnPush();
}
