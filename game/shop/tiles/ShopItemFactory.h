#pragma once

#include "game/shop/tiles/ProductContentHandlers.h"

class ShopItem;

// Makes the shop's tiles, from the view pool.
class ShopItemFactory : public Object
{
public:
    ShopItemFactory(ViewPool& viewPool, std::vector<ProductContentHandlerBase*> productContentHandlers);

    // Null when the tile can't be built, which is logged, or is out of date.
    Task<ShopItem*> Create(ShopItemConfig item, Ref<Transform> parent);

private:
    Task<bool> Fill(ShopItem& tile, ShopItemConfig item);

    ViewPool& _viewPool;
    std::map<ProductContentType, ProductContentHandlerBase*> _productContentHandlers;
};
