/*
 * Fills shop tiles with content such as timers, labels, skins, pictures and buttons. The shared
 * Handle completes the configured content with the handler's defaults, creates the view, gives it
 * to the tile and then calls the Fill of the concrete handler. Each Fill casts the view to the
 * class it expects; as these are reference casts, a view name that leads to another class ends in
 * std::bad_cast.
 */
#include "game/shop/tiles/ProductContentHandlers.h"

#include "game/shop/ShopWindows.h"
#include "game/shop/StoreSpriteHolder.h"
#include "game/shop/tiles/ShopItem.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

Task<> ProductContentHandlerBase::Handle(ShopItemConfig item, Ref<ShopItem> tile)
{
    ProductContent content = item.GetProductContent(_type);
    if (content.view.empty())
        content.view = _defaultViewName;
    // An offset of 0 means "not set" unless setPos is given, and each axis is judged alone. With
    // the default {-94, 332}, offsets 10 and 0 give 10 and 332; with setPos they stay 10 and 0.
    if (!content.setPos && content.offsetX == 0)
        content.offsetX = _defaultPosition.x;
    if (!content.setPos && content.offsetY == 0)
        content.offsetY = _defaultPosition.y;
    Transform& parent = _isInContentArea ? tile->Content() : tile->GetTransform();
    View* view = co_await ProductContentExtention::CreateView(_viewPool, content, parent);
    // The tile may have gone while the view was being created.
    if (!tile)
        co_return;
    // Comes before Fill, so the view already belongs to the tile if Fill waits or throws.
    tile->AddContent(*view);
    co_await Fill(*view, std::move(item), std::move(content), *tile);
}

Task<> ProductContentTimer::Fill(View& view, ShopItemConfig, ProductContent content, ShopItem& tile)
{
    auto& label = dynamic_cast<LabelTimer&>(view);
    // Subscribed before the timer starts, so that an end reported right away is not missed.
    label.TimeOut.Add(&tile, [&tile] { tile.Expire(); });
    label.StartTimer(content.data);
    co_return;
}

Task<> ProductContentSpecialLabel::Fill(View& view, ShopItemConfig, ProductContent content, ShopItem&)
{
    dynamic_cast<TextLocalizedView&>(view).SetTranslationKey(content.data.empty() ? "SpecialLabelBig" : content.data);
    co_return;
}

Task<> ProductContentInfoButton::Fill(View& view, ShopItemConfig, ProductContent, ShopItem&)
{
    dynamic_cast<ButtonView&>(view).Clicked.Add(this, [this] { _windowHandler.OpenWindow(WindowType::SkinBoxesInfo); });
    co_return;
}

Task<> ProductContentRidazizuSkin::Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem&)
{
    // The id is sought in three steps: the content's data, then the name of the product's first
    // skin payout, then the item's store id.
    std::string id = content.data;
    if (id.empty() && item.ProductConcrete != nullptr)
        if (const ProductPayout* skin = item.ProductConcrete->TryGetFirstPayout(PayoutId::Skin))
            id = skin->name;
    if (id.empty())
        id = item.storeId;
    std::shared_ptr<Skin> skin = _skinsController.GetSkin(id);
    if (skin == nullptr)
        throw std::out_of_range("Cannot build shopItem " + item.id + ", no such skinID " + id + " ");
    co_await dynamic_cast<RidazizuSkinRenderedTexture&>(view).Show(std::move(skin));
}

Task<> ProductContentText::Fill(View& view, ShopItemConfig, ProductContent content, ShopItem&)
{
    dynamic_cast<TextLocalizedView&>(view).SetTranslationKey(content.data);
    co_return;
}

Task<> ProductContentDiscount::Fill(View& view, ShopItemConfig item, ProductContent, ShopItem&)
{
    // Only a warning: the label is still filled.
    if (item.ProductConcrete == nullptr || item.ProductConcrete->discount <= 0)
        Log::Warning("Product " + item.storeId + " haven`t discount but try to show it");
    dynamic_cast<LabelDiscountView&>(view).SetDiscountPrice(item.ProductConcrete);
    co_return;
}

Task<> ProductContentImage::Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem&)
{
    const ProductPayout* payout = item.FirstPayout();
    const bool isNamed = payout != nullptr && (payout->id == PayoutId::Skin || payout->id == PayoutId::BackPackItem);
    // The content's data wins, then the name of a first payout that is a skin or a backpack item.
    // Otherwise it is the item's own id if it has no product, or its store id if it has one.
    const std::string name = !content.data.empty() ? content.data
        : isNamed                                  ? payout->name
        : item.ProductConcrete == nullptr          ? item.id
                                                   : item.storeId;
    std::shared_ptr<Sprite> sprite = co_await _storeSpriteHolder.Find(name);
    if (sprite == nullptr)
        Log::Warning("Cannot find sprite: " + name);
    dynamic_cast<ImageView&>(view).SetImage(content, std::move(sprite));
}

Task<> ProductContentRedirectButton::Fill(View& view, ShopItemConfig item, ProductContent content, ShopItem& tile)
{
    RedirectButtonData target;
    // Faulty data stops the button here, when the tile is built, rather than at the click. Only
    // the first problem is reported.
    if (const auto problems = Records::FromText(content.data, target); !problems.empty())
        throw std::invalid_argument("the redirect button of " + item.id + ": " + problems.front());
    // Limits the configuration to windows that ShopWindows lets a button lead to.
    if (!ShopWindows::CanLeadTo(target.windowType))
        throw std::invalid_argument("no redirect button opens " + ToString(target.windowType));
    auto& button = dynamic_cast<BuyButton&>(view);
    button.SetTerm("BUTTON_BUY");
    // The target is captured by value, since the local one is gone by the time of a click. Empty
    // data opens the window with an empty std::any, not with an empty string.
    button.Clicked.Add(this,
        [this, target]
        { _windowHandler.OpenWindow(target.windowType, target.data.empty() ? std::any() : std::any(target.data)); });
    // A buy button that the tile already has keeps its role.
    if (!tile.HasBuyButton())
        tile.SetBuyButton(button);
    co_return;
}
