#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/data/DataHolder.h"

// Dates as texts of packed 64-bit numbers: 100-nanosecond ticks since the year 1, and the kind of the date above them.
struct PremiumData
{
    std::string PremiumStartDate = "0", EndPremiumDate = "0";
    bool NoAds = false; // for good
    bool operator==(const PremiumData&) const = default;
};
BOOST_DESCRIBE_STRUCT(PremiumData, (), (PremiumStartDate, EndPremiumDate, NoAds))

// Whether the player is free of the adverts that come unasked: for some days, or for good.
class PremiumHolder : public Extends<DataHolder<PremiumData>>
{
public:
    using Extends::Extends;
    void Inject(TimeHelper& timeHelper) { _timeHelper = &timeHelper; }

    bool NoAds();
    void SetNoAds(bool isFree);
    bool Premium(); // some days are left
    void BuyPremiumDay(int count); // from now on, in place of those that are left

private:
    TimeHelper* _timeHelper = nullptr;
};

class AdvertisementActivator : public Object
{
public:
    explicit AdvertisementActivator(PremiumHolder& premiumHolder)
        : _premiumHolder(premiumHolder)
    {
    }
    bool IsAdsDisabled() const { return _premiumHolder.NoAds(); }
    void DisableAds() { _premiumHolder.SetNoAds(true); }

private:
    PremiumHolder& _premiumHolder;
};
