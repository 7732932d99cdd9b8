/*
 * Builds one shop tile: picks a template, pops it from the pool, lets the tile judge the config,
 * fills it and runs the handler for each of its contents. A std::exception or an outdated tile
 * ends with the view pushed back and null returned, so one bad product doesn't stop the others.
 */
#include "game/shop/tiles/ShopItemFactory.h"

#include "game/core/constants/ShopViews.h"
#include "game/shop/tiles/ShopItem.h"
#include "game/ui/framework/ViewPool.h"

static std::string TemplateOf(const ShopItemConfig& item)
{
    // An advert product gets a timer tile even if the config names a view of its own.
    if (item.ProductConcrete != nullptr && item.ProductConcrete->IsFoAds())
        return item.IsBigIcon() ? Const::TimerShopItemBigNew : Const::TimerShopItemSmallNew;
    if (!item.view.view.empty())
        return item.view.view;
    return item.IsBigIcon() ? Const::ShopItemBigNew : Const::ShopItemSmallNew;
}

ShopItemFactory::ShopItemFactory(ViewPool& viewPool, std::vector<ProductContentHandlerBase*> productContentHandlers)
    : _viewPool(viewPool)
{
    // emplace keeps the first handler of a type and ignores later ones. The pointers aren't owned
    // and must outlive the factory.
    for (ProductContentHandlerBase* each : productContentHandlers)
        _productContentHandlers.emplace(each->Type(), each);
}

Task<ShopItem*> ShopItemFactory::Create(ShopItemConfig item, Ref<Transform> parent)
{
    // Declared outside the try, so a view popped before a failure can still go back.
    Ref<View> view;
    try
    {
        view = *co_await _viewPool.Pop(TemplateOf(item), {}, {}, parent, {});
        view->GetTransform().SetLocalScale(Vector3::one);
        auto& tile = dynamic_cast<ShopItem&>(*view);
        if (tile.Validate(item) && co_await Fill(tile, item))
            co_return &tile;
    }
    catch (const std::exception&)
    {
        Log::Error("the shop goes on without the tile " + item.id);
        Log::Exception(std::current_exception());
    }
    if (view)
        view->Push.Raise();
    co_return nullptr;
}

Task<bool> ShopItemFactory::Fill(ShopItem& tile, ShopItemConfig item)
{
    co_await tile.Populate(item);
    for (const ProductContentContainer& each : item.contents)
    {
        const auto handler = _productContentHandlers.find(each.type);
        if (handler == _productContentHandlers.end())
            Log::Error("Wrong ShopItem content: " + Records::EnumToText(each.type));
        else
            co_await handler->second->Handle(item, tile);
    }
    // Populate refreshed before the handlers ran; this takes in what they changed.
    tile.Refresh();
    co_return !tile.IsOutdated();
}
