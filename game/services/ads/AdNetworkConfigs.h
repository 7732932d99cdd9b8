#pragma once

#include "engine/scene/Assets.h"

// The advert units of this game, as the advert service knows them.
class AdNetworkConfigs : public Asset
{
public:
    std::string InterstitialAdID, RewardedAdID, BannerAdID, AppOpenAdID, InterstitialRewardedAdID;
    std::string AdSdkName;
    float CancellationTimeAds = 10; // seconds
    BOOST_DESCRIBE_CLASS(AdNetworkConfigs, (),
        (InterstitialAdID, RewardedAdID, BannerAdID, AppOpenAdID, InterstitialRewardedAdID, AdSdkName,
            CancellationTimeAds),
        (), ())
};
