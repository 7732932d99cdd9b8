#pragma once

#include "engine/base/Records.h"

enum class ItemType;

// A card of the reel: golden apples, skin boxes, or things of the type.
struct RewardItem
{
    int weight = 0;
    ItemType itemType{};
    int count = 0;
    bool isCoins = false, isSkinbox = false;

    bool IsCoins() const { return isCoins && !isSkinbox; }
    bool IsSkinBox() const { return isSkinbox && !isCoins; }
    bool operator==(const RewardItem&) const = default;
};
BOOST_DESCRIBE_STRUCT(RewardItem, (), (weight, itemType, count, isCoins, isSkinbox))

// The prize reel, from remote configuration. The strip shows every card once, so all weigh the same; what shall come
// more often stands there more than once. Times are hours.
struct GiftSpinnerConfig
{
    float adsSpinDelay = 0, freeSpinDelay = 0;
    float adsTimerIncrement = 0, freeTimerIncrement = 0; // for each roll that was made
    float freeTimerMaxValue = 0, adsTimerMaxValue = 0;
    std::vector<RewardItem> rewardItems;
    bool correctParseMarker = false;
    bool operator==(const GiftSpinnerConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(GiftSpinnerConfig, (),
    (adsSpinDelay, freeSpinDelay, adsTimerIncrement, freeTimerIncrement, freeTimerMaxValue, adsTimerMaxValue,
        rewardItems, correctParseMarker))
