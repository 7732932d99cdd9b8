/*
 * Ties a pooled object in the level to an inventory item by its id. OnPop takes the id and the
 * state of the body from additionalData. SetItemUId, OnStart and OnTookInHands start ReadItem,
 * which for kinds that remember something waits for the inventory and then hands the item to
 * OnItemRead. Clear resets what an earlier use may have changed.
 */
#include "game/items/BackpackItem.h"

#include "engine/physics/Collider.h"
#include "game/core/constants/Layers.h"
#include "game/core/helpers/IdFactory.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(BackpackItem)

void BackpackItem::SetItemUId(std::string uid)
{
    Uid = std::move(uid);
    ReadItem();
}

void BackpackItem::RandomUid()
{
    // Kept in additionalData as well, since OnPop sets the id from there.
    additionalData.uid = IdFactory().NewGuid();
    SetItemUId(additionalData.uid);
}

Item* BackpackItem::GetItem() const
{
    return ReferencesMediator == nullptr ? nullptr : ReferencesMediator->GetItem(*this);
}

Task<> BackpackItem::ReadItem()
{
    if (!IsRemembered() || Uid.empty() || ReferencesMediator == nullptr)
        co_return;
    const std::string uid = Uid;
    co_await Until([this] { return _inventoryProvider->IsInit(); });
    // If the id changed during the wait, the object stands for another item, and setting that id
    // has started a read of its own.
    if (Uid == uid)
        OnItemRead(ReferencesMediator->CreateItemWithUid(*this));
}

WorldItem* BackpackItem::GetWorldItem() const { return GetObject().Find<WorldItem>(); }

::Rigidbody* BackpackItem::Rigidbody() const { return GetObject().Find<::Rigidbody>(); }

void BackpackItem::SetKinematic(bool isKinematic)
{
    ::Rigidbody* body = Rigidbody();
    if (body == nullptr)
        return;
    // Continuous collision is only for a body that moves freely and was authored with it: such a
    // body loses it when made kinematic and regains it afterwards.
    body->SetContinuous(!isKinematic && _isContinuous);
    body->SetKinematic(isKinematic);
}

void BackpackItem::EnableColliders()
{
    for (Collider* collider : GetObject().FindAll<Collider>())
        collider->SetEnabled(true);
}

void BackpackItem::OnWake()
{
    View::OnWake();
    // Must be read before SetKinematic changes the setting for the first time.
    if (const ::Rigidbody* body = Rigidbody())
        _isContinuous = body->IsContinuous();
}

void BackpackItem::OnPop()
{
    SetItemUId(additionalData.uid);
    SetKinematic(additionalData.isKinematic);
    View::OnPop();
}

void BackpackItem::OnPush()
{
    GetObject().SetLayer(Layers::Default(), true);
    View::OnPush();
}

void BackpackItem::Clear()
{
    View::Clear();
    if (WorldItem* worldItem = GetWorldItem())
    {
        worldItem->IsTakeAllowed = true;
        worldItem->SetOwned(false);
        worldItem->SetEnabled(true);
    }
    SetKinematic(false);
    SetEnabled(true);
    EnableColliders();
}

void BackpackItemExtentions::InsertIntoParent(BackpackItem& item, Transform& parent, bool makeColliderTrigger)
{
    SceneObject& object = item.GetObject();
    object.SetParent(&parent);
    if (auto* collider = object.Find<Collider>())
        collider->SetTrigger(makeColliderTrigger);
    // Kinematic, so that neither gravity nor a push moves it out of the socket.
    item.SetKinematic(true);
    object.SetLocalPosition({});
    object.SetLocalRotation({});
    object.SetActive(true);
}
