#pragma once

#include <boost/describe.hpp>
#include <string>
#include <vector>

// When adverts other than rewarded ones may start.
enum class AdsBehaviour
{
    Classic = 0,
    IosRequirement = 1 // not before a level has been played in this run
};
BOOST_DESCRIBE_ENUM(AdsBehaviour, Classic, IosRequirement)

struct Level3Ads
{
    int afterEnergyCellsCount = 0; // that the ship was charged with, before an advert comes
    bool operator==(const Level3Ads&) const = default;
};
BOOST_DESCRIBE_STRUCT(Level3Ads, (), (afterEnergyCellsCount))

// The rules of adverts, from remote configuration. Times are seconds.
struct AdsConfig
{
    bool correctParseMarker = false;
    ::Level3Ads level3Ads;
    float preAdDelay = 0; // the countdown before an advert
    int disableAdsPopupPeriod = 0; // interstitials from one offer to remove them to the next; 0: none is made
    bool useSoftCoinsInDisableAdsPopup = false; // golden apples pay for it
    std::vector<std::string> blackListPlacements; // of AdPlacement: only rewarded adverts are shown there
    int adsWatchCountDownSec = 0; // from a rewarded advert to the next at the same place
    int interstitialWatchCountDownSec = 0;
    bool showAppOpenAd = false, showAppReturnAd = false;
    int appOpenShowTimeout = 0; // how long it may load
    bool showInterstitial = false;
    int interstitialShowTimeout = 0, rewardedShowTimeout = 0, rewardedInterstitialShowTimeout = 0;
    bool showBanner = false;
    bool analyticsEnabled = false; // of adverts
    bool enableSelectAdMode = false; // the first start offers a product that removes adverts
    std::string selectAdModeProductId;
    std::string loadingMode; // of the advert service
    bool appReturnAdsEnabled = false;
    ::AdsBehaviour adsBehaviour = ::AdsBehaviour::Classic;

    bool BlackListContains(const std::string& placement) const
    {
        return std::find(blackListPlacements.begin(), blackListPlacements.end(), placement)
            != blackListPlacements.end();
    }
    bool operator==(const AdsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(AdsConfig, (),
    (correctParseMarker, level3Ads, preAdDelay, disableAdsPopupPeriod, useSoftCoinsInDisableAdsPopup,
        blackListPlacements, adsWatchCountDownSec, interstitialWatchCountDownSec, showAppOpenAd, showAppReturnAd,
        appOpenShowTimeout, showInterstitial, interstitialShowTimeout, rewardedShowTimeout,
        rewardedInterstitialShowTimeout, showBanner, analyticsEnabled, enableSelectAdMode, selectAdModeProductId,
        loadingMode, appReturnAdsEnabled, adsBehaviour))
