/*
 * Stores premium dates as text and sets what frees the player from adverts.
 */
#include "game/services/ads/PremiumHolder.h"

#include <charconv>

namespace
{
    constexpr int mostDays = 36500; // dates have an end
    constexpr std::int64_t ticksPerMillisecond = 10'000;
    constexpr std::int64_t ticksAtUnixStart = 621'355'968'000'000'000;
    constexpr std::int64_t utcKind = std::int64_t(1) << 62, ticksMask = utcKind - 1;
}

std::string PremiumHolder::Pack(DateTime date)
{
    return std::to_string((ticksAtUnixStart + date.time_since_epoch().count() * ticksPerMillisecond) | utcKind);
}

DateTime PremiumHolder::Unpack(const std::string& text)
{
    // Stays 0 if the text is no number. Like the default "0", that gives -62135596800000
    // milliseconds, the start of year 1, so premium counts as over.
    std::int64_t packed = 0;
    std::from_chars(text.data(), text.data() + text.size(), packed);
    return DateTime(std::chrono::milliseconds(((packed & ticksMask) - ticksAtUnixStart) / ticksPerMillisecond));
}

void PremiumHolder::SetNoAds(bool isFree)
{
    Data().NoAds = isFree;
    Save();
}

void PremiumHolder::BuyPremiumDay(int count)
{
    SetPremiumStartDate(_timeHelper->NowDateTime());
    // Counts from the start date just stored, so that must be set first. A negative count gives no
    // days.
    SetEndPremiumDate(PremiumStartDate() + std::chrono::hours(24) * std::clamp(count, 0, mostDays));
    Save();
}
