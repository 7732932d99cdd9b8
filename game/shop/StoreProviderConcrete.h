/*
 * Declares the store that holds the product catalogue, answers what is for sale and carries out
 * purchases. It observes the configuration for new catalogues and keeps a newer one aside while
 * the current one is in use. The purchase methods are tasks that can pause for the inventory or an
 * advert, and the flags at the end tell the other methods what is under way meanwhile.
 */
#pragma once

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/ShopConfigs.h"

class AnalyticProvider;
class PayoutProvider;
class RewardedAdvert;
class ShopViewedAdsController;
struct IInventoryProvider;
struct IPayoutInfo;
struct ISoftCoinHolder;
struct IWindowHandler;

// The one road by which anything is bought, for the whole run.
class StoreProviderConcrete
    : public Implements<IStoreProvider, ZelkGroup::Configs::IConfigObserver<ProductCatalogConcreteV2>>
{
public:
    StoreProviderConcrete(ZelkGroup::Configs::IConfigHolder& configHolder, RewardedAdvert& rewardedAdvert,
        ILocaleHolder& localeHolder, ISoftCoinHolder& softCoinHolder, std::vector<IPayoutInfo*> payoutInfos,
        PayoutProvider& payoutProvider, IInventoryProvider& inventoryProvider, IWindowHandler& windowHandler,
        AnalyticProvider& analyticProvider, ShopViewedAdsController& viewedAdsController);

    bool IsInit() const override { return _isInit; }
    bool HasProduct(const std::string& id) const override { return _productsDictionary.contains(id); }
    // Throws for an id that isn't in the catalogue.
    Product GetProduct(const std::string& id) const override;
    // This and the two below leave out products that aren't valid for the current locale.
    Products GetProducts(const std::function<bool(const ProductConcrete&)>& predicate) const override;
    Products GetProducts(PayoutId onlyPayouts) const override;
    Products GetProductsWhereAnyPayout(PayoutId payout) const override;
    bool IsProductBoughtSafe(const std::string& id) const override;
    bool IsBuyAllowed(const ProductConcrete& product) const override;
    // False also when another purchase is running or this one failed. The id is taken by value
    // because the task can outlive the caller's string.
    Task<bool> BuyProduct(std::string id) override;
    bool IsBuying() const override { return _isBuying; }

    // A new catalogue is taken over whole, and not while somebody looks at prices.
    void SetConfig1(const ProductCatalogConcreteV2& config) override;

private:
    Task<> TakeOverWhenFree();
    void TakeOver(const ProductCatalogConcreteV2& config);
    bool IsSelling() const;
    // The shared pointer is held by the task itself, so the product lives through its waits.
    Task<bool> Purchase(Product product);
    Task<bool> WatchAdvert(Product product);
    Task<> CoverScreen();

    RewardedAdvert& _rewardedAdvert;
    ILocaleHolder& _localeHolder;
    ISoftCoinHolder& _softCoinHolder;
    // The rule for each payout id; an id may be absent.
    std::map<PayoutId, IPayoutInfo*> _payoutInfos;
    PayoutProvider& _payoutProvider;
    IInventoryProvider& _inventoryProvider;
    IWindowHandler& _windowHandler;
    AnalyticProvider& _analyticProvider;
    ShopViewedAdsController& _viewedAdsController;
    // The same products as in the dictionary, in the catalogue's order, which a map sorted by id
    // would lose.
    Products _products;
    std::map<std::string, Product> _productsDictionary;
    // The newest catalogue that waits to be taken over. A value here means that a TakeOverWhenFree
    // is already running.
    std::optional<ProductCatalogConcreteV2> _next;
    bool _isInit = false, _isBuying = false, _isWatching = false;
    bool _isSentToChest = false; // a part of what was bought last
};
