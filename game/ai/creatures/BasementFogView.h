#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"

class Animator;
class SphereCollider;
struct ICharacterSkin;

// The creature of the basement as one sees it. What it does when is up to BasementFog.
class BasementFogView : public Component, public IBulletDamageable, public IWorldItemDamageable
{
public:
    BasementFogView();
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem&) override { OnFrogStunned.Raise(); }

    float RadiusDetectTrigger() const;
    void SetRadiusDetectTrigger(float radius);
    void ShowAnimation();
    void ShowFreeze();
    void HideFreeze();
    void ShowStun();
    Routine HideStun();

    Signal<> OnPlayerEntered, OnPlayerExited, OnFrogFrozen, OnFrogStunned;

private:
    void Enter(SceneObject& player);
    void Exit(SceneObject& player);

    Ref<Animator> _animator;
    Ref<ICharacterSkin> _fogSkin;
    Ref<SceneObject> _stunParticle;
    Ref<SphereCollider> _detectTrigger;
    Occupants _player;
    BOOST_DESCRIBE_CLASS(BasementFogView, (), (), (), (_animator, _fogSkin, _stunParticle, _detectTrigger))
};
