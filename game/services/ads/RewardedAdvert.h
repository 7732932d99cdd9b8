#pragma once

#include "engine/frame/Frame.h"
#include "game/services/ads/IAdvertisementHandler.h"

#include <map>
#include <set>

namespace ZelkGroup::Configs
{
    struct IConfigHolder;
}

// Goods for an advert: asks for one and tells whether it has paid. Some places rest after that for
// `adsWatchCountDownSec`.
//
//     if (co_await _rewardedAdvert.Watch(*this, AdPlacement::save_game, RewardedState::Save))
//         …
class RewardedAdvert : public Object
{
public:
    RewardedAdvert(IAdvertisementHandler& advertisementHandler, ZelkGroup::Configs::IConfigHolder& configHolder);

    // Answers once. Refused, broken off, failed, silent for too long, or another advert runs: false. A reward that
    // comes later, or after its owner has died, is kept: the next request from that place is paid at once.
    // A controller awaits this outside of its `Opening`, so that what was paid for is given to who closed the window.
    Task<bool> Watch(Object& owner, AdPlacement placement, RewardedState feature)
    {
        return Ask(owner, placement, feature, &IAdvertisementHandler::ShowRewarded);
    }
    Task<bool> WatchInterstitial(Object& owner, AdPlacement placement, RewardedState feature) // one that came by itself
    {
        return Ask(owner, placement, feature, &IAdvertisementHandler::ShowRewardedInterstitial);
    }
    void Keep(AdPlacement placement) { _kept.insert(placement); } // paid, but of no use now: for the next request

    double SecondsToWait(AdPlacement placement) const; // until the place offers its next advert

private:
    using Show = void (IAdvertisementHandler::*)(AdPlacement, RewardedState);
    Task<bool> Ask(Object& owner, AdPlacement placement, RewardedState feature, Show show);
    static Task<bool> AwaitAnswer(Object& owner, RewardedAdvert& advert, AdPlacement placement, bool hasAsked);
    void OnRewardReceived();

    IAdvertisementHandler& _advertisementHandler;
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    AdPlacement _placement = AdPlacement::undefined; // who asked last
    std::set<AdPlacement> _kept; // paid and not yet given
    std::map<AdPlacement, double> _nextTimes; // on the real clock
};
