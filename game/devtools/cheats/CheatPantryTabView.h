#pragma once

#include "game/devtools/cheats/TabView.h"

class Item;
class ItemsHolder;
class SpritesHolder;
class ViewPool;
struct IInventoryProvider;

// What lies in the pantry, and a way to empty it.
class CheatPantryTabView : public TabView
{
public:
    void OnWake() override;
    void OnEnable() override { ShowItems(); }
    void OnDisable() override { ClearRows(); }

private:
    std::vector<Ref<Item>> PantryItems() const;
    Task<> ShowItems();
    void ClearRows();
    void ClearPantry();

    Ref<RectTransform> _containerItems;
    Ref<Button> _clearButton;
    Service<SpritesHolder> _spritesHolder{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<ViewPool> _viewPool{this};
    Service<IInventoryProvider> _inventoryProvider{this};
    std::vector<Ref<CheatItemView>> _cheatItemViews;
    int _showing = 0; // counts: rows of an earlier time come too late
    BOOST_DESCRIBE_CLASS(CheatPantryTabView, (TabView), (), (), (_containerItems, _clearButton))
};
