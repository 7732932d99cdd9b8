/*
 * Turns three facts about items into quest conditions: one lies in the level, enough are in the
 * inventory, or a quest object is in the hands. While tracked, the conditions listen to game
 * events and ask the game again through their Evaluate, instead of counting along with the events.
 * StartTracking and StopTracking must name the same pairs of event and handler, or a handler stays
 * subscribed. The registrations at the end make the conditions available as nodes of a quest
 * graph.
 */
#include "game/quests/conditions/InventoryConditions.h"

#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerAction.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/quests/engine/ConditionNode.h"

BackpackItemInSceneCondition::BackpackItemInSceneCondition(
    ItemType itemType, ItemsReferencesMediator& itemsReferencesMediator)
    : _itemType(itemType)
    , _itemsReferencesMediator(itemsReferencesMediator)
{
}

void BackpackItemInSceneCondition::Evaluate()
{
    // One reference is enough: with two in the level, the state stays true after a pickup as long
    // as the search still finds the other.
    SetState(_itemsReferencesMediator.FindReferenceInScene(_itemType) != nullptr);
}

void BackpackItemInSceneCondition::StartTracking()
{
    // Pickups aren't filtered by type; whatever was taken, the handler just searches again.
    _itemsReferencesMediator.OnPickUpItem.Add(this, &BackpackItemInSceneCondition::OnPickUpItem);
    Evaluate();
}

void BackpackItemInSceneCondition::StopTracking()
{
    _itemsReferencesMediator.OnPickUpItem.Remove(this, &BackpackItemInSceneCondition::OnPickUpItem);
    // One more look after unsubscribing, so the state left behind is that of the moment tracking
    // ends.
    Evaluate();
}

HasBackpackItemCondition::HasBackpackItemCondition(IInventoryProvider& inventoryProvider, PlayerAction& playerAction,
    ItemsHolder& itemsHolder, ItemsReferencesMediator& itemsReferencesMediator, ItemType itemType, int amount)
    : _inventoryProvider(inventoryProvider)
    , _playerAction(playerAction)
    , _itemsHolder(itemsHolder)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _itemType(itemType)
    , _amount(amount)
{
}

void HasBackpackItemCondition::Evaluate()
{
    // With an amount of 3, a count of 2 gives false and 3 gives true, and that only while the
    // holder lets the type be taken.
    SetStateWhenChanged(_itemsHolder.CanTakeFromInventory(_itemType)
        && _inventoryProvider.GetInventoryItemsCount(_itemType) >= _amount);
}

void HasBackpackItemCondition::StartTracking()
{
    // What the player already owns raises no event now, so the first look has to be made here.
    Evaluate();
    _playerAction.TakeBackpackItem.Add(this, &HasBackpackItemCondition::OnItem);
    _playerAction.OnInventoryUpdate.Add(this, &HasBackpackItemCondition::Evaluate);
    _itemsReferencesMediator.OnDropItem.Add(this, &HasBackpackItemCondition::OnItem);
    _inventoryProvider.PayoutItemEvent.Add(this, &HasBackpackItemCondition::OnPayout);
}

void HasBackpackItemCondition::StopTracking()
{
    _playerAction.TakeBackpackItem.Remove(this, &HasBackpackItemCondition::OnItem);
    _playerAction.OnInventoryUpdate.Remove(this, &HasBackpackItemCondition::Evaluate);
    _itemsReferencesMediator.OnDropItem.Remove(this, &HasBackpackItemCondition::OnItem);
    _inventoryProvider.PayoutItemEvent.Remove(this, &HasBackpackItemCondition::OnPayout);
}

HasQuestWorldItemInHandsCondition::HasQuestWorldItemInHandsCondition(
    PlayerAction& playerAction, PlayerInteractSystem& playerInteractSystem, QuestObjectType type)
    : _playerAction(playerAction)
    , _playerInteractSystem(playerInteractSystem)
    , _type(type)
{
}

void HasQuestWorldItemInHandsCondition::Evaluate()
{
    const SceneObject* held = _playerInteractSystem.ItemInHands();
    // Empty hands and a held object without a QuestObject both end as null here, and so as false.
    const auto* questObject = held == nullptr ? nullptr : held->Find<QuestObject>();
    SetState(questObject != nullptr && questObject->QuestObjectType == _type);
}

void HasQuestWorldItemInHandsCondition::StartTracking()
{
    // Nothing is evaluated at the start: an object already in the hands counts only from the next
    // of these events.
    _playerAction.TakeRegularItem.Add(this, &HasQuestWorldItemInHandsCondition::Evaluate);
    _playerInteractSystem.OnThrowItem.Add(this, &HasQuestWorldItemInHandsCondition::Evaluate);
}

void HasQuestWorldItemInHandsCondition::StopTracking()
{
    _playerAction.TakeRegularItem.Remove(this, &HasQuestWorldItemInHandsCondition::Evaluate);
    _playerInteractSystem.OnThrowItem.Remove(this, &HasQuestWorldItemInHandsCondition::Evaluate);
}

namespace
{
    // The parameter types say which constructor arguments come from the node's inputs; the others
    // are services from the container. The quoted names are those of the inputs, so quest data
    // depends on them.
    REGISTER_NODE_AS(
        BackpackItemInSceneConditionNode, ConditionNode<BackpackItemInSceneCondition, Parameter<ItemType, "itemType">>)
    REGISTER_NODE_AS(HasBackpackItemConditionNode,
        ConditionNode<HasBackpackItemCondition, Parameter<ItemType, "itemType">, Parameter<int, "amount">>)
    REGISTER_NODE_AS(HasQuestWorldItemInHandsConditionNode,
        ConditionNode<HasQuestWorldItemInHandsCondition, Parameter<QuestObjectType, "type">>)
}
