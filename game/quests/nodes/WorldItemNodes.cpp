/*
 * Each node here starts at its In port, reads its inputs, does its work through the item services
 * and passes the flow on through Out. An item's object in the scene comes from
 * ItemsReferencesMediator and is awaited, so the level can change between the first check and the
 * use of the object. That is why the two placing nodes test their root both before and after the
 * wait. The nodes that take from the player also release an object that they fetched but couldn't
 * use.
 */
#include "engine/graph/GraphNode.h"
#include "game/core/constants/Layers.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerControllerNew.h"

// Nodes that move items between inventory, hands and level.
namespace
{
    // The item is made on the spot, so the player needn't own one. Without a root nothing is
    // created, yet the flow goes on.
    class CreateBackpackItemInWorldNode : public GraphNode
    {
        RequiredIn<ItemType> _itemType{this, "Item Type"};
        RequiredIn<Ref<SceneObject>> _root{this, "Root"};
        ValueIn<ItemAttribute> _attributes{this, "Attributes"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &CreateBackpackItemInWorldNode::Create};
        ValueOut<Ref<SceneObject>> _resultObject{this, "Result Object"};
        Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
        Service<IInventoryProvider> _inventoryProvider{this};

        Task<> Create(Flow flow)
        {
            const ItemType type = _itemType.Get();
            if (Need(_root.Get()) != nullptr)
            {
                Item& item = _inventoryProvider->CreateItem(type);
                item.AddAttribute(_attributes.Get());
                if (const Ref<BackpackItem> object = co_await _itemsReferencesMediator->FindReferenceAsync(item))
                    Place(*object);
            }
            _out.Call(flow);
        }
        void Place(BackpackItem& object)
        {
            _itemsReferencesMediator->AddToScene(object);
            _resultObject.value = object.GetObject();
            // The root is read again because it may have gone during the wait. The result is set
            // before that, so it names the new object even if there is no parent left for it.
            if (SceneObject* root = Need(_root.Get()))
                BackpackItemExtentions::InsertIntoParent(object, *root, false);
        }
    };
    REGISTER_NODE(CreateBackpackItemInWorldNode)

    // Out of any inventory into a socket of the level. Without such an item nothing is placed.
    class PlaceBackpackItemNode : public GraphNode
    {
        RequiredIn<ItemType> _itemType{this, "Item Type"};
        RequiredIn<Ref<SceneObject>> _root{this, "Root"};
        ValueIn<bool> _makeColliderTrigger{this, "Make Collider Trigger"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &PlaceBackpackItemNode::Place};
        ValueOut<Ref<SceneObject>> _resultObject{this, "Result Object"};
        Service<ItemsHolder> _itemsHolder{this};
        Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
        Service<PlayerInteractSystem> _playerInteractSystem{this};

        Task<> Place(Flow flow)
        {
            // Cleared first, so that a run that places nothing doesn't hand on the object of the
            // run before.
            _resultObject.value = {};
            Item* item = _itemsHolder->FindInInventory(_itemType.Get());
            if (item != nullptr && Need(_root.Get()) != nullptr)
                if (const Ref<BackpackItem> object = co_await _itemsReferencesMediator->FindReferenceAsync(*item))
                    Insert(*object);
            _out.Call(flow);
        }
        void Insert(BackpackItem& object)
        {
            SceneObject* root = Need(_root.Get());
            // The root went away during the wait. The object is released and the item stays where
            // it was, as the removal comes only further down.
            if (root == nullptr)
                return _itemsReferencesMediator->ReleaseReference(&object);
            _playerInteractSystem->InsertItem(object, *root, _makeColliderTrigger.Get());
            _playerInteractSystem->HideItemInHands();
            if (_itemsReferencesMediator->IsConcreteItemInInventory(object))
                _itemsReferencesMediator->RemoveFromInventory(object, true);
            SceneObject& placed = object.GetObject();
            // Only the object and its direct children change layer, deeper descendants keep
            // theirs.
            placed.SetLayer(Layers::Default());
            for (std::size_t i = 0; i < placed.GetChildCount(); ++i)
                placed.GetChild(i).SetLayer(Layers::Default());
            _resultObject.value = placed;
        }
    };
    REGISTER_NODE(PlaceBackpackItemNode)

    // From belt or backpack, as soon as the hands are free. Without such an item the flow ends here.
    class PlaceItemInHandsNode : public GraphNode
    {
        RequiredIn<ItemType> _itemType{this, "Item Type"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &PlaceItemInHandsNode::Take};
        Service<ItemsHolder> _itemsHolder{this};
        Service<PlayerInteractSystem> _playerInteractSystem{this};
        Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
        Service<PlayerControllerNew> _playerController{this};

        // Compares types, not single items: another item of the same type will do. Empty hands, or
        // a held object without a BackpackItem, count as no.
        bool HoldsOne(ItemType type) const
        {
            const SceneObject* held = _playerInteractSystem->ItemInHands();
            const auto* item = held == nullptr ? nullptr : held->Find<BackpackItem>();
            return item != nullptr && item->GetItemType() == type;
        }
        // Tries once a frame until the hands hold the type. If they do at the start, the loop is
        // skipped and Out follows at once.
        Task<> Take(Flow flow)
        {
            const ItemType type = _itemType.Get();
            while (!HoldsOne(type))
            {
                // Looked up anew in each round, since the item can leave the inventory while the
                // hands are busy.
                Item* item = _itemsHolder->FindToTake(type);
                if (item == nullptr)
                {
                    Log::Error("You havnt item: " + Records::EnumToText(type));
                    co_return;
                }
                if (!_playerController->IsInteractionBusy())
                    TakeObject(co_await _itemsReferencesMediator->FindReferenceAsync(*item));
                // Without this wait a postponed try would repeat within the same frame, and the
                // interaction could never end. After a success it is skipped, so Out comes without
                // a lost frame.
                if (!HoldsOne(type))
                    co_await NextFrame();
            }
            _out.Call(flow);
        }
        void TakeObject(Ref<BackpackItem> object)
        {
            // No object came, so Take tries again in the next frame.
            if (!object)
                return;
            _playerInteractSystem->TakeOtherItemFromInventoryWithoutAnim(*object);
            // Taking may destroy the object, hence the second test of the reference. One that
            // didn't reach the hands is released, as the next round fetches it again.
            if (object && _playerInteractSystem->ItemInHands() != &object->GetObject())
                _itemsReferencesMediator->ReleaseReference(object.Get());
        }
    };
    REGISTER_NODE(PlaceItemInHandsNode)

    struct HideItemInHandsNode : GraphNode
    {
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &HideItemInHandsNode::Hide};

        void Hide(Flow flow)
        {
            _playerInteractSystem->HideItemInHands();
            Out.Call(flow);
        }

    private:
        Service<PlayerInteractSystem> _playerInteractSystem{this};
    };
    REGISTER_NODE(HideItemInHandsNode)

    class FindBackpackItemNode : public GraphNode
    {
        RequiredIn<Ref<Item>> _item{this, "Item"};
        ValueOut<Ref<BackpackItem>> _found{this, "BackpackItem"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &FindBackpackItemNode::Find};
        Service<ItemsReferencesMediator> _itemsReferencesMediator{this};

        // Out is called with or without an item. Without one, _found isn't written and keeps its
        // earlier value.
        Task<> Find(Flow flow)
        {
            if (Item* item = Need(_item.Get()))
                _found.value = co_await _itemsReferencesMediator->FindReferenceAsync(*item);
            _out.Call(flow);
        }
    };
    REGISTER_NODE(FindBackpackItemNode)
}
