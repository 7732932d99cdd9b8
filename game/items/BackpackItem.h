#pragma once

#include "engine/physics/Rigidbody.h"
#include "engine/render/Sprite.h"
#include "game/items/QuestObject.h"
#include "game/ui/framework/View.h"

enum class ItemType;

class Item;
class ItemsReferencesMediator;
class PlayerControllerNew;
class PlayerInteractSystem;
class WorldItem;
struct IInventoryProvider;

enum class BackpackItemViewAttribute
{
    None = 0,
    IsInLocker = 1,
    UnavailableToTake = 2,
    CollisionAwake = 4
};

// What an item's object brings along when it leaves the pool.
struct BackpackItemAdditionalData
{
    std::string uid;
    bool isKinematic = false;
    int attributes = 0;

    void AddAttribute(BackpackItemViewAttribute attribute) { attributes |= int(attribute); }
    void RemoveAttribute(BackpackItemViewAttribute attribute) { attributes &= ~int(attribute); }
    bool HasAttribute(BackpackItemViewAttribute mask) const { return (~attributes & int(mask)) == 0; }
};
BOOST_DESCRIBE_STRUCT(BackpackItemAdditionalData, (), (uid, isKinematic, attributes))

// The object of an inventory item in a level: lying about, held, thrown, or put into a socket. It stands for one id of
// its item. Base of traps, guns, keys and the rest; the template is named like the item's kind.
class BackpackItem : public ViewOf<BackpackItemAdditionalData>
{
public:
    ItemType GetItemType() const { return _itemType; }
    const std::shared_ptr<Sprite>& ItemSprite() const { return _itemSprite; }
    const std::string& ItemNameKey() const { return _itemNameKey; }
    virtual const std::string& ItemId() const { return _itemID; }
    void SetItemUId(std::string uid);
    void RandomUid();

    WorldItem* GetWorldItem() const; // what lets the player take it
    ::Rigidbody* Rigidbody() const;
    void SetKinematic(bool isKinematic);
    void EnableColliders();

    virtual void OnTookInHands() { ReadItem(); }
    virtual void OnRemoveFromHands() {}

    void OnWake() override;
    void OnStart() override { ReadItem(); }
    void OnPop() override;
    void OnPush() override;
    void Clear() override;

    std::string Uid; // written by SetItemUId only

protected:
    // A kind whose item remembers something says so. It is then given that item whenever it may be another one, as the
    // pool lends one object to many items, and writes each change into it at once.
    virtual bool IsRemembered() const { return false; }
    virtual void OnItemRead(Item&) {}
    Item* GetItem() const; // null: it stands for none

    OptionalService<PlayerControllerNew> PlayerController{this};
    OptionalService<PlayerInteractSystem> PlayerInteract{this};
    OptionalService<ItemsReferencesMediator> ReferencesMediator{this};
    OptionalService<IInventoryProvider> _inventoryProvider{this};

private:
    Task<> ReadItem();

    ItemType _itemType{};
    std::string _itemID, _itemNameKey;
    std::shared_ptr<Sprite> _itemSprite;
    Ref<QuestObject> _questObject;
    bool _isContinuous = false; // how its body was authored
    BOOST_DESCRIBE_CLASS(BackpackItem, (View), (Uid), (), (_itemType, _itemID, _itemNameKey, _itemSprite, _questObject))
};

namespace BackpackItemExtentions
{
    // Into a socket, where it stays.
    void InsertIntoParent(BackpackItem& item, Transform& parent, bool makeColliderTrigger);
}
