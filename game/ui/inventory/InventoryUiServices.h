#pragma once

#include "engine/base/Signal.h"

class InventoryDependencyHolder;
class Item;
class ItemsReferencesMediator;
class PlayerAction;
class PlayerControllerNew;
class PlayerStateHolder;
class SpritesHolder;
class ViewPool;
struct Coord;
struct IAudioSystem;
struct IWindowHandler;

// What belt, backpack and chest share in a level: cells, icons, and what the player does there with an item.
class InventoryUiServices : public Object
{
public:
    InventoryUiServices(::ViewPool& viewPool, ::SpritesHolder& spritesHolder, IAudioSystem& audioSystem,
        InventoryDependencyHolder& inventory, ItemsReferencesMediator& referencesMediator,
        PlayerControllerNew& playerController, PlayerStateHolder& playerStateHolder, PlayerAction& playerAction,
        IWindowHandler& windowHandler);

    void MoveItem(Item& item, const Coord& to); // never into the chest
    void DropItem(Item& item); // not while the player's hands are busy
    void ShowDescription(Item& item);

    ::ViewPool& ViewPool;
    ::SpritesHolder& SpritesHolder;
    IAudioSystem& AudioSystem;
    InventoryDependencyHolder& Inventory;

private:
    ItemsReferencesMediator& _referencesMediator;
    PlayerControllerNew& _playerController;
    PlayerStateHolder& _playerStateHolder;
    PlayerAction& _playerAction;
    IWindowHandler& _windowHandler;
};
