/*
 * Turns a request for a paid advert into one answer. Ask starts the advert if it may,
 * OnRewardReceived books the reward in _kept under the place that asked last, and AwaitAnswer
 * waits for the advert to end and takes the reward out again.
 */
#include "game/services/ads/RewardedAdvert.h"

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/services/AdsConfig.h"

// Where adverts earn something, one follows the other only after a while. The shop counts for each of its products.
static bool HasRest(AdPlacement placement)
{
    return placement == AdPlacement::wheel_speedup || placement == AdPlacement::quillontv_reward
        || placement == AdPlacement::detective_hint || placement == AdPlacement::save_game;
}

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
    // A kept reward needs no new advert: the request skips the showing and is paid from _kept.
    const bool canAsk
        = !_kept.contains(placement) && !_advertisementHandler.IsShowRewarded() && SecondsToWait(placement) <= 0;
    if (canAsk)
    {
        // Set before the call, so that a reward raised during it is booked to the right place.
        _placement = placement;
        (_advertisementHandler.*show)(placement, feature);
    }
    return AwaitAnswer(owner, *this, placement, canAsk);
}

Task<bool> RewardedAdvert::AwaitAnswer(Object&, RewardedAdvert& advert, AdPlacement placement, bool hasAsked)
{
    // A refused request leaves IsShowRewarded false, so the answer comes without waiting.
    if (hasAsked && advert._advertisementHandler.IsShowRewarded())
        co_await Until([&advert] { return !advert._advertisementHandler.IsShowRewarded(); });
    // Taking the reward out is what pays, so one reward can't pay twice.
    co_return advert._kept.erase(placement) > 0;
}

double RewardedAdvert::SecondsToWait(AdPlacement placement) const
{
    const auto next = _nextTimes.find(placement);
    if (next == _nextTimes.end() || _kept.contains(placement))
        return 0;
    // Paid at 500 with a countdown of 60, the place waits until 560: at 530 this gives 30, from
    // 560 on 0.
    return std::max(0.0, next->second - FrameLoop::Current().GetClock().realTime);
}

void RewardedAdvert::OnRewardReceived()
{
    _kept.insert(_placement);
    if (!HasRest(_placement))
        return;
    AdsConfig config;
    _configHolder.Get(config);
    _nextTimes[_placement] = FrameLoop::Current().GetClock().realTime + config.adsWatchCountDownSec;
}
