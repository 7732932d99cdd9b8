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

// The rules of adverts, from remote configuration.
struct AdsConfig
{
    bool correctParseMarker = false;
    float preAdDelay = 0; // seconds that a countdown before an advert takes
    std::vector<std::string> blackListPlacements; // without interstitials and banners
    int adsWatchCountDownSec = 0, interstitialWatchCountDownSec = 0; // between two at one place
    bool showAppOpenAd = false, showAppReturnAd = false, showInterstitial = false, showBanner = false;
    ::AdsBehaviour adsBehaviour = ::AdsBehaviour::Classic;
    std::string selectAdModeProductId; // what SelectAdModePopup sells
    bool useSoftCoinsInDisableAdsPopup = false;
    bool operator==(const AdsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(AdsConfig, (),
    (correctParseMarker, preAdDelay, blackListPlacements, adsWatchCountDownSec, interstitialWatchCountDownSec,
        showAppOpenAd, showAppReturnAd, showInterstitial, showBanner, adsBehaviour,
        selectAdModeProductId, useSoftCoinsInDisableAdsPopup))
