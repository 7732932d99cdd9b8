#pragma once

#include "game/items/QuestObject.h"
#include "game/quests/engine/QuestCondition.h"

enum class ItemType;

class BackpackItem;
class Item;
class ItemsHolder;
class ItemsReferencesMediator;
class PlayerAction;
class PlayerInteractSystem;
struct IInventoryProvider;

// A thing of that kind lies in the level.
class BackpackItemInSceneCondition : public QuestCondition
{
public:
    BackpackItemInSceneCondition(ItemType itemType, ItemsReferencesMediator& itemsReferencesMediator);

protected:
    void StartTracking() override;
    void StopTracking() override;

private:
    void Evaluate();
    void OnPickUpItem(BackpackItem&) { Evaluate(); }
    ItemType _itemType;
    ItemsReferencesMediator& _itemsReferencesMediator;
};

// So many things of that kind are in the inventory, chest and pantry included, and one of them is at hand. Units that
// guns and traps use up are noticed at the next change.
class HasBackpackItemCondition : public QuestCondition
{
public:
    HasBackpackItemCondition(IInventoryProvider& inventoryProvider, PlayerAction& playerAction,
        ItemsHolder& itemsHolder, ItemsReferencesMediator& itemsReferencesMediator, ItemType itemType, int amount);

protected:
    void StartTracking() override;
    void StopTracking() override;

private:
    void Evaluate();
    void OnItem(BackpackItem&) { Evaluate(); }
    void OnPayout(Item&) { Evaluate(); }
    IInventoryProvider& _inventoryProvider;
    PlayerAction& _playerAction;
    ItemsHolder& _itemsHolder;
    ItemsReferencesMediator& _itemsReferencesMediator;
    ItemType _itemType;
    int _amount;
};

// The hands hold a quest object of that type; noticed at the next take or throw.
class HasQuestWorldItemInHandsCondition : public QuestCondition
{
public:
    HasQuestWorldItemInHandsCondition(
        PlayerAction& playerAction, PlayerInteractSystem& playerInteractSystem, QuestObjectType type);

protected:
    void StartTracking() override;
    void StopTracking() override;

private:
    void Evaluate();
    PlayerAction& _playerAction;
    PlayerInteractSystem& _playerInteractSystem;
    QuestObjectType _type;
};
