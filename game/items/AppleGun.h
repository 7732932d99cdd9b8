#pragma once

#include "engine/scene/ObjectLayers.h"
#include "game/items/Gun.h"

class Animator;

// Throws apples. It catches the next one by an animation, which seats it and says when the gun is ready. The seated one
// is no longer the inventory's: the gun's item remembers it, with 1 for its shots.
class AppleGun : public Gun
{
public:
    // Called by the animations of reloading.
    void SetAppleToGunSlot();
    void SetToReadyForShot() { IsReloading = false; }

    void OnRemoveFromHands() override;
    void OnStart() override;
    void OnDisable() override;
    void OnPush() override;

protected:
    bool ReadyToShoot() const override { return bool(_currApple); }
    Vector3 BulletFireDirection() const override;
    Task<> PerformShot() override;
    void Reload() override;
    bool IsRemembered() const override { return true; }
    void OnItemRead(Item& item) override;

private:
    Task<> Load();
    Task<> SeatNewApple();
    void PutAppleBack();
    void Discard(BackpackItem& apple);
    void Remember(bool isLoaded);

    Ref<Transform> applePlace;
    float appleSpeed = 2100; // newtons, for one fixed step
    Ref<Animator> animator;
    Ref<SceneObject> animationApple; // the one that flies in
    LayerMask targetingMask;
    float targetingDistanceLimit = 40; // metres
    float targetingVerticalAngleCompensation = 3; // degrees upwards, as apples fall
    float _seatedScale = 0.75f;
    Ref<BackpackItem> _currApple;
    BOOST_DESCRIBE_CLASS(AppleGun, (Gun), (SetAppleToGunSlot, SetToReadyForShot), (),
        (applePlace, appleSpeed, animator, animationApple, targetingMask, targetingDistanceLimit,
            targetingVerticalAngleCompensation, _seatedScale))
};
