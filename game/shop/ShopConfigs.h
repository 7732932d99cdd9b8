#pragma once

#include "game/shop/ProductConcrete.h"

// What the game sells: remote configuration.
struct ProductCatalogConcreteV2
{
    bool correctParseMarker = false;
    std::vector<ProductConcrete> products;
    bool operator==(const ProductCatalogConcreteV2&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductCatalogConcreteV2, (), (correctParseMarker, products))

struct ShopItemsConfig
{
    bool correctParseMarker = false;
    bool operator==(const ShopItemsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShopItemsConfig, (), (correctParseMarker))
