#pragma once

#include "engine/audio/AudioEvent.h"
#include "game/items/Gun.h"

class BatteriesSpawnHolder;
class Material;
class ParticleSystem;
class Renderer;

// Shoots the inventory's sticky bullets, one by one; they stay where they land.
class StickyGun : public Gun
{
public:
    void OnTookInHands() override;
    void OnPop() override;
    void OnPush() override;

protected:
    bool ReadyToShoot() const override;
    Task<> PerformShot() override;
    void Reload() override;

private:
    void UpdateIndicator();
    void HandleItem();
    void OnPickUpItem(Item&) { HandleItem(); }
    void OnDropItem(BackpackItem&) { HandleItem(); }

    float stickybulletSpeed = 2000; // newtons, for one fixed step
    Ref<ParticleSystem> _fireEffect;
    AudioEventReference _fireSound;
    std::shared_ptr<Material> _loadMaterial, _notLoadMaterial;
    Ref<Renderer> _indicator;
    Service<BatteriesSpawnHolder> _batteriesSpawnHolder{this};
    BOOST_DESCRIBE_CLASS(StickyGun, (Gun), (), (),
        (stickybulletSpeed, _fireEffect, _fireSound, _loadMaterial, _notLoadMaterial, _indicator))
};
