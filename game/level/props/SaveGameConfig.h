#pragma once

#include <boost/describe.hpp>

enum class AdsType
{
    Interstitial = 0,
    Rewarded = 1
};
BOOST_DESCRIBE_ENUM(AdsType, Interstitial, Rewarded)

// What saving at a terminal costs and pays, from remote configuration.
struct SaveGameConfig
{
    bool correctParseMarker = false;
    ::AdsType adsType = ::AdsType::Interstitial;
    int amountSaveReward = 0; // golden apples
    bool operator==(const SaveGameConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SaveGameConfig, (), (correctParseMarker, adsType, amountSaveReward))
