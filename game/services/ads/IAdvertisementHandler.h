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
    find_energy_cells = 16,
    detective_hint = 24,
    police_camera_banner = 27,
    police_camera_start_interstitial = 28,
    police_camera_end_interstitial = 29,
    minigame_bugs_banner = 30,
    minigame_bugs_end_interstitial = 31,
    save_game = 34
};
BOOST_DESCRIBE_ENUM(AdPlacement, undefined, player_reborn, find_energy_cells, detective_hint, police_camera_banner,
    police_camera_start_interstitial, police_camera_end_interstitial, minigame_bugs_banner,
    minigame_bugs_end_interstitial, save_game)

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
