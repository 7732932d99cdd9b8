/*
 * Lets a quest graph put items into the inventories, take them out, look them up and branch on
 * what is there. Action nodes work when a flow arrives; nodes with an output value compute it in a
 * lambda from their inputs. Items and counts live in services, so the nodes keep no copy of them.
 * The two stock tests ask one shared helper and therefore agree, one giving a value and the other
 * a branch.
 */
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/QuestObject.h"
#include "game/player/PlayerAction.h"
#include "game/quests/nodes/CallableFlowNodes.h"

// Nodes for what the player has. Tests count belt, backpack, chest and pantry together.
namespace
{
    // What finds no room is lost with the scene: ask HasInventorySpaceNode before.
    class AddBackpackItem
        : public CallableActionNode<InventoryType, ItemType, int, bool, std::optional<std::vector<ItemAttribute>>>
    {
    public:
        AddBackpackItem()
            : CallableActionNode("inventoryType", "itemType", "amount", "notifyUpdate", "itemAttributes")
        {
        }

    private:
        void Invoke(InventoryType inventoryType, ItemType itemType, int amount, bool notifyUpdate,
            std::optional<std::vector<ItemAttribute>> itemAttributes) override
        {
            // Each item is created and placed on its own, so a request for 3 of which the last
            // finds no room leaves the first 2 in place. An amount of 0 or less creates nothing.
            for (int i = 0; i < amount; ++i)
            {
                Item& item = _inventoryProvider->CreateItem(itemType);
                // The attributes go on before the item is placed, so it enters the inventory
                // complete.
                for (const ItemAttribute attribute : itemAttributes.value_or(std::vector<ItemAttribute>()))
                    item.AddAttribute(attribute);
                if (!_inventoryProvider->PlaceInInventory(item, inventoryType))
                    Log::Error(GetPlace() + ": no room for " + Records::EnumToText(itemType) + " in "
                        + Records::EnumToText(inventoryType));
            }
            // Raised once after the whole batch, not for each item, and also when nothing could be
            // placed.
            if (notifyUpdate)
                _playerAction->OnInventoryUpdate.Raise();
        }
        Service<IInventoryProvider> _inventoryProvider{this};
        Service<PlayerAction> _playerAction{this};
    };
    REGISTER_NODE(AddBackpackItem)

    // Takes all of them, or none when there are fewer; from all inventories.
    class RemoveBackpackItem : public CallableActionNode<InventoryType, ItemType, int>
    {
    public:
        RemoveBackpackItem()
            : CallableActionNode("inventoryType", "itemType", "amount")
        {
        }

    private:
        // The inventory type remains a port, but its value is not used. The graph is not told
        // whether the removal worked.
        void Invoke(InventoryType, ItemType itemType, int amount) override
        {
            _itemsReferencesMediator->TryRemoveItemsFromInventory(itemType, amount);
        }
        Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    };
    REGISTER_NODE(RemoveBackpackItem)

    class DestroyItem : public CallableActionFlowNode<Ref<SceneObject>>
    {
    public:
        DestroyItem()
            : CallableActionFlowNode("item")
        {
        }

    private:
        void Invoke(Ref<SceneObject> item) override
        {
            // An empty reference and an object without a BackpackItem both give null here, and
            // then nothing is destroyed.
            if (auto* object = item ? item->Find<BackpackItem>() : nullptr)
                _itemsReferencesMediator->Destroy(*object);
        }
        Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    };
    REGISTER_NODE(DestroyItem)

    struct SetAvailableToTakeNode : CallableActionFlowNode<Ref<BackpackItem>>
    {
        SetAvailableToTakeNode()
            : CallableActionFlowNode("backpackItem")
        {
        }
        void Invoke(Ref<BackpackItem> backpackItem) override
        {
            // Taking is forbidden by an attribute that is present, so it is allowed by removing
            // that attribute, not by setting one.
            if (Need(backpackItem) != nullptr)
                backpackItem->additionalData.RemoveAttribute(BackpackItemViewAttribute::UnavailableToTake);
        }
    };
    REGISTER_NODE(SetAvailableToTakeNode)

    struct GetItemByType : GraphNode // also one that lies in no inventory
    {
        RequiredIn<ItemType> Type{this, "ItemType"};
        // Inside this struct plain Item is the port, so the type needs the leading colons. The
        // lambda uses _itemsHolder, which is declared further down, and may run only once the node
        // is fully built.
        ValueOut<Ref<::Item>> Item{this, "Item", [this] { return Ref<::Item>(_itemsHolder->GetItem(Type.Get())); }};

    private:
        Service<ItemsHolder> _itemsHolder{this};
    };
    REGISTER_NODE(GetItemByType)

    struct GetItemByUidNode : GraphNode
    {
        RequiredIn<ItemType> Type{this, "ItemType"};
        RequiredIn<std::string> Uid{this, "Uid"};
        ValueOut<Ref<::Item>> Item{
            this, "Item", [this] { return Ref<::Item>(_itemsHolder->GetItemByUid(Uid.Get(), Type.Get())); }};

    private:
        Service<ItemsHolder> _itemsHolder{this};
    };
    REGISTER_NODE(GetItemByUidNode)

    class Stock
    {
    public:
        explicit Stock(GraphNode* node)
            : _itemsHolder(node)
            , _inventoryProvider(node)
        {
        }
        bool Has(ItemType type, const ValueIn<int>& amount) const
        {
            // For an amount of 0 the first test decides: a type that is in no inventory gives
            // false, although a count of 0 would satisfy >= 0. With a count of 2, an amount of 2
            // gives true and 3 gives false.
            return _itemsHolder->IsInInventory(type)
                && _inventoryProvider->GetInventoryItemsCount(type) >= amount.Get();
        }

    private:
        Service<ItemsHolder> _itemsHolder;
        Service<IInventoryProvider> _inventoryProvider;
    };

    struct HasBackpackItemNode : GraphNode
    {
        RequiredIn<::ItemType> ItemType{this, "Item Type"};
        ValueIn<int> Amount{this, "Amount"};
        ValueOut<bool> Result{this, "Result", [this] { return _stock.Has(ItemType.Get(), Amount); }};

    private:
        Stock _stock{this};
    };
    REGISTER_NODE(HasBackpackItemNode)

    struct IsItemInInventoryNode : GraphNode
    {
        FlowIn In{this, "In", &IsItemInInventoryNode::Test};
        RequiredIn<::ItemType> ItemType{this, "Item Type"};
        ValueIn<int> Amount{this, "Amount"};
        FlowOut True{this, "True"}, False{this, "False"};

        void Test(Flow flow) { (_stock.Has(ItemType.Get(), Amount) ? True : False).Call(flow); }

    private:
        Stock _stock{this};
    };
    REGISTER_NODE(IsItemInInventoryNode)

    struct HasInventorySpaceNode : GraphNode
    {
        RequiredIn<::InventoryType> InventoryType{this, "Inventory Type"};
        // Asks about an inventory, not about an item or an amount, so true does not promise room
        // for several items.
        ValueOut<bool> Result{this, "Result", [this] { return _inventoryProvider->HasSpace(InventoryType.Get()); }};

    private:
        Service<IInventoryProvider> _inventoryProvider{this};
    };
    REGISTER_NODE(HasInventorySpaceNode)

    struct IsQuestItemNode : GraphNode
    {
        ObjectWith<QuestObject> Item{this, "Item"};
        RequiredIn<QuestObjectType> Type{this, "Type"};
        FlowOut True{this, "True"}, False{this, "False"};
        FlowIn In{this, "In", &IsQuestItemNode::Test};

        void Test(Flow flow)
        {
            const SceneObject* item = Need(Item.Get());
            // An empty input and an object without a QuestObject both leave null and go out by
            // False, so False does not mean that another quest type was found.
            const auto* questObject = item == nullptr ? nullptr : item->Find<QuestObject>();
            (questObject != nullptr && questObject->QuestObjectType == Type.Get() ? True : False).Call(flow);
        }
    };
    REGISTER_NODE(IsQuestItemNode)
}
