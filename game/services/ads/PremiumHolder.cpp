#include "game/services/ads/PremiumHolder.h"

#include <charconv>

namespace
{
    constexpr std::int64_t ticksPerMillisecond = 10'000;
    constexpr std::int64_t ticksAtUnixStart = 621'355'968'000'000'000;
    constexpr std::int64_t utcKind = std::int64_t(1) << 62, ticksMask = utcKind - 1;

    std::string Pack(std::int64_t milliseconds)
    {
        return std::to_string((ticksAtUnixStart + milliseconds * ticksPerMillisecond) | utcKind);
    }
    std::int64_t Unpack(const std::string& text)
    {
        std::int64_t packed = 0;
        std::from_chars(text.data(), text.data() + text.size(), packed);
        return ((packed & ticksMask) - ticksAtUnixStart) / ticksPerMillisecond;
    }
}

bool PremiumHolder::Premium() { return Unpack(Data().EndPremiumDate) > _timeHelper->NowMilliseconds(); }

bool PremiumHolder::NoAds() { return Data().NoAds || Premium(); }

void PremiumHolder::SetNoAds(bool isFree)
{
    Data().NoAds = isFree;
    Save();
}

void PremiumHolder::BuyPremiumDay(int count)
{
    const std::int64_t now = _timeHelper->NowMilliseconds();
    Data().PremiumStartDate = Pack(now);
    Data().EndPremiumDate = Pack(now + TimeHelper::HoursToMilli(24) * count);
    Save();
}
