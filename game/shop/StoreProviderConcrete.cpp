/*
 * Sells the products of the current catalogue and decides which of them may be bought. BuyProduct
 * lets one purchase through at a time. Purchase then checks the product, takes an advert or coins
 * for it, hands out the goods and opens the popups that follow. A new catalogue waits in _next
 * until no purchase runs and no selling window is open, and is then taken over whole.
 */
#include "game/shop/StoreProviderConcrete.h"

#include "game/inventory/InventoryProvider.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/services/analytics/ResourceEvents.h"
#include "game/shop/PayoutInfos.h"
#include "game/shop/PayoutProvider.h"
#include "game/shop/ShopViewedAds.h"
#include "game/shop/SoftCoinHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/GenericCoinsPopupOpenData.h"

namespace
{
    // While one of these is open or opening, a new catalogue has to wait. A further window that
    // shows prices belongs in this list, or its products could be replaced under it.
    constexpr WindowType sellingWindows[] = {WindowType::Shop, WindowType::PopupNotEnoughApples,
        WindowType::AdsSaleInfo, WindowType::DisableAdsPopup, WindowType::SelectAdModePopup, WindowType::SkinsCatalog,
        WindowType::HouseSkin, WindowType::CitySkinSelectElement, WindowType::CitySkinBundleShop,
        WindowType::BaseOfferPopup, WindowType::DoubleOfferPopup, WindowType::OfferEntrancePopup};
}

StoreProviderConcrete::StoreProviderConcrete(ZelkGroup::Configs::IConfigHolder& configHolder,
    RewardedAdvert& rewardedAdvert, ILocaleHolder& localeHolder, ISoftCoinHolder& softCoinHolder,
    std::vector<IPayoutInfo*> payoutInfos, PayoutProvider& payoutProvider, IInventoryProvider& inventoryProvider,
    IWindowHandler& windowHandler, AnalyticProvider& analyticProvider, ShopViewedAdsController& viewedAdsController)
    : _rewardedAdvert(rewardedAdvert)
    , _localeHolder(localeHolder)
    , _softCoinHolder(softCoinHolder)
    , _payoutProvider(payoutProvider)
    , _inventoryProvider(inventoryProvider)
    , _windowHandler(windowHandler)
    , _analyticProvider(analyticProvider)
    , _viewedAdsController(viewedAdsController)
{
    for (IPayoutInfo* each : payoutInfos)
        _payoutInfos.emplace(each->PayoutId(), each);
    configHolder.Attach(*this);
    // Raised while goods are handed out. Purchase clears the flag before and reads it after.
    inventoryProvider.PayoutInventoryFullEvent.Add(this, [this] { _isSentToChest = true; });
}

void StoreProviderConcrete::SetConfig1(const ProductCatalogConcreteV2& config)
{
    // The first catalogue replaces nothing that a window could be showing, so it needs no waiting.
    if (!std::exchange(_isInit, true))
        return TakeOver(config);
    // One waiting task is enough, as it takes whatever _next holds in the end: if B and then C
    // arrive while the shop is open, only C is taken over.
    const bool isWaiting = _next.has_value();
    _next = config;
    if (!isWaiting)
        TakeOverWhenFree();
}

Task<> StoreProviderConcrete::TakeOverWhenFree()
{
    // Both are asked, since a purchase can still be waiting for its advert after the window has
    // closed.
    co_await Until([this] { return !_isBuying && !IsSelling(); });
    // Emptying _next lets the next catalogue start a waiting task of its own.
    TakeOver(*std::exchange(_next, std::nullopt));
}

bool StoreProviderConcrete::IsSelling() const
{
    return std::any_of(std::begin(sellingWindows), std::end(sellingWindows),
        [this](WindowType each) { return _windowHandler.IsOpenOrOpening(each); });
}

void StoreProviderConcrete::TakeOver(const ProductCatalogConcreteV2& config)
{
    // Products are shared, so whoever still holds one from the old catalogue keeps it alive.
    _products.clear();
    _productsDictionary.clear();
    for (const ProductConcrete& each : config.products)
    {
        const auto product = std::make_shared<ProductConcrete>(each);
        if (_productsDictionary.emplace(product->id, product).second)
            _products.push_back(product);
        else
            Log::Error("the catalogue has two products " + each.id + ": the first one counts");
    }
}

IStoreProvider::Product StoreProviderConcrete::GetProduct(const std::string& id) const
{
    const auto found = _productsDictionary.find(id);
    // An unknown id throws, so callers ask HasProduct first.
    if (found == _productsDictionary.end())
        throw std::out_of_range("No such product in store " + id);
    return found->second;
}

IStoreProvider::Products StoreProviderConcrete::GetProducts(
    const std::function<bool(const ProductConcrete&)>& predicate) const
{
    Products found;
    for (const Product& each : _products)
        if (each->IsValid(_localeHolder) && predicate(*each))
            found.push_back(each);
    return found;
}

IStoreProvider::Products StoreProviderConcrete::GetProducts(PayoutId only) const
{
    return GetProducts(
        [only](const ProductConcrete& product)
        {
            // A product without payouts passes too, as all_of holds for an empty list.
            return std::all_of(
                product.payouts.begin(), product.payouts.end(), [=](const auto& each) { return each.id == only; });
        });
}

IStoreProvider::Products StoreProviderConcrete::GetProductsWhereAnyPayout(PayoutId payout) const
{
    return GetProducts([=](const ProductConcrete& product) { return product.TryGetFirstPayout(payout) != nullptr; });
}

bool StoreProviderConcrete::IsProductBoughtSafe(const std::string& id) const
{
    // The order matters: GetProduct throws for an id that HasProduct denies. An unknown product
    // counts as not bought.
    return IsInit() && HasProduct(id) && GetProduct(id)->IsBought();
}

// A product is refused if it is already bought, gives nothing, holds a payout that can't be
// credited, or offers nothing new in the sense of the rules below.
bool StoreProviderConcrete::IsBuyAllowed(const ProductConcrete& product) const
{
    if (product.IsBought() || product.payouts.empty())
        return false;
    bool hasSkins = false, hasNewSkin = false;
    for (const ProductPayout& payout : product.payouts)
    {
        const auto rule = _payoutInfos.find(payout.id);
        // A payout without a rule can be bought any number of times.
        const bool isNew = rule == _payoutInfos.end() || rule->second->IsBuyAllowed(payout);
        const bool isSkin = payout.id == PayoutId::Skin || payout.id == PayoutId::HouseSkin; // a second one is sold
        hasSkins = hasSkins || isSkin;
        hasNewSkin = hasNewSkin || (isSkin && isNew);
        // An owned skin doesn't refuse the product here, while any other payout that its rule
        // forbids does.
        if (!_payoutProvider.CanCredit(payout) || (!isSkin && !isNew))
            return false;
    }
    // At least one skin has to be new: a bundle of one owned and one new skin is sold, a bundle of
    // two owned ones isn't.
    if (hasSkins && !hasNewSkin)
        return false;
    const std::vector<std::string>& others = product.disableIfProductBought;
    // The product goes only when all the others are bought: with a and b listed and only a bought,
    // it is still for sale.
    return others.empty()
        || !std::all_of(others.begin(), others.end(), [this](const auto& id) { return IsProductBoughtSafe(id); });
}

Task<bool> StoreProviderConcrete::BuyProduct(std::string id)
{
    // A second press during a purchase is turned down and not queued.
    if (_isBuying)
        co_return false;
    if (!HasProduct(id))
    {
        Log::Error("No such product in store " + id);
        co_return false;
    }
    // Set before the first wait, so no other purchase can slip in between.
    _isBuying = true;
    bool isBought = false;
    try
    {
        isBought = co_await Purchase(GetProduct(id));
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
    }
    // Reached after a caught exception too; otherwise the store would refuse further purchases and
    // a waiting catalogue would never be taken over.
    _isBuying = false;
    co_return isBought;
}

Task<bool> StoreProviderConcrete::Purchase(Product product)
{
    co_await Until([this] { return _inventoryProvider.IsInit(); });
    // Asked only after the wait, because what the player owns counts here.
    if (!product->IsValid(_localeHolder) || !IsBuyAllowed(*product))
        co_return false;
    if (product->IsFoAds())
    {
        // The countdown is asked first, so no advert is shown in vain. It starts anew only after
        // an advert that was paid.
        if (_viewedAdsController.GetTimeLeft(product->id) > 0 || !co_await WatchAdvert(product))
            co_return false;
        _viewedAdsController.SetCountDown(product->id);
    }
    else if (product->price > _softCoinHolder.CoinCount(product->saleType))
    {
        NotEnoughApples.Raise();
        co_return false;
    }
    // Cleared right before the goods are given, so that it tells of this purchase alone.
    _isSentToChest = false;
    _softCoinHolder.Pay(*product); // in one call with the goods: neither reaches the disk without the other
    const SellSimilarSkinsPopupData soldBack = _payoutProvider.GiveProduct(*product);
    if (!soldBack.SkinNames.empty())
    {
        _windowHandler.OpenWindow(WindowType::SellSimilarSkins, soldBack);
        SoldBack.Raise(soldBack.RewardApples);
    }
    if (_isSentToChest)
        _windowHandler.OpenWindow(WindowType::GenericCoinsPopup, GenericCoinsPopupOpenData::SentToChest());
    _analyticProvider.GetEvent<IBuyItemDesignAe>().Publish(product->id);
    co_return true;
}

Task<bool> StoreProviderConcrete::WatchAdvert(Product product)
{
    const bool hasApples = product->TryGetFirstPayout(PayoutId::GoldenApple) != nullptr;
    // Set before the cover is asked for, as CoverScreen reads it to tell whether it has come too
    // late.
    _isWatching = true;
    // Not awaited, so the advert doesn't wait for the cover to open.
    CoverScreen();
    const bool isPaid = co_await _rewardedAdvert.Watch(
        *this, hasApples ? AdPlacement::free_apples : AdPlacement::undefined, RewardedState::Shop);
    _isWatching = false;
    // Closes a cover that is already open. One still on its way is closed by CoverScreen, which
    // then finds _isWatching false.
    if (_windowHandler.IsOpen(WindowType::ShopScreenBlocker))
        _windowHandler.CloseWindow(WindowType::ShopScreenBlocker);
    co_return isPaid;
}

// Nothing is pressed until the answer has come. A cover that is late is taken away at once.
Task<> StoreProviderConcrete::CoverScreen()
{
    if (co_await _windowHandler.OpenWindowAndWait(WindowType::ShopScreenBlocker) && !_isWatching
        && _windowHandler.IsOpen(WindowType::ShopScreenBlocker))
        _windowHandler.CloseWindow(WindowType::ShopScreenBlocker);
}
