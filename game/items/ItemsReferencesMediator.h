#pragma once

#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/BackpackItem.h"

class ViewPool;

// Links the items of the inventory with their objects in the level: finds or makes one for the other, moves things in
// and out, drops them in front of the player. One per scene.
class ItemsReferencesMediator : public Object
{
public:
    ItemsReferencesMediator(
        ViewPool& pool, ItemsHolder& itemsHolder, IInventoryProvider& inventoryProvider, IItemFactory& itemFactory);
    void Initialize(PlayerControllerNew& playerController, PlayerInteractSystem& playerInteractSystem);

    Item* GetItem(const BackpackItem& object) const;
    Item& CreateItemWithUid(const BackpackItem& object); // the one there is, or a new one
    bool IsConcreteItemInInventory(const BackpackItem& object) const;

    // Objects that lie loose in the scene.
    void AddToScene(BackpackItem& object);
    void RemoveFromSceneByObject(const SceneObject& object);
    BackpackItem* FindReferenceOnScene(const Item& item) const;
    BackpackItem* FindReferenceInScene(ItemType type) const;

    // False: no room. The object goes back to its pool unless `blockPush`: then it stays, for the hands.
    bool AddToInventory(BackpackItem& object, bool blockPush);
    // Its id leaves the inventory; `createNewItem` keeps it alive as an item of its own that lies in the level.
    BackpackItem& RemoveFromInventory(BackpackItem& object, bool createNewItem);
    Task<bool> RemoveFromInventory(ItemType type); // one; its object stays, switched off
    Task<bool> TryRemoveItemsFromInventory(ItemType type, int count); // all of them, or none
    void RemoveFromInventoryAndDestroy(ItemType type);
    void Destroy(BackpackItem& object);
    void UseUp(const BackpackItem& object); // who bought it doesn't get it back from the level

    // The object that stands for the item's last id; made when there is none. Empty when the item ends meanwhile.
    Task<Ref<BackpackItem>> FindReferenceAsync(Ref<Item> item);
    void ReleaseReference(BackpackItem* object); // back to the pool, unless it lies in the scene

    Item* GetItemByTypeFromInventory(ItemType type) const;
    Item* GetItemByTypeFromInventory(ItemType type, const std::vector<InventoryType>& inventories) const;

    void DropItemAsync(Item& item, bool forceThrow); // as soon as the hands are free
    Task<> DropItem(Ref<Item> item, bool forceThrow);

    Signal<BackpackItem&> OnPickUpItem, OnDropItem;

    float dropHeight = 1.5f, dropDistance = 1; // metres from the player

private:
    Task<> DropAsSoonAsPossible(Ref<Item> item, bool forceThrow);
    Task<Ref<BackpackItem>> FindToDrop(Ref<Item> item);
    Task<> AllowDropLater();
    void DropIntoWorld(BackpackItem& object);
    Task<> DestroyOne(ItemType type);
    BackpackItem* TakeFromHands(const Item& item); // switched off; null when they hold none of it
    bool IsOnScene(const BackpackItem& object) const;
    void RemoveFromScene(const BackpackItem& object);
    void Return(BackpackItem& object);

    ViewPool& _pool;
    ItemsHolder& _itemsHolder;
    IInventoryProvider& _inventoryProvider;
    IItemFactory& _itemFactory;
    std::vector<Ref<BackpackItem>> _sceneItems;
    Ref<PlayerControllerNew> _playerController;
    PlayerInteractSystem* _playerInteractSystem = nullptr;
    bool _isDroppingItem = false;
};
