/*
 * Declares the handlers that each put one ProductContentType on a shop tile. The base class holds
 * what they share: the view pool, the default view name, the default position and the choice of
 * parent. A concrete handler passes these to the base constructor and supplies only Fill, which
 * Handle calls once the view is on the tile. A new kind of content therefore needs its own type,
 * its defaults and a Fill.
 */
#pragma once

#include "game/shop/tiles/ProductContentViews.h"
#include "game/ui/framework/WindowTypeName.h"

class ShopItem;
class SkinsController;
class StoreSpriteHolder;
struct IWindowHandler;

// Puts one kind of content on a tile, to which it belongs from then on.
class ProductContentHandlerBase : public Object
{
public:
    ProductContentType Type() const { return _type; }
    // Item and tile are taken by value because this is a coroutine: the parameters have to outlive
    // the wait for the view, when the caller's own objects may be gone.
    Task<> Handle(ShopItemConfig item, Ref<ShopItem> tile);

protected:
    // The default position is used per axis where the configuration leaves an offset at 0. With
    // isInContentArea the view goes under the tile's Content(), otherwise under the tile itself.
    ProductContentHandlerBase(ViewPool& viewPool, ProductContentType type, std::string defaultViewName,
        Vector2 defaultPosition, bool isInContentArea = false)
        : _viewPool(viewPool)
        , _type(type)
        , _defaultViewName(std::move(defaultViewName))
        , _defaultPosition(defaultPosition)
        , _isInContentArea(isInContentArea)
    {
    }
    // Gets the content with the defaults already filled in, and a tile that still existed when
    // Handle checked it. The view is of the class that the view name led to, so an implementation
    // has to cast it.
    virtual Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) = 0;

private:
    // Held by reference, so the pool has to outlive the handler.
    ViewPool& _viewPool;
    ProductContentType _type;
    std::string _defaultViewName;
    Vector2 _defaultPosition;
    bool _isInContentArea;
};

// Data: when it ends. Then the tile is out of date.
class ProductContentTimer : public ProductContentHandlerBase
{
public:
    explicit ProductContentTimer(ViewPool& viewPool)
        : ProductContentHandlerBase(viewPool, ProductContentType::Timer, "LabelTimer", {-94, 332})
    {
    }

protected:
    // The content's data goes to the label as it is; the tile expires when the label reports its
    // end.
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;
};

// Data: a term.
class ProductContentSpecialLabel : public ProductContentHandlerBase
{
public:
    explicit ProductContentSpecialLabel(ViewPool& viewPool)
        : ProductContentHandlerBase(viewPool, ProductContentType::SpecialLabel, "SpecialLabelBig", {-100, -30})
    {
    }

protected:
    // Without data the term is "SpecialLabelBig", the same word as the default view name.
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;
};

// Tells what the boxes hold.
class ProductContentInfoButton : public ProductContentHandlerBase
{
public:
    ProductContentInfoButton(ViewPool& viewPool, IWindowHandler& windowHandler)
        : ProductContentHandlerBase(viewPool, ProductContentType::InfoButtonSkins, "InfoButton", {-162, 309})
        , _windowHandler(windowHandler)
    {
    }

protected:
    // Ignores the content's data: the button opens the same window on every tile.
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;

private:
    IWindowHandler& _windowHandler;
};

// Data: a skin's id; empty: the one that the product gives.
class ProductContentRidazizuSkin : public ProductContentHandlerBase
{
public:
    ProductContentRidazizuSkin(ViewPool& viewPool, SkinsController& skinsController)
        : ProductContentHandlerBase(
            viewPool, ProductContentType::RidazizuSkin, "RidazizuSkinRenderedTexture", {0, 50}, true)
        , _skinsController(skinsController)
    {
    }

protected:
    // Throws std::out_of_range if no skin has the id that was found, so a wrong id in the
    // configuration does not pass unnoticed.
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;

private:
    SkinsController& _skinsController;
};

// Data: a term.
class ProductContentText : public ProductContentHandlerBase
{
public:
    explicit ProductContentText(ViewPool& viewPool)
        : ProductContentHandlerBase(viewPool, ProductContentType::Text, "TextLocalizedView", {75, -75})
    {
    }

protected:
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;
};

// Takes what it shows from the item's product; the content's data plays no part.
class ProductContentDiscount : public ProductContentHandlerBase
{
public:
    explicit ProductContentDiscount(ViewPool& viewPool)
        : ProductContentHandlerBase(viewPool, ProductContentType::Discount, "LabelDiscountView", {77, -145})
    {
    }

protected:
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;
};

// Data: a sprite; empty: that of the product.
class ProductContentImage : public ProductContentHandlerBase
{
public:
    ProductContentImage(ViewPool& viewPool, StoreSpriteHolder& storeSpriteHolder)
        : ProductContentHandlerBase(viewPool, ProductContentType::Image, "ImageView", {0, 0}, true)
        , _storeSpriteHolder(storeSpriteHolder)
    {
    }

protected:
    // A sprite that cannot be found is logged and does not throw, unlike a missing skin.
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;

private:
    StoreSpriteHolder& _storeSpriteHolder;
};

// The data of a button that leads to another window, one that sells or informs: {"windowType": "CitySkinShopMain"}
struct RedirectButtonData
{
    // Checked against ShopWindows before the button is wired, so not every window type is
    // accepted.
    WindowType windowType{};
    // Empty means that the window opens without data.
    std::string data; // what it opens with
};
BOOST_DESCRIBE_STRUCT(RedirectButtonData, (), (windowType, data))

class ProductContentRedirectButton : public ProductContentHandlerBase
{
public:
    // Keeps the window handler because the window opens on a later click, long after Fill has
    // finished.
    ProductContentRedirectButton(ViewPool& viewPool, IWindowHandler& windowHandler)
        : ProductContentHandlerBase(viewPool, ProductContentType::RedirectButton, "BuyButtonBigGreen", {-7, -257})
        , _windowHandler(windowHandler)
    {
    }

protected:
    // Throws std::invalid_argument for data that cannot be read or a window that may not be opened
    // from here. The button also becomes the tile's buy button if there is none yet.
    Task<> Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile) override;

private:
    IWindowHandler& _windowHandler;
};
