#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/SceneReader.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/player/IInteractable.h"

class Animator;
class Clipping;
class HudHandler;
class InputSystem;
class SphereCollider;
class Timeline;
struct IAudioSystem;
struct ICharacterSkin;

// The alien cat as one sees it: notices the player, sits, stands, pounces, is stroked. What it does when is up to
// AlienCat.
class AlienCatView : public Component, public IInteractable, public IBulletDamageable, public IWorldItemDamageable
{
public:
    AlienCatView();
    void Init(::InputSystem& inputSystem, float detectRange, HudHandler& hudHandler, IAudioSystem& audioSystem);

    void Interact() override;
    void RefuseInteraction() { _isInteracting = false; } // it can't be stroked now
    void UpdateHud() override;
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem&) override { OnCatStunned.Raise(); }

    void AnimateStand();
    void AnimateSit();
    void AnimatePounce();
    void StunCat();
    void UnStunCat();
    void FreezeCat();
    void UnFreezeCat();
    Task<> PetCat();

    bool PlayerDetectionEnabled() const;
    void SetPlayerDetectionEnabled(bool isEnabled);
    Vector3 NoisePoint() const { return noisePoint->GetPosition(); }

    void OnStart() override;

    Signal<> OnPlayerEntered, OnPlayerExited, OnInteractionComplete, OnCatStunned, OnCatFrozen;

private:
    void Enter(::SceneObject& player);
    void Exit(::SceneObject& player);
    Task<> DetectAgain();
    Task<> Meow();
    Task<> CoverScreen();

    Ref<Animator> catAnimator;
    Ref<SphereCollider> detectTrigger;
    LayerMask detectionMask; // what hides the player from it
    Ref<Timeline> playableDirector; // the stroking
    Ref<Clipping> clipping;
    Ref<::SceneObject> stunPs, catAvatar, noisePoint;
    Ref<ICharacterSkin> catSkin;
    Occupants _player;
    bool _isInteracting = false;
    ::InputSystem* _inputSystem = nullptr;
    HudHandler* _hudHandler = nullptr;
    IAudioSystem* _audioSystem = nullptr;

    BOOST_DESCRIBE_CLASS(AlienCatView, (), (), (),
        (catAnimator, detectTrigger, detectionMask, playableDirector, clipping, stunPs, catAvatar, noisePoint, catSkin))
};
