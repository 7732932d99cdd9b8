#include "game/items/ItemsReferencesMediator.h"

#include "engine/physics/Collider.h"
#include "game/core/constants/Layers.h"
#include "game/inventory/ItemContainer.h"
#include "game/inventory/ItemFactory.h"
#include "game/inventory/ItemType.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/ViewPool.h"

using namespace InventoryExtension;

ItemsReferencesMediator::ItemsReferencesMediator(
    ViewPool& pool, ItemsHolder& itemsHolder, IInventoryProvider& inventoryProvider, IItemFactory& itemFactory)
    : _pool(pool)
    , _itemsHolder(itemsHolder)
    , _inventoryProvider(inventoryProvider)
    , _itemFactory(itemFactory)
{
}

void ItemsReferencesMediator::Initialize(
    PlayerControllerNew& playerController, PlayerInteractSystem& playerInteractSystem)
{
    _playerController = playerController;
    _playerInteractSystem = &playerInteractSystem;
}

Item* ItemsReferencesMediator::GetItem(const BackpackItem& object) const
{
    return _itemsHolder.GetItemByUid(object.Uid, object.GetItemType());
}

Item& ItemsReferencesMediator::CreateItemWithUid(const BackpackItem& object)
{
    if (Item* item = GetItem(object))
        return *item;
    Item& item = _itemFactory.Create(object.GetItemType());
    item.AddUid({object.Uid});
    return item;
}

bool ItemsReferencesMediator::IsConcreteItemInInventory(const BackpackItem& object) const
{
    const Item* item = GetItem(object);
    return item != nullptr && IsInInventory(*item);
}

bool ItemsReferencesMediator::IsOnScene(const BackpackItem& object) const
{
    return std::find(_sceneItems.begin(), _sceneItems.end(), &object) != _sceneItems.end();
}

void ItemsReferencesMediator::AddToScene(BackpackItem& object)
{
    std::erase_if(_sceneItems, [](const auto& each) { return !each; });
    if (!IsOnScene(object))
        _sceneItems.emplace_back(object);
}

void ItemsReferencesMediator::RemoveFromScene(const BackpackItem& object)
{
    std::erase_if(_sceneItems, [&](const auto& each) { return each == &object; });
}

void ItemsReferencesMediator::RemoveFromSceneByObject(const SceneObject& object)
{
    std::erase_if(_sceneItems, [&](const auto& each) { return each && &each->GetObject() == &object; });
}

BackpackItem* ItemsReferencesMediator::FindReferenceOnScene(const Item& item) const
{
    for (const auto& each : _sceneItems)
        if (each && !item.UId().empty() && each->Uid == item.UId().back())
            return each.Get();
    return nullptr;
}

BackpackItem* ItemsReferencesMediator::FindReferenceInScene(ItemType type) const
{
    for (const auto& each : _sceneItems)
        if (each && each->GetItemType() == type && each->GetObject().IsActive())
            return each.Get();
    return nullptr;
}

// Also one that its scene brought along instead of the pool.
void ItemsReferencesMediator::Return(BackpackItem& object)
{
    object.Push.Raise();
    if (object.GetObject().IsActiveSelf())
        _pool.Push(object);
}

bool ItemsReferencesMediator::AddToInventory(BackpackItem& object, bool blockPush)
{
    Item* item = GetItem(object);
    if (item == nullptr || !_inventoryProvider.PlaceInInventory(*item, true))
        return false;
    if (!blockPush)
    {
        RemoveFromScene(object);
        Return(object);
    }
    OnPickUpItem.Raise(object);
    return true;
}

BackpackItem& ItemsReferencesMediator::RemoveFromInventory(BackpackItem& object, bool createNewItem)
{
    Item* item = GetItem(object);
    if (item == nullptr || !IsInInventory(*item))
        return object;
    const std::string data = item->ToContainer().addData;
    const bool wasBought = item->HasAttribute(ItemAttribute::Bought);
    AddToScene(object);
    item->RemoveUid({object.Uid});
    if (createNewItem)
    {
        Item& kept = data.empty() ? _itemFactory.Create(object.GetItemType())
                                  : _itemFactory.Create(object.GetItemType(), data);
        kept.AddUid({object.Uid});
        kept.AddAttribute(ItemAttribute::Story);
        if (wasBought)
            kept.AddAttribute(ItemAttribute::Bought);
    }
    OnDropItem.Raise(object);
    return object;
}

void ItemsReferencesMediator::UseUp(const BackpackItem& object)
{
    if (Item* item = GetItem(object); item != nullptr && !IsInInventory(*item))
        item->RemoveAttribute(ItemAttribute::Bought);
}

// What is being thrown is still held, but no longer the item's.
BackpackItem* ItemsReferencesMediator::TakeFromHands(const Item& item)
{
    SceneObject* held = _playerInteractSystem == nullptr ? nullptr : _playerInteractSystem->ItemInHands();
    auto* object = held == nullptr ? nullptr : held->Find<BackpackItem>();
    if (object == nullptr || GetItem(*object) != &item)
        return nullptr;
    held->SetActive(false);
    _playerInteractSystem->ThrowItemNoAnim();
    return object;
}

Task<bool> ItemsReferencesMediator::RemoveFromInventory(ItemType type)
{
    Item* item = GetItemByTypeFromInventory(type);
    if (item == nullptr)
        co_return false;
    Ref<BackpackItem> object = TakeFromHands(*item);
    if (!object)
        object = co_await FindReferenceAsync(item);
    if (!object || !IsConcreteItemInInventory(*object))
        co_return false;
    object->GetObject().SetActive(false); // nobody sees it any more
    RemoveFromInventory(*object, true);
    UseUp(*object);
    co_return true;
}

Task<bool> ItemsReferencesMediator::TryRemoveItemsFromInventory(ItemType type, int count)
{
    if (ItemExtensions::CountItems(_itemsHolder.GetItemsInInventory(type)) < count)
        co_return false;
    for (int i = 0; i < count; ++i)
        if (!co_await RemoveFromInventory(type))
            co_return false;
    co_return true;
}

void ItemsReferencesMediator::RemoveFromInventoryAndDestroy(ItemType type) { DestroyOne(type); }

Task<> ItemsReferencesMediator::DestroyOne(ItemType type)
{
    if (Item* item = GetItemByTypeFromInventory(type))
        if (const Ref<BackpackItem> object = co_await FindReferenceAsync(item))
            Destroy(*object);
}

void ItemsReferencesMediator::Destroy(BackpackItem& object)
{
    if (const Item* item = GetItem(object))
        if (BackpackItem* held = TakeFromHands(*item); held != nullptr && held != &object)
            Return(*held); // the same thing: the hands had an object of their own for it
    RemoveFromInventory(object, true);
    UseUp(object);
    RemoveFromScene(object);
    Return(object);
}

Task<Ref<BackpackItem>> ItemsReferencesMediator::FindReferenceAsync(Ref<Item> item)
{
    if (!item || item->UId().empty())
        co_return Ref<BackpackItem>();
    if (BackpackItem* found = FindReferenceOnScene(*item))
        co_return Ref(found);
    const std::string uid = item->UId().back();
    const std::string name = boost::describe::enum_to_string(item->Type(), "");
    auto* made = co_await _pool.PopAsync<BackpackItem>(name);
    if (made == nullptr)
        co_return Ref<BackpackItem>();
    made->SetItemUId(uid);
    if (item && item->HasUid(uid))
        co_return Ref(made);
    made->Push.Raise();
    co_return Ref<BackpackItem>();
}

void ItemsReferencesMediator::ReleaseReference(BackpackItem* object)
{
    if (object != nullptr && !IsOnScene(*object))
        object->Push.Raise();
}

Item* ItemsReferencesMediator::GetItemByTypeFromInventory(ItemType type) const
{
    return _itemsHolder.FindInInventory(type);
}

Item* ItemsReferencesMediator::GetItemByTypeFromInventory(
    ItemType type, const std::vector<InventoryType>& inventories) const
{
    for (const InventoryType inventory : inventories)
        for (Item* item : _itemsHolder.GetItemsInInventory(type))
            if (ContainsInInventory(*item, inventory))
                return item;
    return nullptr;
}

void ItemsReferencesMediator::DropItemAsync(Item& item, bool forceThrow) { DropAsSoonAsPossible(item, forceThrow); }

Task<> ItemsReferencesMediator::DropAsSoonAsPossible(Ref<Item> item, bool forceThrow)
{
    co_await Until([this] { return !_playerController || !_playerController->IsInteractionBusy(); });
    co_await DropItem(item, forceThrow);
}

Task<> ItemsReferencesMediator::DropItem(Ref<Item> item, bool forceThrow)
{
    if (_isDroppingItem || !item || !_playerController || _playerController->IsInteractionBusy()
        || (!IsThrowable(*item) && !forceThrow))
        co_return;
    SceneObject* held = _playerInteractSystem->ItemInHands();
    auto* object = held == nullptr ? nullptr : held->Find<BackpackItem>();
    if (object == nullptr || object->Uid != item->UId().back())
    {
        const Ref<BackpackItem> found = co_await FindToDrop(item);
        if (found)
            DropIntoWorld(*found);
        co_return;
    }
    if (FrameLoop::Current().GetClock().scale <= 0)
        _playerInteractSystem->ThrowItemNoAnim();
    else if (!_playerInteractSystem->ThrowItem(0.1f))
        co_return; // refused, it stays in the inventory
    RemoveFromInventory(*object, true);
}

// From here on no other drop begins, or the same thing would lie there twice.
Task<Ref<BackpackItem>> ItemsReferencesMediator::FindToDrop(Ref<Item> item)
{
    _isDroppingItem = true;
    Ref<BackpackItem> found;
    try
    {
        found = co_await FindReferenceAsync(item);
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
    }
    AllowDropLater();
    co_return found;
}

Task<> ItemsReferencesMediator::AllowDropLater()
{
    co_await RealSeconds(0.3);
    _isDroppingItem = false;
}

void ItemsReferencesMediator::DropIntoWorld(BackpackItem& object)
{
    const Transform& player = _playerController->GetTransform();
    const Vector3 eye = player.GetPosition() + Vector3::up * dropHeight;
    SceneObject& dropped = object.GetObject();
    dropped.SetParent(nullptr);
    dropped.SetPosition(eye + player.GetForward() * dropDistance);
    dropped.SetActive(true);
    object.SetKinematic(false);
    if (WorldItem* thing = object.GetWorldItem())
        thing->SetOwned(true);
    if (auto* body = object.Rigidbody())
        body->SetContinuous(true); // thin things would fall through the floor
    object.EnableColliders();
    if (PlayerInteractItem::KeepBeforeWalls(dropped, eye))
        dropped.SetPosition(dropped.GetPosition() - Vector3::up * (dropHeight / 2)); // not onto his head
    dropped.SetLayer(Layers::Default(), true);
    RemoveFromInventory(object, true);
}
