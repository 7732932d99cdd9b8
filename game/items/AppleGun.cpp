/*
 * Loads an apple from the inventory into the gun and throws it. Load takes the apple out of the
 * inventory, notes the gun as loaded in its item and starts one of two animations, which then call
 * SetAppleToGunSlot and SetToReadyForShot. PerformShot lets go of the seated apple and pushes it
 * off. When the gun is read from its item instead, OnItemRead seats a fresh apple or discards the
 * old one, so that _currApple agrees with the remembered shots.
 */
#include "game/items/AppleGun.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Layers.h"
#include "game/core/helpers/Utilities.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(AppleGun)

static const std::string reloadTriggers[]{"Reload_1", "Reload_2"};
// Entry for entry these belong to reloadTriggers: Load picks the sound and the animation with one
// index.
static const std::string reloadSounds[]{
    "event:/InventoryItems/AppleGunRoll", "event:/InventoryItems/AppleGunHighCatch"};

void AppleGun::OnStart()
{
    Gun::OnStart();
    LastFireTime = 0;
}

// The loaded apple.

void AppleGun::OnItemRead(Item& item)
{
    // Load sets both the apple and the item itself; a read in between must not seat a second
    // apple.
    if (IsReloading)
        return;
    const bool isLoaded = dynamic_cast<GunItem&>(item).AdditionalData().shotsLeft > 0;
    if (isLoaded && !_currApple)
        SeatNewApple();
    else if (!isLoaded)
        PutAppleBack();
}

void AppleGun::Remember(bool isLoaded)
{
    if (auto* item = dynamic_cast<GunItem*>(GetItem()))
        item->SetAdditionalData({isLoaded ? 1 : 0});
}

Task<> AppleGun::SeatNewApple()
{
    // The gun object may stand for another item after the wait, so the id is kept for comparison.
    const std::string uid = Uid;
    auto* apple = co_await _viewPool->PopAsync<BackpackItem>("Apple");
    if (apple == nullptr)
        co_return;
    apple->RandomUid();
    ReferencesMediator->CreateItemWithUid(*apple);
    // An apple was seated meanwhile, or the gun now stands for another item: the fresh one is
    // surplus.
    if (_currApple || Uid != uid)
        Discard(*apple);
    else
    {
        _currApple = apple;
        SetAppleToGunSlot();
    }
}

void AppleGun::Discard(BackpackItem& apple)
{
    // The id leaves the item before the object goes, so that the item does not keep an id without
    // an object.
    if (Item* item = ReferencesMediator->GetItem(apple))
        item->RemoveUid({apple.Uid});
    ReferencesMediator->Destroy(apple);
}

void AppleGun::PutAppleBack()
{
    if (const Ref<BackpackItem> apple = std::exchange(_currApple, nullptr))
        Discard(*apple);
}

// Runs at the end of the flight, or from OnDisable when the reload is cut short. Without a current
// apple it only hides the animated one.
void AppleGun::SetAppleToGunSlot()
{
    if (animationApple)
        animationApple->SetActive(false);
    if (!_currApple)
        return;
    ::SceneObject& apple = _currApple->GetObject();
    apple.SetParent(applePlace.Get(), false);
    apple.SetLocalScale(Vector3::one * _seatedScale);
    apple.SetLocalPosition({});
    apple.SetLocalEulerAngles({90, 0, 0});
    apple.SetActive(true);
    _currApple->SetKinematic(true);
    apple.SetLayer(Layers::ItemInHands());
    Utilities::SetColliders(&apple, false);
    if (WorldItem* usable = _currApple->GetWorldItem())
        usable->SetEnabled(false); // who takes the gun wants the gun
}

// Switched on again with the gun's own, its collider would push the gun away.
void AppleGun::OnRemoveFromHands()
{
    if (_currApple)
        Utilities::SetColliders(&_currApple->GetObject(), false);
}

// Reloading.

void AppleGun::Reload() { Load(); }

Task<> AppleGun::Load()
{
    Item* apples = ReferencesMediator->GetItemByTypeFromInventory(ItemType::Apple, Const::DefaultInventoryTypes());
    if (apples == nullptr)
    {
        AudioSystem->PlaySound("event:/InventoryItems/AppleGunEmpty");
        WindowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::OUT_OF_APPLES());
        co_return;
    }
    // Set before the wait because OnDisable clears it: that is how the code after the wait learns
    // that the gun was put away.
    IsReloading = true;
    Ref<BackpackItem> apple;
    try
    {
        apple = co_await ReferencesMediator->FindReferenceAsync(apples);
    }
    catch (const std::exception&)
    {
        // A failed search leaves the apple empty and so ends below, like a gun that was put away.
        Log::Exception(std::current_exception());
    }
    if (!apple || !IsReloading) // put away meanwhile
    {
        IsReloading = false;
        ReferencesMediator->ReleaseReference(apple.Get());
        co_return;
    }
    // From here on the apple is the gun's. It stays hidden while the animated one flies in, and
    // the item already counts it, so a reload that is cut short does not lose it.
    _currApple = apple;
    apple->GetObject().SetActive(false);
    ReferencesMediator->RemoveFromInventory(*apple, true);
    Remember(true);
    animator->SetEnabled(true);
    if (animationApple)
        animationApple->SetActive(true);
    const int way = Random::Range(0, 2);
    AudioSystem->PlaySound(reloadSounds[way]);
    animator->SetTrigger(reloadTriggers[way]);
}

void AppleGun::OnDisable()
{
    BackpackItem::OnPush();
    if (!IsReloading)
        return;
    // A trigger still pending would start the reload animation when the gun is next switched on.
    for (const std::string& trigger : reloadTriggers)
        animator->ResetTrigger(trigger);
    // The animation will not come to seat the apple any more, so it is done here.
    SetAppleToGunSlot();
    IsReloading = false;
}

void AppleGun::OnPush()
{
    PutAppleBack(); // its item remembers it, and this object may be another gun next time
    Gun::OnPush();
}

// Shooting.

Vector3 AppleGun::BulletFireDirection() const
{
    const Transform& eyes = MainCamera()->GetTransform();
    const RayHit hit = Physics::Raycast(
        eyes.GetPosition(), eyes.GetForward(), targetingDistanceLimit, targetingMask.bits & Physics::DefaultRayMask());
    if (!hit)
        return applePlace->GetForward();
    // The ray starts at the eyes but the apple starts at the gun, so the direction is taken anew
    // from the apple's place to the point that was hit.
    const Vector3 way = hit.point - applePlace->GetPosition();
    // The turn makes up for the drop in flight: 3 degrees shift the aim by about 2.1 metres at a
    // distance of 40.
    return Quaternion::AngleAxis(targetingVerticalAngleCompensation, Cross(way, applePlace->GetUp())) * way;
}

Task<> AppleGun::PerformShot()
{
    // Emptied first, so that ReadyToShoot is false from here on and the same apple cannot be fired
    // twice.
    const Ref<BackpackItem> apple = std::exchange(_currApple, nullptr);
    // Normalized, because the direction may be as long as the way to the target: a hit at 2 metres
    // and one at 40 get the same force.
    const Vector3 force = BulletFireDirection().Normalized() * appleSpeed;
    NextShot();
    Remember(false);
    ::SceneObject& object = apple->GetObject();
    // From here to SetKinematic the steps undo what SetAppleToGunSlot did: parent, scale, layer,
    // use by the player, colliders and the kinematic body.
    object.SetParent(nullptr);
    object.SetLocalScale(Vector3::one);
    object.SetLayer(Layers::Default());
    if (WorldItem* usable = apple->GetWorldItem())
        usable->SetEnabled(true);
    apple->EnableColliders();
    if (auto* collider = object.Find<Collider>())
        collider->SetTrigger(false);
    // Has to come before the force, which a kinematic body would not follow.
    apple->SetKinematic(false);
    apple->Rigidbody()->AddForce(force);
    AudioSystem->PlaySound("event:/InventoryItems/AppleGunShot");
    TellShot();
    co_return;
}
