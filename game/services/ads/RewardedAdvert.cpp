#include "game/services/ads/RewardedAdvert.h"

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/services/AdsConfig.h"

RewardedAdvert::RewardedAdvert(
    IAdvertisementHandler& advertisementHandler, ZelkGroup::Configs::IConfigHolder& configHolder)
    : _advertisementHandler(advertisementHandler)
    , _configHolder(configHolder)
{
    _advertisementHandler.OnRewardedVideoRewardReceived.Add(this, &RewardedAdvert::OnRewardReceived);
    _advertisementHandler.OnRewardedInterstitialRewardReceived.Add(this, &RewardedAdvert::OnRewardReceived);
}

Task<bool> RewardedAdvert::Ask(Object& owner, AdPlacement placement, RewardedState feature, Show show)
{
    const bool canAsk = !_kept.contains(placement) && !_advertisementHandler.IsShowRewarded() //
        && (feature == RewardedState::Shop || SecondsToWait(placement) <= 0); // the shop counts for each product
    if (canAsk)
    {
        _placement = placement;
        (_advertisementHandler.*show)(placement, feature);
    }
    return AwaitAnswer(owner, *this, placement, canAsk);
}

Task<bool> RewardedAdvert::AwaitAnswer(Object&, RewardedAdvert& advert, AdPlacement placement, bool hasAsked)
{
    if (hasAsked && advert._advertisementHandler.IsShowRewarded())
        co_await Until([&advert] { return !advert._advertisementHandler.IsShowRewarded(); });
    co_return advert._kept.erase(placement) > 0;
}

double RewardedAdvert::SecondsToWait(AdPlacement placement) const
{
    const auto next = _nextTimes.find(placement);
    if (next == _nextTimes.end() || _kept.contains(placement))
        return 0;
    return std::max(0.0, next->second - FrameLoop::Current().GetClock().realTime);
}

void RewardedAdvert::OnRewardReceived()
{
    AdsConfig config;
    _configHolder.Get(config);
    _kept.insert(_placement);
    _nextTimes[_placement] = FrameLoop::Current().GetClock().realTime + config.adsWatchCountDownSec;
}
