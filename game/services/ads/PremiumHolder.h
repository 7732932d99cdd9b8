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

    DateTime PremiumStartDate() { return Unpack(Data().PremiumStartDate); }
    void SetPremiumStartDate(DateTime date) { Data().PremiumStartDate = Pack(date); }
    DateTime EndPremiumDate() { return Unpack(Data().EndPremiumDate); }
    void SetEndPremiumDate(DateTime date) { Data().EndPremiumDate = Pack(date); }
    std::chrono::milliseconds CurPremiumTime() { return EndPremiumDate() - _timeHelper->NowDateTime(); } // what is left
    bool Premium() { return CurPremiumTime() > std::chrono::milliseconds(0); }

    bool NoAds() { return Data().NoAds || Premium(); }
    void SetNoAds(bool isFree);
    void BuyPremiumDay(int count); // from now on, in place of those that are left

private:
    static std::string Pack(DateTime date);
    static DateTime Unpack(const std::string& text);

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
