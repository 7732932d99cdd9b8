/*
 * Runs the magazine of the guns that live on batteries. PerformShot takes a shot off, waits for a
 * bullet from the pool and launches it. Reload starts a routine that spends a battery, waits for
 * reloadDelay and fills the magazine. SetShots keeps the count, the item, the gauge and the HUD in
 * step. The kinds at the end differ mainly in how they show the charge, and EggGun can also refuse
 * to be taken.
 */
#include "game/items/BatteryRechargedGun.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Template.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"
#include "game/items/Bullet.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/SpendBattery.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(Blaster)
REGISTER_COMPONENT(ChakraGun)
REGISTER_COMPONENT(EggGun)
REGISTER_COMPONENT(FlowerGun)
REGISTER_COMPONENT(Shocker)

static const int ammoId = Material::PropertyId("_Ammo"), fullId = Material::PropertyId("_Full");

// The material knows how full the magazine is, and the lamp glows accordingly.
static void SetGauge(const Ref<MeshRenderer>& lamp, int property, float part)
{
    if (!lamp)
        return;
    lamp->GetMaterial()->SetFloat(property, part);
    // The lamp keeps a faint glow when empty: a part of 0 gives 0.2, 0.5 gives 0.6, and 1 or more
    // gives 1. The material above gets the part without this limit.
    const float light = 0.2f + 0.8f * std::min(part, 1.0f);
    lamp->color = {light, light, light, 1};
}

// The magazine.

void BatteryRechargedGun::OnItemRead(Item& item)
{
    if (IsReloading)
        return; // what is being filled in is its own
    ShotsLeft = dynamic_cast<GunItem&>(item).AdditionalData().shotsLeft;
    UpdateReloadVisuals();
}

void BatteryRechargedGun::Remember(int shots)
{
    // A gun that stands for no item gives null here, and nothing is remembered.
    if (auto* item = dynamic_cast<GunItem*>(GetItem()))
        item->SetAdditionalData({shots});
}

void BatteryRechargedGun::SetShots(int shots)
{
    ShotsLeft = shots;
    Remember(shots);
    UpdateReloadVisuals();
    Gun::UpdateHud();
}

void BatteryRechargedGun::NextShot()
{
    Gun::NextShot();
    SetShots(ShotsLeft - 1);
}

Task<> BatteryRechargedGun::PerformShot()
{
    NextShot(); // before the wait, so that nobody fires the same shot again
    Ref<Bullet> bullet;
    try
    {
        bullet = co_await _viewPool->PopAsync<Bullet>(bulletTemplate->name, BulletFirePosition(), {});
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
    }
    if (!bullet)
    {
        // No bullet came, so the shot taken off before the wait is given back: 3 became 2 and is 3
        // again.
        SetShots(ShotsLeft + 1);
        co_return;
    }
    bullet->SetSource(GetObject());
    AudioSystem->PlaySound(SoundShot());
    Launch(bullet->Rigidbody(), BulletFireDirection() * bulletSpeed);
    TellShot();
}

void BatteryRechargedGun::Reload() { StartRoutine(WaitForRecharge()); }

Routine BatteryRechargedGun::WaitForRecharge()
{
    Item* batteries = ReferencesMediator->GetItemByTypeFromInventory(ItemType::Battery, Const::DefaultInventoryTypes());
    // Without a spent battery the routine ends before anything has changed, and IsReloading stays
    // false.
    if (!SpendBattery(batteries, ItemId(), _batteriesSpawnHolder, AnalyticProvider, WindowHandler))
        co_return;
    IsReloading = true;
    // Only the item learns of the full magazine now; ShotsLeft keeps its old count until
    // FillMagazine.
    Remember(magazineSize); // the battery is spent: a game that ends meanwhile must not lose the charge
    if (!SoundAfterReload())
        AudioSystem->PlaySound(SoundReload());
    // Only starts the animation, which then runs beside the wait below for the same reloadDelay.
    PlayChargeAnimation();
    co_await Seconds(reloadDelay);
    if (SoundAfterReload())
        AudioSystem->PlaySound(SoundReload());
    FillMagazine();
}

void BatteryRechargedGun::FillMagazine()
{
    // Cleared first: it also ends the loop in Blaster::FillLamps, which could otherwise draw a
    // partial charge over the full gauge.
    IsReloading = false;
    SetShots(magazineSize);
}

void BatteryRechargedGun::OnDisable()
{
    if (IsReloading) // put away in the midst of it: the battery is spent already
        FillMagazine();
}

// What the kinds show.

void Blaster::UpdateReloadVisuals() { SetGauge(_lamps, ammoId, float(ShotsLeft) * 0.2f); }

void Blaster::PlayChargeAnimation() { StartRoutine(FillLamps()); }

Routine Blaster::FillLamps()
{
    // Counts the time down and shows the share that has passed: with a delay of 2 seconds and 0.5
    // left, the gauge stands at 0.75.
    for (float remaining = reloadDelay; remaining > 0 && IsReloading;)
    {
        SetGauge(_lamps, ammoId, 1 - remaining / reloadDelay);
        co_await NextFrame();
        remaining -= float(FrameLoop::Current().GetClock().step);
    }
}

// Both numbers become floats first, as whole-number division would show 0 until the magazine is
// full; 3 of 4 shots give 0.75.
void EggGun::UpdateReloadVisuals() { SetGauge(_reloadElementRenderer, ammoId, float(ShotsLeft) / float(magazineSize)); }

void EggGun::PlayChargeAnimation()
{
    Tween::Make(*this, reloadDelay, nullptr, [this](float part) { SetGauge(_reloadElementRenderer, ammoId, part); });
}

void EggGun::Interact()
{
    if (additionalData.HasAttribute(BackpackItemViewAttribute::UnavailableToTake))
        AudioSystem->PlaySound("event:/Level3/CanNotTake");
    else
        GetWorldItem()->Interact();
    // Raised for a refusal as well as for a take, so listeners must not read it as taken.
    OnInteracted.Raise();
}

void EggGun::UpdateHud()
{
    const bool isHeldBack = additionalData.HasAttribute(BackpackItemViewAttribute::UnavailableToTake);
    _inputSystem->SetSpecialButtonState(isHeldBack ? SpecialButtonStates::Inactive : SpecialButtonStates::TakeItem);
}

void EggGun::SetAvailableToTake()
{
    // The stored state changes along with the body, because OnPop would otherwise make the body
    // kinematic again from it.
    additionalData.isKinematic = false;
    additionalData.RemoveAttribute(BackpackItemViewAttribute::UnavailableToTake);
    SetKinematic(false);
}

// Knows just two states: one shot left already shows as full.
void FlowerGun::UpdateReloadVisuals() { SetGauge(_reloadElementRenderer, fullId, ShotsLeft < 1 ? 0.0f : 1.0f); }

Task<> FlowerGun::PerformShot()
{
    // The animation starts at once, without waiting for the bullet, and plays even if none can be
    // had.
    if (_animator)
        _animator->SetTrigger("shoot");
    return BatteryRechargedGun::PerformShot();
}

void Shocker::UpdateReloadVisuals()
{
    // Swaps the whole material instead of setting a property, so no gauge value is involved.
    if (_lamp)
        _lamp->SetSharedMaterial(ShotsLeft < 1 ? _redMat : _greenMat);
}
