/*
 * Keeps the configured shop items and pages and answers queries with items joined to their store
 * products. SetConfig1 stores a copy, sorts its pages and fills in missing ids. The item queries
 * go through Select, which filters that copy and lets LoadProductConcrete attach the product or
 * drop the item. GetPage goes the other way, from an item to the page that lists it.
 */
#include "game/shop/ShopItemsConfigHolder.h"

#include "game/shop/IStoreProvider.h"

ShopItemsConfigHolder::ShopItemsConfigHolder(
    ZelkGroup::Configs::IConfigHolder& configHolder, IStoreProvider& storeProvider, ILocaleHolder& localeHolder)
    : _storeProvider(storeProvider)
    , _localeHolder(localeHolder)
{
    configHolder.Attach(*this);
}

void ShopItemsConfigHolder::SetConfig1(const ShopItemsConfig& config)
{
    _config = config;
    // The sort is stable, so pages with an equal order stay as the configuration lists them.
    std::stable_sort(_config.pages.begin(), _config.pages.end(),
        [](const ShopPageData& a, const ShopPageData& b) { return a.order < b.order; });
    for (ShopItemConfig& item : _config.items)
        if (!item.storeId.empty())
        {
            // Pages list their items by id, so an item known only by its store id takes that one
            // and can then be found.
            if (item.id.empty())
                item.id = item.storeId;
            item.relatedStoreItemId = item.storeId;
        }
}

bool ShopItemsConfigHolder::IsInit() const { return _config.correctParseMarker && _storeProvider.IsInit(); }

bool ShopItemsConfigHolder::LoadProductConcrete(ShopItemConfig& item) const
{
    // An item without a store id has no product to load and is kept with whatever it carries.
    if (item.storeId.empty())
        return true;
    if (!_storeProvider.HasProduct(item.storeId))
        return false;
    item.ProductConcrete = _storeProvider.GetProduct(item.storeId);
    return item.ProductConcrete->IsValid(_localeHolder);
}

std::vector<ShopItemConfig> ShopItemsConfigHolder::Select(
    const std::function<bool(const ShopItemConfig&)>& predicate) const
{
    std::vector<ShopItemConfig> selected;
    for (const ShopItemConfig& each : _config.items)
        if (predicate(each))
            if (ShopItemConfig item = each; LoadProductConcrete(item))
                selected.push_back(std::move(item));
    return selected;
}

std::vector<ShopItemConfig> ShopItemsConfigHolder::AvailableItemsOnPage(int page) const
{
    const auto found = std::find_if(
        _config.pages.begin(), _config.pages.end(), [page](const ShopPageData& each) { return each.id == page; });
    if (found == _config.pages.end())
        return {};
    // The result follows the order of the item list, not of the page: items a, b on a page that
    // lists b, a come out as a, b.
    std::vector<ShopItemConfig> items = Select([&](const ShopItemConfig& item)
        { return std::find(found->items.begin(), found->items.end(), item.id) != found->items.end(); });
    // The main page keeps one offer. The exchange returns false for the first, which stays, and
    // true for later ones, which go. Offers that aren't for sale were dropped by Select before, so
    // they can't take that place.
    bool hasOffer = false;
    if (page == MainPage)
        std::erase_if(items,
            [&](const ShopItemConfig& item)
            { return item.HasAttribute(ProductAttribute::Offer) && std::exchange(hasOffer, true); });
    return items;
}

std::vector<ShopItemConfig> ShopItemsConfigHolder::GetShopItems(ProductAttribute attribute) const
{
    return Select([attribute](const ShopItemConfig& item) { return item.HasAttribute(attribute); });
}

std::optional<ShopItemConfig> ShopItemsConfigHolder::GetShopItem(const std::string& storeId) const
{
    // If several tiles sell the same product, the first one counts.
    const auto items = Select([&](const ShopItemConfig& item) { return item.storeId == storeId; });
    return items.empty() ? std::nullopt : std::optional(items.front());
}

const ShopPageData* ShopItemsConfigHolder::GetPage(const ShopItemConfig& item) const
{
    // The pointer leads into the stored configuration, so it mustn't be kept beyond the next
    // SetConfig1.
    for (const ShopPageData& page : _config.pages)
        if (std::find(page.items.begin(), page.items.end(), item.id) != page.items.end())
            return &page;
    return nullptr;
}

bool ShopItemConfigExtension::IsBuyAllowed(const ShopItemConfig& item, const IStoreProvider& storeProvider)
{
    // An item that went through Select brings its product along. For others the related store id
    // decides: none means nothing forbids it, and one the store doesn't know means no.
    if (item.ProductConcrete != nullptr)
        return storeProvider.IsBuyAllowed(*item.ProductConcrete);
    const std::string& related = item.relatedStoreItemId;
    return related.empty()
        || (storeProvider.HasProduct(related) && storeProvider.IsBuyAllowed(*storeProvider.GetProduct(related)));
}
