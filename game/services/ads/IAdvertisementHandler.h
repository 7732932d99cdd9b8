#pragma once

#include "engine/base/Signal.h"

#include <boost/describe/enum.hpp>

// Where an advert is shown, as the advert service is told.
enum class AdPlacement
{
    undefined = 0,
    player_reborn = 3
};
BOOST_DESCRIBE_ENUM(AdPlacement, undefined, player_reborn)

// Which feature a rewarded advert pays.
enum class RewardedState
{
    Undefined = 0,
    Hint = 1,
    Shop = 2,
    Reborn = 3
};
BOOST_DESCRIBE_ENUM(RewardedState, Undefined, Hint, Shop, Reborn)

// Every advert of the game.
struct IAdvertisementHandler
{
    virtual ~IAdvertisementHandler() = default;
    virtual void ShowRewarded(AdPlacement placement, RewardedState rewardedType) = 0;

    ::RewardedState RewardedState = ::RewardedState::Undefined; // who asked last: only he acts on the reward
    Signal<> OnRewardedVideoRewardReceived;
};
