/*
 * Fills a popup with the shop tiles meant for a lack of apples, and closes it when one is bought
 * or none can be made. Tiles are made one after another with a wait for each, so a counter tells a
 * running build that it has been replaced. Each opening pauses the time and clears the tiles when
 * it ends.
 */
#include "game/shop/PopupNotEnoughApples.h"

#include "game/core/constants/Const.h"
#include "game/shop/ShopItemsConfigHolder.h"
#include "game/shop/tiles/ShopItem.h"
#include "game/shop/tiles/ShopItemFactory.h"
#include "game/ui/framework/UiScenarioHelper.h"

REGISTER_COMPONENT(PopupNotEnoughApplesView)

Task<> PopupNotEnoughApplesView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_closeButton, [this] { Event1(); });
}

Task<> PopupNotEnoughApplesView::OnPop()
{
    co_await ScenarioView::OnPop();
    UiScenarioHelper::ScaleFadeIn(*_tint, _windowRoot->GetTransform(), Const::PopupFadeInOutTime);
}

PopupNotEnoughApples::PopupNotEnoughApples(PopupNotEnoughApplesView& view, ::IWindowHandler& windowHandler,
    ShopItemFactory& shopItemFactory, ShopItemsConfigHolder& shopItemsConfigHolder, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _shopItemFactory(shopItemFactory)
    , _shopItemsConfigHolder(shopItemsConfigHolder)
    , _timeManager(timeManager)
{
}

void PopupNotEnoughApples::Open(const std::any&)
{
    Opening.Pause(_timeManager);
    Opening.AtEnd([this] { ClearProducts(); });
    BuildProducts();
}

Task<> PopupNotEnoughApples::BuildProducts()
{
    ClearProducts();
    const unsigned build = _build;
    const std::vector<ShopItemConfig> items = _shopItemsConfigHolder.GetShopItems(ProductAttribute::NotEnoughtApples);
    for (const ShopItemConfig& item : items)
    {
        ShopItem* tile = co_await _shopItemFactory.Create(item, ConcreteView.ProductsRoot());
        // The list may be cleared or built anew during the wait: if this build is 1 and _build is
        // now 2, the late tile belongs to no list and is pushed back here.
        if (build != _build)
        {
            if (tile != nullptr)
                tile->Push.Raise();
            co_return;
        }
        if (tile == nullptr)
            continue;
        _shopItems.emplace_back(tile);
        tile->ItemPurchased.Add(this, [this](ShopItem&, bool) { Close(); });
        tile->Outdated.Add(this, [this] { BuildProducts(); });
    }
    if (_shopItems.empty())
        Close();
}

void PopupNotEnoughApples::ClearProducts()
{
    ++_build;
    // The list is emptied before the tiles hear of it, so a handler that comes back here finds
    // nothing to push twice.
    for (const Ref<ShopItem>& tile : std::exchange(_shopItems, {}))
        if (tile)
            tile->Push.Raise();
}
