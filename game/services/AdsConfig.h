#pragma once

#include <boost/describe/class.hpp>

// The rules of adverts, from remote configuration.
struct AdsConfig
{
    bool correctParseMarker = false;
    int adsWatchCountDownSec = 0, interstitialWatchCountDownSec = 0; // between two that one button offers
    float preAdDelay = 0; // seconds that a countdown before an advert takes
    bool operator==(const AdsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(AdsConfig, (), (correctParseMarker, adsWatchCountDownSec, interstitialWatchCountDownSec, preAdDelay))
