#pragma once

#include <boost/describe/class.hpp>

// The shop's remote configuration.
struct ProductCatalogConcreteV2
{
    bool correctParseMarker = false;
    bool operator==(const ProductCatalogConcreteV2&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductCatalogConcreteV2, (), (correctParseMarker))

struct ShopItemsConfig
{
    bool correctParseMarker = false;
    bool operator==(const ShopItemsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShopItemsConfig, (), (correctParseMarker))
