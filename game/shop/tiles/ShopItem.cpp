/*
 * Runs a shop tile from filling to purchase. Populate stores the config, awaits background, title
 * and button, and ends in Refresh, which decides whether button and tile can be pressed. A press
 * on the tile is passed to the button, whose Clicked starts Buy. Only Clear changes _use; the
 * coroutines compare it with the number they began with and stop when it differs, so Clear has to
 * run before a tile is filled anew. Subclasses choose the default button, its text, the pictures
 * that rise and whether anything is left to sell.
 */
#include "game/shop/tiles/ShopItem.h"

#include "engine/ui/Text.h"
#include "game/core/constants/ShopViews.h"
#include "game/items/BackpackItem.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/ShopItemsConfigHolder.h"
#include "game/shop/StoreSpriteHolder.h"
#include "game/shop/tiles/ProductContentViews.h"
#include "game/shop/tiles/RewardLines.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"
#include "game/ui/shell/feedback/AddedEffect.h"

REGISTER_COMPONENT(ShopItem)
REGISTER_COMPONENT(TimerShopItem)
REGISTER_COMPONENT(SkinsShopItem)
REGISTER_COMPONENT(HouseSkinsShopItem)
REGISTER_COMPONENT(SpecialToolShopItem)

namespace
{
    constexpr float notifierScale = 2.5f;
    constexpr double betweenPictures = 0.7; // seconds

    // A config without a product gives an empty list, which makes LooksShopItem::Validate turn it
    // down.
    std::vector<ProductPayout> Payouts(const ShopItemConfig& item, PayoutId kind)
    {
        std::vector<ProductPayout> payouts;
        if (item.ProductConcrete != nullptr)
            for (const ProductPayout& each : item.ProductConcrete->payouts)
                if (each.id == kind)
                    payouts.push_back(each);
        return payouts;
    }

    std::string PictureOf(const ShopItemConfig& item) // on its tile
    {
        for (const ProductContentContainer& each : item.contents)
            if (each.type == ProductContentType::Image)
                return each.data.data;
        return {};
    }
}

void ShopItem::OnWake()
{
    View::OnWake();
    buyButtonPanel->clicked.Add(this,
        [this]
        {
            // The panel may stay pressable while the button isn't, so the button is asked before
            // the press is passed on.
            if (_buyButton && _buyButton->Button().IsInteractable())
                _buyButton->Button().clicked.Raise();
        });
}

Transform& ShopItem::Content() const { return _content->GetTransform(); }

void ShopItem::Clear()
{
    // Raised first, so that work still waiting is stale before the views go back.
    ++_use;
    _noInternetDisabler.reset();
    _buyButton = nullptr;
    for (const Ref<View>& view : std::exchange(_views, {}))
        if (view)
            view->Push.Raise();
    View::Clear();
}

Task<> ShopItem::Populate(ShopItemConfig config)
{
    _config = std::move(config);
    _isBuying = _isShowing = _isOutdated = false;
    _restEnd = 0;
    const unsigned use = _use;
    const std::shared_ptr<Sprite> picture = co_await _storeSpriteHolder->Find(_config.background.sprite);
    if (use != _use)
        co_return;
    // Without a picture the background keeps the sprite it had.
    if (picture != nullptr)
        background->SetSprite(picture);
    const ProductImage& place = _config.background;
    const float scale = place.scale > 0 ? place.scale : 1;
    background->GetRectTransform().SetAnchoredPosition({place.offsetX, place.offsetY});
    background->GetTransform().SetLocalScale({scale, scale, 1});
    const std::string title = co_await ResolveTitle();
    if (use != _use)
        co_return;
    _titleText->SetTerm(title);
    co_await PopulateButtons();
    if (use == _use)
        Refresh();
}

// The title falls back in this order: the config's own, that of a first payout which is a skin or
// a backpack item, the store id, the id.
Task<std::string> ShopItem::ResolveTitle()
{
    const ProductPayout* payout = _config.FirstPayout();
    if (!_config.title.empty())
        co_return _config.title;
    if (payout != nullptr && payout->id == PayoutId::Skin)
        co_return payout->name;
    if (payout != nullptr && payout->id == PayoutId::BackPackItem)
        co_return (co_await _viewPool->GetFromTemplate<BackpackItem>(payout->name))->ItemNameKey();
    co_return _config.storeId.empty() ? _config.id : _config.storeId;
}

// Without a product, or at a price of 0, there is no default, and PopulateButtons adds a button
// only if the config names one.
std::string ShopItem::DefaultButton() const
{
    if (_config.ProductConcrete == nullptr || _config.ProductConcrete->price <= 0)
        return {};
    return _config.IsBigIcon() ? Const::BUY_BUTTON_APPLES_BIG : Const::BuyButtonSmallGreenApples;
}

void ShopItem::FillButton(BuyButton& button)
{
    if (_config.ProductConcrete != nullptr)
        button.SetText(ProductCocreteUtils::GetPriceText(*_config.ProductConcrete));
}

Task<> ShopItem::PopulateButtons()
{
    const unsigned use = _use;
    ProductContent content = _config.button;
    if (content.view.empty())
        content.view = DefaultButton();
    if (content.view.empty())
        co_return;
    View* view = co_await ProductContentExtention::CreateView(*_viewPool, content, _buyButtonParent->GetTransform());
    if (use != _use)
    {
        // Not yet in _views, so Clear couldn't return it and it has to go back here.
        view->Push.Raise();
        co_return;
    }
    // Recorded before the cast: dynamic_cast throws if the configured view is no BuyButton, and
    // Clear can then still return the view.
    AddContent(*view);
    auto& button = dynamic_cast<BuyButton&>(*view);
    button.Clicked.Add(this, [this] { Buy(); });
    SetBuyButton(button);
    // Filled last, because a timer's Follow may raise CountingChanged, and the Refresh it sets off
    // needs _buyButton.
    FillButton(button);
}

void ShopItem::SetBuyButton(BuyButton& button)
{
    _buyButton = button;
    _noInternetDisabler = _noInternetDisablerFactory->Create(button.GetObject(), button.Button(), notifierScale, false);
}

void ShopItem::Refresh()
{
    if (!_buyButton)
        return buyButtonPanel->SetInteractable(false);
    const bool isAllowed = ShopItemConfigExtension::IsBuyAllowed(_config, *_storeProvider);
    const auto* timer = dynamic_cast<TimerBuyButton*>(_buyButton.Get());
    const bool canBuy = isAllowed && !_isBuying && (timer == nullptr || !timer->IsCounting());
    _buyButton->Button().SetInteractable(canBuy);
    buyButtonPanel->SetInteractable(canBuy || _isShowing); // it doesn't pale while pictures rise from it
    if (!isAllowed)
        _buyButton->SetTerm("BUTTON_ACQUIRED");
}

Task<> ShopItem::Buy()
{
    constexpr double rest = 1; // seconds: the second press of a slow double click is for the same purchase
    const Clock& clock = FrameLoop::Current().GetClock();
    if (_config.ProductConcrete == nullptr || _isBuying || clock.realTime < _restEnd)
        co_return;
    const unsigned use = _use;
    // Taken before the purchase: afterwards GetMissing would no longer list the looks just bought.
    const std::vector<ProductPayout> added = GetAdded();
    _isBuying = true;
    Refresh();
    const bool isBought = co_await _storeProvider->BuyProduct(_config.ProductConcrete->id);
    if (use != _use)
        co_return;
    _isBuying = false;
    _isShowing = isBought;
    // A failed purchase sets no rest, so he can try again at once.
    _restEnd = isBought ? clock.realTime + rest : 0;
    Refresh();
    ItemPurchased.Raise(*this, isBought);
    // A handler of ItemPurchased may have cleared the tile, so _use is compared again.
    if (!isBought || use != _use)
        co_return;
    // What he had of a set was sold back, and he reads about that first.
    co_await Until([this] { return !_windowHandler->IsOpenOrOpening(WindowType::SellSimilarSkins); });
    if (use != _use)
        co_return;
    co_await ShowAddedEffect(added);
    if (use != _use)
        co_return;
    // A looks tile with nothing missing any more expires here, without waiting for the last
    // picture to finish its move.
    if (!Validate(_config))
        co_return Expire();
    // ShowAddedEffect has already waited 0.7 seconds after the last picture, so that much is taken
    // off its delay and move.
    co_await RealSeconds(AddedEffectView::Delay + AddedEffectView::DurationMove - betweenPictures);
    if (use != _use)
        co_return;
    _isShowing = false;
    Refresh();
}

// Needs a product, which Buy checks first. Only the first payout that isn't golden apples counts:
// apples, a skin and a tool give the skin alone.
std::vector<ProductPayout> ShopItem::GetAdded() const
{
    for (const ProductPayout& each : _config.ProductConcrete->payouts)
        if (each.id != PayoutId::GoldenApple)
            return {each};
    return {}; // the apples fly by themselves
}

Task<> ShopItem::ShowAddedEffect(std::vector<ProductPayout> added)
{
    const unsigned use = _use;
    const Ref<RectTransform> place = *RectTransform::Of(GetObject());
    for (const ProductPayout& each : added)
    {
        std::shared_ptr<Sprite> picture = co_await _storeSpriteHolder->Find(each.name);
        // Falls back to the first Image content of the tile; if that has no sprite either, the
        // payout is skipped without a pause.
        if (picture == nullptr)
            picture = co_await _storeSpriteHolder->Find(PictureOf(_config));
        if (use != _use)
            co_return;
        if (picture == nullptr)
            continue;
        _addedEffectManager->ShowEffect(std::max(1, each.count), std::move(picture), place);
        co_await RealSeconds(betweenPictures);
        if (use != _use)
            co_return;
    }
}

std::string TimerShopItem::DefaultButton() const
{
    return Config().IsBigIcon() ? Const::TimerButtonBigGreen : Const::TimerButtonSmallRed;
}

void TimerShopItem::FillButton(BuyButton& button)
{
    auto& timer = dynamic_cast<TimerBuyButton&>(button);
    // Added before Follow, whose first look may already raise it.
    timer.CountingChanged.Add(this, [this] { Refresh(); });
    timer.SetTerm("FREE");
    timer.Follow(Config().ProductConcrete->id);
}

void SkinsShopItem::FillButton(BuyButton& button)
{
    // The product is there: without one Validate fails, and ShopItemFactory doesn't fill the tile.
    customPrice->SetText(ProductCocreteUtils::GetPriceText(*Config().ProductConcrete));
    button.SetTerm("BUTTON_BUY");
}

std::vector<ProductPayout> SkinsShopItem::GetMissing(const ShopItemConfig& item) const
{
    std::vector<ProductPayout> skins = Payouts(item, PayoutId::Skin);
    // Of a set of three with one unlocked, two remain and the tile stays; with all three unlocked
    // the list is empty and Validate fails.
    std::erase_if(skins, [this](const ProductPayout& each) { return !_skinsController->IsSkinLocked(each.name); });
    return skins;
}

std::vector<ProductPayout> HouseSkinsShopItem::GetMissing(const ShopItemConfig& item) const
{
    std::vector<ProductPayout> skins = Payouts(item, PayoutId::HouseSkin);
    std::erase_if(skins, [this](const ProductPayout& each) { return _houseSkinSavesHolder->IsSkinBought(each.name); });
    return skins;
}

void SpecialToolShopItem::Clear()
{
    // The reward pictures aren't in _views, so ShopItem::Clear wouldn't return them.
    rewards->Clear();
    ShopItem::Clear();
}

Task<> SpecialToolShopItem::Populate(ShopItemConfig config)
{
    // Kept apart, because config is moved from in the next step.
    const std::shared_ptr<ProductConcrete> product = config.ProductConcrete;
    co_await ShopItem::Populate(std::move(config));
    if (product != nullptr)
        co_await rewards->Show(product->payouts);
}

// Apples are included here, unlike in ShopItem. The pictures rise one by one, so three of them
// pause for 2.1 seconds in all.
std::vector<ProductPayout> SpecialToolShopItem::GetAdded() const { return Config().ProductConcrete->payouts; }
