#pragma once

#include "game/data/DataHolder.h"

namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// A product that was paid with an advert, and when.
struct ShopAdsItem
{
    std::string ShopItemId; // the product's
    std::string lastTimeWatched; // seconds of the device's clock since 1970
    bool operator==(const ShopAdsItem&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShopAdsItem, (), (ShopItemId, lastTimeWatched))

struct ShopViewedAds
{
    std::vector<ShopAdsItem> Items;
    bool operator==(const ShopViewedAds&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShopViewedAds, (), (Items))

class ShopViewedAdsHolder : public Extends<DataHolder<ShopViewedAds>>
{
public:
    using Extends::Extends;
};

// The next advert for the same product may come after a while, however many tiles sell it.
class ShopViewedAdsController : public Object
{
public:
    ShopViewedAdsController(ShopViewedAdsHolder& shopViewedAdsHolder, GameScripts::Configs::IConfigHolder& configHolder)
        : _shopViewedAdsHolder(shopViewedAdsHolder)
        , _configHolder(configHolder)
    {
    }
    void SetCountDown(const std::string& product); // watched now
    int GetTimeLeft(const std::string& product); // seconds; 0: it may be taken

private:
    ShopViewedAdsHolder& _shopViewedAdsHolder;
    GameScripts::Configs::IConfigHolder& _configHolder;
};
