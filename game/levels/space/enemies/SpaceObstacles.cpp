/*
 * Decides what a hit does to the obstacles of the flight. For most kinds bullets wear health down
 * through SetHealth, which at zero calls the subclass's OnDeath for effect and sound and then
 * raises Push. Traps and energy walls also raise Push themselves when the ship meets them, without
 * going through health.
 */
#include "game/levels/space/enemies/SpaceObstacles.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(SpaceAsteroidView)
REGISTER_COMPONENT(SpaceCrystalView)
REGISTER_COMPONENT(SpaceTrapView)
REGISTER_COMPONENT(SpaceEnergyWallView)

void Level4ObstacleView::SetHealth(int health)
{
    // A negative value leaves the stored health as it was, and that stored value then decides
    // whether it breaks.
    if (health >= 0)
        _health = health;
    if (_health > 0)
        return;
    // OnDeath runs before Push because the effects still read the obstacle's place.
    OnDeath();
    Push.Raise();
}

void Level4ObstacleView::OnContact(const Contact& contact)
{
    if (contact.object.tag == "Bullet")
        SetHealth(_health - 1);
}

void Level4ObstacleView::Explode(const std::string& effect)
{
    _viewPool->PopAsync<View>(effect, GetTransform().GetPosition(), {});
}

Task<> Level4ObstacleView::ExplodeWithSound(std::string effect, std::string sound)
{
    auto* explosion = co_await _viewPool->PopAsync<View>(std::move(effect), GetTransform().GetPosition(), {});
    // The sound hangs on the explosion, since the obstacle may have been pushed during the wait.
    _audioSystem->PlaySound3DAtTransform(sound, explosion->GetTransform());
}

void SpaceAsteroidView::OnContact(const Contact& contact)
{
    if (EntityExtensions::IsPlayer(contact.object))
        SetHealth(0);
    else
        Level4ObstacleView::OnContact(contact);
}

void SpaceAsteroidView::OnDeath() { ExplodeWithSound("EnemyExplosionAsteroid", "event:/Level4/ExplosionAsteroid"); }
void SpaceCrystalView::OnDeath() { ExplodeWithSound("EnemyExplosionCrystal", "event:/Level4/ExplosionAsteroid"); }

void SpaceTrapView::OnTriggerEnter(Collider& other)
{
    if (!EntityExtensions::IsPlayer(other.GetObject()))
        return;
    Explode("ElectricExplosionView");
    Explode("EnemyExplosionTrap");
    // This passes by OnDeath, so a trap flown through shows two effects, while one shot to pieces
    // plays the sound.
    Push.Raise();
}

void SpaceTrapView::OnDeath()
{
    _audioSystem->PlaySound3DAtPosition("event:/Level4/ExplosionAsteroid", GetTransform().GetPosition());
}

void SpaceEnergyWallView::OnContact(const Contact& contact)
{
    if (contact.object.tag == "Bullet")
        _audioSystem->PlaySound3DAtTransform("event:/Level4/EnergyWallHit", GetTransform());
    if (!EntityExtensions::IsPlayer(contact.object))
        return;
    _audioSystem->PlaySound("event:/Level4/PlayerSpaceShipHit");
    Push.Raise();
}

std::string SpaceEnergyWallView::SerializeAdditionalData() const
{
    return Records::ToText(SpaceEnergyAdditionalData{GetTransform().GetLocalScale()});
}

void SpaceEnergyWallView::ParseAdditionalData(const std::string& text)
{
    // The base has to parse first, as it fills the additionalData that the next line reads.
    ViewOf::ParseAdditionalData(text);
    GetTransform().SetLocalScale(additionalData.scale);
}
