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

enum class ProductAttribute
{
    None = 0,
    BigIcon = 10, // a big tile
    Sale = 20,
    TutorialItem = 30, // the tile that beginners are shown
    NotEnoughtApples = 40, // offered to whom apples are lacking
    Offer = 50 // the main panel shows one of them
};
BOOST_DESCRIBE_ENUM(ProductAttribute, None, BigIcon, Sale, TutorialItem, NotEnoughtApples, Offer)

enum class ProductContentType
{
    Timer = 10,
    SpecialLabel = 20,
    InfoButtonSkins = 30,
    RidazizuSkin = 40,
    Text = 50,
    Discount = 60,
    Image = 70,
    RedirectButton = 80
};
BOOST_DESCRIBE_ENUM(
    ProductContentType, Timer, SpecialLabel, InfoButtonSkins, RidazizuSkin, Text, Discount, Image, RedirectButton)

// A view on a tile.
struct ProductContent
{
    std::string view; // its template; empty: the usual one
    bool setPos = false; // the place counts also where it is 0
    float offsetY = 0, offsetX = 0;
    float scale = 0; // 0: as it is
    std::string data; // what it means depends on the content
    bool operator==(const ProductContent&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductContent, (), (view, setPos, offsetY, offsetX, scale, data))

struct ProductImage
{
    std::string sprite;
    float offsetX = 0, offsetY = 0, scale = 0;
    bool operator==(const ProductImage&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductImage, (), (sprite, offsetX, offsetY, scale))

struct ProductContentContainer
{
    ProductContentType type = ProductContentType::Text;
    ProductContent data;
    bool operator==(const ProductContentContainer&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductContentContainer, (), (type, data))

// A tile of the shop.
struct ShopItemConfig
{
    std::string id; // empty: the product's
    std::string storeId; // empty: it sells nothing itself
    std::vector<ProductAttribute> attributes;
    std::string title; // a term; empty: what the product is called
    ProductContent view;
    ProductImage background;
    ProductContent button;
    std::vector<ProductContentContainer> contents;
    std::string relatedStoreItemId; // of a tile without a product: it can be used as long as this one can be bought
    std::shared_ptr<::ProductConcrete> ProductConcrete; // of the catalogue, when the tile was asked for

    bool HasAttribute(ProductAttribute attribute) const
    {
        return std::find(attributes.begin(), attributes.end(), attribute) != attributes.end();
    }
    bool IsBigIcon() const { return HasAttribute(ProductAttribute::BigIcon); }
    ProductContent GetProductContent(ProductContentType type) const // an empty one when there is none
    {
        const auto found
            = std::find_if(contents.begin(), contents.end(), [type](const auto& each) { return each.type == type; });
        return found == contents.end() ? ProductContent() : found->data;
    }
    const ProductPayout* FirstPayout() const
    {
        return ProductConcrete == nullptr || ProductConcrete->payouts.empty() ? nullptr
                                                                              : &ProductConcrete->payouts.front();
    }
    bool operator==(const ShopItemConfig& other) const
    {
        const auto fields = [](const ShopItemConfig& item)
        {
            return std::tie(item.id, item.storeId, item.attributes, item.title, item.view, item.background, item.button,
                item.contents, item.relatedStoreItemId);
        };
        return fields(*this) == fields(other);
    }
};
BOOST_DESCRIBE_STRUCT(
    ShopItemConfig, (), (id, storeId, attributes, title, view, background, button, contents, relatedStoreItemId))

struct ShopPageData
{
    int id = 0; // 1: the main panel
    int order = 0;
    std::string key; // the term of its header
    bool showBack = false; // it has a header and a tab
    std::string iconName;
    std::vector<std::string> items; // ids of its tiles
    std::string infoButtonName; // the template of a button in its header
    bool operator==(const ShopPageData&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShopPageData, (), (id, order, key, showBack, iconName, items, infoButtonName))

// How the shop shows what the game sells: remote configuration.
struct ShopItemsConfig
{
    bool correctParseMarker = false;
    std::vector<ShopPageData> pages;
    std::vector<ShopItemConfig> items;
    bool operator==(const ShopItemsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShopItemsConfig, (), (correctParseMarker, pages, items))
