#pragma once

#include "engine/physics/Rigidbody.h"
#include "engine/render/ParticleSystem.h"
#include "game/ai/models/CharacterSkinWithItem.h"
#include "game/level/props/CollisionDetectorHelper.h"

class SceneController;

// Skins with props of their own. Their operations are called by their clips.

class BlackFlagSkin : public CharacterSkinWithItem
{
public:
    void OnPistolTake();
    void OnPistolShoot();
    void OnPistolPlacedBack();
    void HideAdditionalItem() override { OnPistolPlacedBack(); }

private:
    Ref<ParticleSystem> _shootParticles;
    Ref<SceneObject> _gunOnBelt, _gunInHand;
    BOOST_DESCRIBE_CLASS(BlackFlagSkin, (CharacterSkinWithItem), (OnPistolTake, OnPistolShoot, OnPistolPlacedBack), (),
        (_shootParticles, _gunOnBelt, _gunInHand))
};

class SamuraiSkin : public CharacterSkinWithItem
{
public:
    void HandleStartIdleAnimation() { Show(false, true); }
    void TakeKatana() { Show(true, false); }
    void HideKatana() { Show(false, true); }
    void HandleEndOfIdleAnimation() { Show(false, false); }

private:
    void Show(bool isKatana, bool isDummy);
    Ref<SceneObject> katana, katanaDummy;
    BOOST_DESCRIBE_CLASS(SamuraiSkin, (CharacterSkinWithItem),
        (HandleStartIdleAnimation, TakeKatana, HideKatana, HandleEndOfIdleAnimation), (), (katana, katanaDummy))
};

class AyakashiSkin : public CharacterSkin
{
public:
    static constexpr float DelayToEnableRandomLightBombEffect = 2.5f; // seconds

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void ShootSphere();
    void ReturnSphereEffect();
    void ShowAllLightBombEffects();

private:
    Routine PlayLightBombs();

    std::vector<Ref<ParticleSystem>> _lightBombEffects;
    Ref<Transform> targetSphere;
    Ref<SceneObject> _currentSphereEffect;
    Ref<Rigidbody> _sphereEffectRigidbody;
    Ref<CollisionDetectorHelper> _sphereEffectCollisionDetectorHelper;
    Service<SceneController> _sceneController{this};
    std::shared_ptr<Work> _routine;
    BOOST_DESCRIBE_CLASS(AyakashiSkin, (CharacterSkin), (ShootSphere, ShowAllLightBombEffects), (),
        (_lightBombEffects, targetSphere, _currentSphereEffect, _sphereEffectRigidbody,
            _sphereEffectCollisionDetectorHelper))
};
