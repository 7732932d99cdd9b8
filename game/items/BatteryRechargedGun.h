/*
 * Splits a battery gun into a base that owns the cycle of firing and reloading and kinds that fill
 * in its hooks. The base asks for a sound at each shot and reload, calls UpdateReloadVisuals
 * whenever it sets ShotsLeft, and calls PlayChargeAnimation when a reload begins. A kind that
 * overrides PerformShot still has to call the base's, which counts the shot and launches the
 * bullet.
 */
#pragma once

#include "game/items/Gun.h"
#include "game/player/IInteractable.h"

class Animator;
class BatteriesSpawnHolder;
class Material;
class MeshRenderer;
class Template;

// Fires bullets from a magazine, which a battery fills. Its item remembers the shots that are left.
class BatteryRechargedGun : public Gun
{
public:
    void OnDisable() override;

protected:
    bool ReadyToShoot() const override { return ShotsLeft > 0; }
    Task<> PerformShot() override;
    void Reload() override;
    // Takes the shot off before the bullet has arrived; PerformShot gives it back if none comes.
    void NextShot() override;

    virtual std::string SoundShot() const = 0;
    virtual std::string SoundReload() const = 0;
    // False plays the reload sound when the charge begins, true once reloadDelay has passed.
    virtual bool SoundAfterReload() const { return false; }
    // Called for reads from the item as well as for shots and reloads, so an override should work
    // from ShotsLeft alone.
    virtual void UpdateReloadVisuals() {}
    // The wait for reloadDelay begins after this returns, so an override should start something
    // that runs on its own.
    virtual void PlayChargeAnimation() {}

    bool IsRemembered() const override { return true; }
    void OnItemRead(Item& item) override;

    // At 0 the gun is not ready to shoot. During a reload this still holds the old count while the
    // item already holds magazineSize.
    int ShotsLeft = 0;
    // Must not be 0: EggGun divides by it for its gauge.
    int magazineSize = 1;
    // At 0 the loop in Blaster::FillLamps does not run, so its division by this number is not
    // reached.
    float reloadDelay = 2; // seconds

private:
    Routine WaitForRecharge();
    // Ends a reload, whether the wait ran out or the gun was disabled during it.
    void FillMagazine();
    // Writes to the item only; SetShots also changes the count and what is shown.
    void Remember(int shots);
    void SetShots(int shots);

    // Must be set: PerformShot asks the pool for a bullet by this template's name.
    std::shared_ptr<Template> bulletTemplate;
    float bulletSpeed = 2000; // newtons, for one fixed step
    Service<BatteriesSpawnHolder> _batteriesSpawnHolder{this};
    BOOST_DESCRIBE_CLASS(BatteryRechargedGun, (Gun), (), (magazineSize, reloadDelay), (bulletTemplate, bulletSpeed))
};

// Its lamps show how full it is.
class Blaster : public BatteryRechargedGun
{
protected:
    std::string SoundShot() const override { return "event:/InventoryItems/BlasterShot"; }
    std::string SoundReload() const override { return "event:/InventoryItems/BlasterCharge"; }
    void UpdateReloadVisuals() override;
    void PlayChargeAnimation() override;

private:
    // Stops early once IsReloading is cleared.
    Routine FillLamps();

    Ref<MeshRenderer> _lamps;
    BOOST_DESCRIBE_CLASS(Blaster, (BatteryRechargedGun), (), (), (_lamps))
};

// Leaves both visual hooks empty, so the gun itself shows neither its count nor its charging.
class ChakraGun : public BatteryRechargedGun
{
protected:
    std::string SoundShot() const override { return "event:/InventoryItems/ChakraGunFire"; }
    std::string SoundReload() const override { return "event:/InventoryItems/FlowerGunCharge"; }
    bool SoundAfterReload() const override { return true; }
    BOOST_DESCRIBE_CLASS(ChakraGun, (BatteryRechargedGun), (), (), ())
};

// A plant may hold it and not let go: then it can be used, but not taken.
class EggGun : public BatteryRechargedGun, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    // Ends the hold: the gun can be taken from then on, and its body moves freely.
    void SetAvailableToTake();

protected:
    std::string SoundShot() const override { return "event:/InventoryItems/EggGunFire"; }
    std::string SoundReload() const override { return "event:/InventoryItems/FlowerGunCharge"; }
    bool SoundAfterReload() const override { return true; }
    void UpdateReloadVisuals() override;
    void PlayChargeAnimation() override;

private:
    Ref<MeshRenderer> _reloadElementRenderer;
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(EggGun, (BatteryRechargedGun), (), (), (_reloadElementRenderer))
};

// Has no charging animation, so its gauge keeps the old state until the magazine is filled.
class FlowerGun : public BatteryRechargedGun
{
protected:
    std::string SoundShot() const override { return "event:/InventoryItems/FlowerGunFire"; }
    std::string SoundReload() const override { return "event:/InventoryItems/FlowerGunCharge"; }
    bool SoundAfterReload() const override { return true; }
    Task<> PerformShot() override;
    void UpdateReloadVisuals() override;

private:
    Ref<Animator> _animator;
    Ref<MeshRenderer> _reloadElementRenderer;
    BOOST_DESCRIBE_CLASS(FlowerGun, (BatteryRechargedGun), (), (), (_animator, _reloadElementRenderer))
};

class Shocker : public BatteryRechargedGun
{
protected:
    std::string SoundShot() const override { return "event:/InventoryItems/ShockerShot"; }
    std::string SoundReload() const override { return "event:/InventoryItems/ShockerShot"; }
    void UpdateReloadVisuals() override;

private:
    // Red when no shot is left, green from one shot upwards.
    std::shared_ptr<Material> _greenMat, _redMat;
    Ref<MeshRenderer> _lamp;
    BOOST_DESCRIBE_CLASS(Shocker, (BatteryRechargedGun), (), (), (_greenMat, _redMat, _lamp))
};
