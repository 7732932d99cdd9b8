#pragma once

#include "engine/scene/SceneReader.h"
#include "game/levels/space/SpaceConfigs.h"
#include "game/ui/framework/View.h"

class SpriteRenderer;
class ViewPool;
struct IAudioSystem;

// One fighter: where it is and how much it still takes.
class SpaceFighter : public Object
{
public:
    explicit SpaceFighter(const SpaceFighterSettings& settings);
    const Vector3& Position() const { return _position; }
    void SetPosition(const Vector3& position) { OnPositionChanged.Raise(_position = position); }
    int CurrentHealth() const { return _currentHealth; }
    void SetCurrentHealth(int health) { OnHealthChanged.Raise(_currentHealth = health); }
    double InAttackPositionTime() const { return _inAttackPositionTime; }
    bool IsInAttackPosition(double time) const { return _inAttackPositionTime < time; }

    float MovementOffset = 0; // of its sway, in rounds
    Signal<const Vector3&> OnPositionChanged;
    Signal<int> OnHealthChanged;

private:
    Vector3 _position;
    int _currentHealth;
    double _inAttackPositionTime;
};

// Its muzzles, which take turns.
class SpaceFighterShipGun : public Component
{
public:
    void Shoot(const Vector3& target, const ShootingSettings& settings); // a burst

private:
    Task<> ShootFrom(Vector3 muzzle, Vector3 target, ShootingSettings settings);

    std::vector<Ref<SceneObject>> shootPoints;
    int shootPointsPerFire = 2;
    std::size_t _currentShootPoint = 0;
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(SpaceFighterShipGun, (), (), (), (shootPoints, shootPointsPerFire))
};

// A bar above it, as wide as its health.
class SpaceFighterHealthBarView : public Component
{
public:
    void Show(float health); // 0 to 1

private:
    Ref<SceneObject> spaceFighterHealth;
    float minSpriteRendererValue = 0.25f, maxSpriteRendererValue = 1.44f;
    BOOST_DESCRIBE_CLASS(
        SpaceFighterHealthBarView, (), (), (), (spaceFighterHealth, minSpriteRendererValue, maxSpriteRendererValue))
};

// What one sees of a fighter. It owns the fighter and those who fly it, until it goes back to its pool.
class SpaceFighterView : public View
{
public:
    SpaceFighter& Init(std::unique_ptr<SpaceFighter> fighter, const SpaceFighterSettings& settings);
    void Own(std::unique_ptr<Object> member) { _crew.push_back(std::move(member)); }
    SpaceFighterShipGun& Gun() const { return *gun; }
    void DestroyFighter();

    void OnContact(const Contact& contact) override { OnViewCollisionEnter.Raise(contact); }
    void OnPush() override;
    Signal<const Contact&> OnViewCollisionEnter;

private:
    Task<> SpawnExplosionEffect();

    Ref<SpaceFighterShipGun> gun;
    Ref<SpaceFighterHealthBarView> healthBar;
    std::vector<std::unique_ptr<Object>> _crew;
    Service<IAudioSystem> _audioSystem{this};
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(SpaceFighterView, (View), (), (), (gun, healthBar))
};

// Marks where fighters come from, seen from the player's ship.
class SpaceFighterSpawnPointView : public View
{
    BOOST_DESCRIBE_CLASS(SpaceFighterSpawnPointView, (View), (), (), ())
};
