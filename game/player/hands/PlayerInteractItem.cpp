/*
 * Does the hands' work on the held object: tells it of being taken, removed or thrown, keeps the
 * mark on its inventory record, finds the aim and pushes it off. Before it is let go, its position
 * can be corrected by rays against walls and ground, measured by the bounds of its collider.
 * Cleared objects are parked, and for some kinds the next one is fetched from the inventory.
 */
#include "game/player/hands/PlayerInteractItem.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/constants/Layers.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/hands/HeldItem.h"

static constexpr float deepestGround = 3, gap = 0.01f; // metres

PlayerInteractItem::PlayerInteractItem(ItemsHolder& itemsHolder, ItemsReferencesMediator& itemsReferencesMediator)
    : _itemsHolder(itemsHolder)
    , _itemsReferencesMediator(itemsReferencesMediator)
{
}

void PlayerInteractItem::SetMainCamera(Camera* mainCamera) { _mainCamera = mainCamera; }

void PlayerInteractItem::FireTakeInHandsEvent(SceneObject& item)
{
    if (auto* backpackItem = item.Find<BackpackItem>())
        backpackItem->OnTookInHands();
}

void PlayerInteractItem::FireRemoveFromHandsEvent(SceneObject& item)
{
    if (auto* backpackItem = item.Find<BackpackItem>())
        backpackItem->OnRemoveFromHands();
}

void PlayerInteractItem::NotifyItemThrown(SceneObject& item)
{
    if (auto* handler = item.Find<IItemThrowHandler>())
        handler->OnItemThrown();
}

void PlayerInteractItem::AddInHandsAttribute(SceneObject& item)
{
    const auto* backpackItem = item.Find<BackpackItem>();
    // The mark goes on the inventory's record, not on the object; an object without a record stays
    // unmarked.
    if (Item* held = backpackItem == nullptr ? nullptr : _itemsReferencesMediator.GetItem(*backpackItem))
        held->AddAttribute(ItemAttribute::InHands);
}

void PlayerInteractItem::ClearInHandsAttribute()
{
    // Found by the mark itself, so this works even when the object is gone or unknown.
    // RemoveInHandsAttribute instead starts from a given object and accepts null.
    if (Item* held = _itemsHolder.GetItemByAttribute(ItemAttribute::InHands))
        held->RemoveAttribute(ItemAttribute::InHands);
}

void PlayerInteractItem::RemoveInHandsAttribute(SceneObject* item)
{
    const auto* backpackItem = item == nullptr ? nullptr : item->Find<BackpackItem>();
    if (Item* held = backpackItem == nullptr ? nullptr : _itemsReferencesMediator.GetItem(*backpackItem))
        held->RemoveAttribute(ItemAttribute::InHands);
}

Vector3 PlayerInteractItem::GetAim() const
{
    if (!_mainCamera)
        return {};
    // The ray starts at his eyes and would otherwise meet his own body or the thing in his hands.
    static const unsigned targets
        = Physics::DefaultRayMask() & ~ObjectLayers::Mask({"PlayerLayer", "ItemInHands", "ThrownItem"});
    const Transform& eyes = _mainCamera->GetTransform();
    const RayHit hit = Physics::Raycast(eyes.GetPosition(), eyes.GetForward(), farthestAim, targets);
    // A hit at 0.4 m is moved out to 1.5 m, and a miss gives 30 m. With a nearer aim the held
    // thing could be beyond it, and the throw would go backwards.
    const float distance = hit ? std::max(Distance(hit.point, eyes.GetPosition()), nearestAim) : farthestAim;
    return eyes.GetPosition() + eyes.GetForward().Normalized() * distance;
}

Vector3 PlayerInteractItem::GetThrowDirection(const SceneObject& item, const Vector3& aim) const
{
    return (aim - item.GetPosition()).Normalized();
}

void PlayerInteractItem::KeepBeforeWalls(SceneObject& item) const
{
    if (_mainCamera)
        KeepBeforeWalls(item, _mainCamera->GetTransform().GetPosition());
}

static unsigned WallMask()
{
    static const unsigned walls
        = Physics::DefaultRayMask() & ~ObjectLayers::Mask({"PlayerLayer", "EnemyLayer", "ItemInHands", "ThrownItem"});
    return walls;
}

bool PlayerInteractItem::KeepBeforeWalls(SceneObject& item, const Vector3& eye)
{
    const auto* collider = item.FindInChildren<Collider>();
    if (collider == nullptr)
        return false;
    // The layer stays changed after the call, so a caller that frees the thing sets the final one
    // afterwards.
    item.SetLayer(Layers::ItemInHands(), true); // the ray isn't to meet it
    const Bounds bounds = collider->GetBounds();
    const Vector3 center = bounds.Center(), size = bounds.Size();
    const RayHit wall = Physics::Raycast(eye, center - eye, Distance(center, eye), WallMask());
    if (!wall)
        return false;
    const Vector3& out = wall.normal;
    // Half the box's extent along the wall's normal: for a box of 0.4 by 0.2 by 0.6 m and a normal
    // along x it is 0.2 m.
    const float half = (std::abs(out.x) * size.x + std::abs(out.y) * size.y + std::abs(out.z) * size.z) / 2;
    // If the middle is 0.1 m behind the wall and half is 0.2 m, the thing moves 0.3 m out and its
    // side just touches the wall.
    item.SetPosition(item.GetPosition() + out * (Dot(wall.point - center, out) + half));
    return true;
}

void PlayerInteractItem::PutDown(SceneObject& item)
{
    const auto* collider = item.FindInChildren<Collider>();
    if (collider == nullptr)
        return;
    item.SetLayer(Layers::ItemInHands(), true);
    const Bounds bounds = collider->GetBounds();
    const RayHit ground = Physics::Raycast(bounds.Center(), Vector3::up * -1, deepestGround, WallMask());
    // With the ground 1 m below the middle and a height of 0.4 m it sinks by 0.79 m, leaving a gap
    // of 1 cm. If the ground is nearer than half the height, the sum is negative and the thing is
    // raised.
    if (ground)
        item.SetPosition(item.GetPosition() - Vector3::up * (ground.distance - bounds.Size().y / 2 - gap));
}

void PlayerInteractItem::ThrowItem(SceneObject& item, const Vector3& direction, float power)
{
    auto* body = item.Find<Rigidbody>();
    if (body == nullptr)
        return;
    // Fast bodies could otherwise pass through thin walls between two physics steps.
    body->SetContinuous(true);
    // Being an impulse, it is divided by the mass: at power 1, a body of 2 kg gains 15 m/s.
    body->AddForce(direction * (power * throwForce), ForceMode::Impulse);
}

void PlayerInteractItem::OnItemCleared(SceneObject& item, Transform* parking)
{
    _itemsReferencesMediator.RemoveFromSceneByObject(item);
    // Listeners let go of the thing here, and one may already put it away, which the next check
    // recognises by its being inactive.
    if (auto* view = item.Find<View>())
        view->Push.Raise();
    if (!item.IsActiveSelf())
        return; // back in its pool
    item.SetActive(false);
    item.SetParent(parking);
    item.SetLocalPosition({});
    item.SetLocalRotation({});
}

Task<Ref<BackpackItem>> PlayerInteractItem::GetItemToSetInHands(Ref<SceneObject> thrown)
{
    const auto* backpackItem = thrown ? thrown->Find<BackpackItem>() : nullptr;
    const ItemType type = backpackItem == nullptr ? ItemType::None : backpackItem->GetItemType();
    if (type != ItemType::Apple && type != ItemType::Battery && type != ItemType::StickyBullet
        && type != ItemType::PaperRoll)
        co_return Ref<BackpackItem>();
    co_return co_await GetAvailabilityResourceForReuse(type);
}

Task<Ref<BackpackItem>> PlayerInteractItem::GetAvailabilityResourceForReuse(ItemType type)
{
    Item* next
        = _itemsReferencesMediator.GetItemByTypeFromInventory(type, {InventoryType::Belt, InventoryType::Backpack});
    if (next == nullptr)
        co_return Ref<BackpackItem>();
    co_return co_await _itemsReferencesMediator.FindReferenceAsync(next);
}
