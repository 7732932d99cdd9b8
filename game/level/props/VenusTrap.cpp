/*
 * Runs a plant that trades a gun for a butterfly. OnStart hooks Enter to the trigger and starts
 * Prepare, which waits for the level's items and then arms the trigger if the gun isn't in the
 * inventory yet. Enter disarms it at the first butterfly and hands over to Eat, which destroys the
 * butterfly, makes the gun available and shuts the mouth once the gun is taken.
 */
#include "game/level/props/VenusTrap.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemType.h"
#include "game/items/BatteryRechargedGun.h"
#include "game/items/CarryableItems.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/player/TriggerRelays.h"

REGISTER_COMPONENT(VenusTrap)

namespace
{
    const AnimatorName OpenBig = "OpenBig", OpenSmall = "OpenSmall";
    constexpr const char* GunUid = "00510fb1-f24d-4fd2-ad98-f1c70b5e0072";
    constexpr double mealSeconds = 1;
}

void VenusTrap::OnStart()
{
    triggerEnter->TriggerEnterEvent.Add(this, &VenusTrap::Enter);
    animator->SetBool(OpenBig, false);
    Prepare();
}

Task<> VenusTrap::Prepare()
{
    if (_levelSpawner)
        co_await Until([this] { return _levelSpawner->IsInit(); });
    _eggGun = _itemsHolder->GetItemByUid(GunUid, ItemType::EggGun);
    if (!_eggGun)
        co_return;
    const bool isGuarding = !_itemsHolder->IsInInventory(ItemType::EggGun, GunUid);
    animator->SetBool(OpenSmall, isGuarding);
    trigger->SetEnabled(isGuarding);
}

void VenusTrap::Enter(Collider& other)
{
    const Rigidbody* body = other.GetRigidbody();
    // The collider may sit on a child, so the tag is read from the object of its rigidbody when
    // there is one.
    SceneObject& guest = body == nullptr ? other.GetObject() : body->GetObject();
    if (guest.tag != "Butterfly" || !trigger->IsEnabled())
        return;
    animator->SetBool(OpenBig, true);
    animator->SetBool(OpenSmall, false);
    // Disarmed before Eat starts its wait, so that a second butterfly can't start another meal.
    trigger->SetEnabled(false);
    Eat(guest);
}

Task<> VenusTrap::Eat(Ref<SceneObject> butterfly)
{
    if (auto* body = butterfly->Find<Rigidbody>())
        body->SetKinematic(true);
    co_await Seconds(mealSeconds);
    // The butterfly may have gone during the wait, hence the second look at the reference.
    if (auto* item = butterfly ? butterfly->Find<Butterfly>() : nullptr)
        _itemsReferencesMediator->Destroy(*item);
    if (!_eggGun)
        co_return;
    const Ref<BackpackItem> gun = co_await _itemsReferencesMediator->FindReferenceAsync(_eggGun);
    if (auto* eggGun = dynamic_cast<EggGun*>(gun.Get()))
        eggGun->SetAvailableToTake();
    // A gun that no longer exists ends the wait too.
    co_await Until([this, gun] { return !gun || _itemsReferencesMediator->IsConcreteItemInInventory(*gun); });
    animator->SetBool(OpenBig, false);
}
