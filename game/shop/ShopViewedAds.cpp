/*
 * Remembers when a product was last paid with an advert and works out how long the next one has to
 * wait. SetCountDown writes the time as text, and GetTimeLeft reads it back and subtracts.
 */
#include "game/shop/ShopViewedAds.h"

#include "game/core/time/TimeHelper.h"
#include "game/data/configuration/ConfigHolder.h"

#include <charconv>

namespace
{
    std::int64_t Now() { return TimeHelper::DeviceMilliseconds() / 1000; }

    std::optional<std::int64_t> Parse(const std::string& text)
    {
        // The whole text has to be a number: an empty one or "12x" gives nothing, and GetTimeLeft
        // then passes over that record.
        std::int64_t seconds = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
        return error == std::errc() && end == text.data() + text.size() ? std::optional(seconds) : std::nullopt;
    }
}

void ShopViewedAdsController::SetCountDown(const std::string& product)
{
    std::vector<ShopAdsItem>& items = _shopViewedAdsHolder.Data().Items;
    // The old record goes first, so a product has one at most.
    std::erase_if(items, [&](const ShopAdsItem& each) { return each.ShopItemId == product; });
    items.push_back({product, std::to_string(Now())});
}

int ShopViewedAdsController::GetTimeLeft(const std::string& product)
{
    const std::int64_t wait = _configHolder.AdsConfig().adsWatchCountDownSec, now = Now();
    for (ShopAdsItem& each : _shopViewedAdsHolder.Data().Items)
        if (const auto watched = Parse(each.lastTimeWatched); each.ShopItemId == product && watched)
        {
            if (*watched > now) // the clock has run ahead once
                each.lastTimeWatched = std::to_string(now);
            // With a wait of 60, a record of 1000 and a clock at 1045, 15 seconds are left. A
            // record from the future gives the full 60 at most.
            return int(std::clamp<std::int64_t>(wait - (now - *watched), 0, wait));
        }
    return 0;
}
