#pragma once

#include "game/level/spawning/SpawnProvider.h"

class BackpackItem;
class ItemsReferencesMediator;

// Makes items of the game out of objects that were brought into a level. What the player carries already isn't wanted
// there, and goes back to its pool.
class BackpackItemUtils : public Implements<IViewInit>
{
public:
    BackpackItemUtils(ItemsReferencesMediator& itemsReferencesMediator, ViewPool& viewPool);
    Task<> InitializeView(std::vector<Ref<View>> views) override;
    Task<> InitializeBackpackItem(Ref<BackpackItem> object);

private:
    ItemsReferencesMediator& _itemsReferencesMediator;
    ViewPool& _viewPool;
};
