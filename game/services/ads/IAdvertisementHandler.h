#pragma once

#include "engine/base/Signal.h"

#include <boost/describe/enum.hpp>

template <class T>
class Task;

// Where an advert is shown, as the advert service is told.
enum class AdPlacement
{
    undefined = 0,
    player_reborn = 3,
    achievement_bonus = 11,
    game_over = 14,
    find_energy_cells = 16,
    detective_hint = 24,
    save_game = 34
};
BOOST_DESCRIBE_ENUM(
    AdPlacement, undefined, player_reborn, achievement_bonus, game_over, find_energy_cells, detective_hint, save_game)

// Which feature a rewarded advert pays.
enum class RewardedState
{
    Undefined = 0,
    Hint = 1,
    Shop = 2,
    Reborn = 3,
    FindEnergyCells = 9,
    DetectiveTaskHint = 14,
    QuestHintReminderPopup = 15,
    Save = 16
};
BOOST_DESCRIBE_ENUM(
    RewardedState, Undefined, Hint, Shop, Reborn, FindEnergyCells, DetectiveTaskHint, QuestHintReminderPopup, Save)

// Every advert of the game; one at a time. Goods for an advert are asked for with RewardedAdvert.
struct IAdvertisementHandler
{
    virtual ~IAdvertisementHandler() = default;
    // A refused request raises no event; IsShowRewarded is false right after it, unless another one runs.
    virtual void ShowRewarded(AdPlacement placement, RewardedState rewardedType) = 0;
    virtual bool IsShowRewarded() const = 0;
    virtual Task<bool> ShowInterstitialAsync(AdPlacement placement) = 0; // true: it was shown, and has closed

    ::RewardedState RewardedState = ::RewardedState::Undefined; // who asked last
    Signal<> OnRewardedVideoRewardReceived; // also for an advert that was given up as silent
    Signal<> OnRewardedVideoRewardInterrupted; // closed early, failed, or silent for too long
    Signal<> OnRewardedLoadFailed; // speaks of the next advert, not of the one that runs
};
