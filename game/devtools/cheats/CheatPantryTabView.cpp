/*
 * Lists the pantry's items as pooled rows and can empty the pantry. Rows are filled across waits,
 * so ShowItems and ClearRows share a counter: each raises it, and a run that finds it changed
 * after loading a sprite ends there.
 */
#include "game/devtools/cheats/CheatPantryTabView.h"

#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemsHolder.h"
#include "game/inventory/SpritesHolder.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(CheatPantryTabView)

void CheatPantryTabView::OnWake()
{
    TabView::OnWake();
    _clearButton->clicked.Add(this, &CheatPantryTabView::ClearPantry);
}

std::vector<Ref<Item>> CheatPantryTabView::PantryItems() const
{
    std::vector<Ref<Item>> items;
    for (const auto& each : _itemsHolder->Items())
        if (_inventoryProvider->ContainsInInventory(each->Type(), InventoryType::Pantry))
            items.emplace_back(*each);
    return items;
}

Task<> CheatPantryTabView::ShowItems()
{
    const int showing = ++_showing;
    for (const Ref<Item>& item : PantryItems())
    {
        // An item may have gone while an earlier row was awaited.
        if (!item)
            continue;
        // Both values are read before this row's first wait, so the item is not touched after it.
        const int count = item->Count();
        const ItemType type = item->Type();
        const Ref<CheatItemView> row
            = co_await _viewPool->PopAsync<CheatItemView>("CheatItemView", &_containerItems->GetTransform());
        row->GetObject().SetActive(true);
        _cheatItemViews.push_back(row);
        const std::shared_ptr<Sprite> sprite = co_await _spritesHolder->GetSpriteByItemType(type);
        if (showing != _showing)
            co_return;
        row->Init(sprite, count);
    }
}

void CheatPantryTabView::ClearRows()
{
    ++_showing;
    // The list is exchanged for an empty one first, so the loop walks its own copy whatever Push
    // sets off.
    for (const Ref<CheatItemView>& each : std::exchange(_cheatItemViews, {}))
        if (each)
            each->Push.Raise();
}

void CheatPantryTabView::ClearPantry()
{
    // Removal works by type, so each type is noted once: two stacks of one type lead to one call.
    // The types are gathered first, so nothing is removed while the items are being read.
    std::vector<ItemType> types;
    for (const Ref<Item>& item : PantryItems())
        if (std::find(types.begin(), types.end(), item->Type()) == types.end())
            types.push_back(item->Type());
    for (const ItemType type : types)
        _inventoryProvider->RemoveItemsByInventoryType(type, InventoryType::Pantry);
    ClearRows();
    ShowItems();
}
