#pragma once

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/shop/ShopConfigs.h"

struct ILocaleHolder;
struct IStoreProvider;

// Which tiles the shop has on which page, for the whole run. It hands out copies with their products: neither a new
// configuration nor a new catalogue changes what a window shows already. Only tiles that this player may be offered
// come out, in the configuration's order.
class ShopItemsConfigHolder : public Implements<ZelkGroup::Configs::IConfigObserver<ShopItemsConfig>>
{
public:
    ShopItemsConfigHolder(
        ZelkGroup::Configs::IConfigHolder& configHolder, IStoreProvider& storeProvider, ILocaleHolder& localeHolder);
    void SetConfig1(const ShopItemsConfig& config) override;

    static constexpr int MainPage = 1;

    bool IsInit() const;
    const std::vector<ShopPageData>& Pages() const { return _config.pages; } // in their order
    std::vector<ShopItemConfig> AvailableItemsOnPage(int page) const;
    bool IsEmptyPage(int page) const { return AvailableItemsOnPage(page).empty(); }
    std::vector<ShopItemConfig> GetShopItems(ProductAttribute attribute) const;
    std::optional<ShopItemConfig> GetShopItem(const std::string& storeId) const;
    const ShopPageData* GetPage(const ShopItemConfig& item) const; // null: no page lists it

private:
    bool LoadProductConcrete(ShopItemConfig& item) const; // false: it isn't for sale here
    std::vector<ShopItemConfig> Select(const std::function<bool(const ShopItemConfig&)>& predicate) const;

    IStoreProvider& _storeProvider;
    ILocaleHolder& _localeHolder;
    ShopItemsConfig _config;
};

namespace ShopItemConfigExtension
{
    bool IsBuyAllowed(const ShopItemConfig& item, const IStoreProvider& storeProvider);
}
