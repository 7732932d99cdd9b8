#pragma once

#include "engine/base/Signal.h"

#include <boost/describe/enum.hpp>

template <class T>
class Task;

// Where an advert is shown, as the advert service is told.
enum class AdPlacement
{
    undefined = 0,
    scene_load = 1,
    player_reborn = 3,
    free_apples = 4,
    wheel_speedup = 7,
    ghost_mode = 8,
    new_scene = 9,
    main_menu = 10,
    achievement_bonus = 11,
    quillontv_reward = 12,
    game_over = 14,
    find_energy_cells = 16,
    RandomReward = 22,
    detective_hint = 24,
    exitPopup = 26,
    police_camera_banner = 27,
    police_camera_start_interstitial = 28,
    police_camera_end_interstitial = 29,
    minigame_bugs_banner = 30,
    minigame_bugs_end_interstitial = 31,
    minigame_crane_banner = 32,
    minigame_crane_end_interstitial = 33,
    save_game = 34,
    minigame_earsdropping_banner = 35
};
BOOST_DESCRIBE_ENUM(AdPlacement, undefined, scene_load, player_reborn, free_apples, wheel_speedup, ghost_mode,
    new_scene, main_menu, achievement_bonus, quillontv_reward, game_over, find_energy_cells, RandomReward,
    detective_hint, exitPopup, police_camera_banner, police_camera_start_interstitial, police_camera_end_interstitial,
    minigame_bugs_banner, minigame_bugs_end_interstitial, minigame_crane_banner, minigame_crane_end_interstitial,
    save_game, minigame_earsdropping_banner)

// Which feature a rewarded advert pays.
enum class RewardedState
{
    Undefined = 0,
    Hint = 1,
    Shop = 2,
    Reborn = 3,
    FortuneSpeedUp = 6,
    GhostMode = 7,
    QuillonTv = 8,
    FindEnergyCells = 9,
    RandomRewardReroll = 13,
    DetectiveTaskHint = 14,
    QuestHintReminderPopup = 15,
    Save = 16
};
BOOST_DESCRIBE_ENUM(RewardedState, Undefined, Hint, Shop, Reborn, FortuneSpeedUp, GhostMode, QuillonTv, FindEnergyCells,
    RandomRewardReroll, DetectiveTaskHint, QuestHintReminderPopup, Save)

enum class AdPosition
{
    Top = 0,
    Bottom = 1
};
enum class ConsentFlowShowStatus
{
    Unknown = 0,
    Showed = 1, // the player has answered
    NotShowed = 2,
    NotRequired = 3
};

// Every advert of the game; one at a time. Goods for an advert are asked for with RewardedAdvert. No other advert comes
// unless remote configuration allows it.
struct IAdvertisementHandler
{
    virtual ~IAdvertisementHandler() = default;
    virtual Task<ConsentFlowShowStatus> TryShowConsentFlow() = 0; // may never answer
    virtual void InitializeAds() = 0; // before it every request is refused; once is enough
    // A refused request raises no event; IsShowRewarded is false right after it, unless another one runs.
    virtual void ShowRewarded(AdPlacement placement, RewardedState rewardedType) = 0;
    virtual bool IsShowRewarded() const = 0;
    virtual bool IsShowInterstitial() const = 0;
    virtual Task<bool> ShowInterstitialAsync(AdPlacement placement) = 0; // true: it was shown, and has closed
    virtual void LoadAppOpenAd() = 0;
    virtual Task<> TryShowAppOpenAd() = 0; // the one that is loaded; done when it has closed
    virtual void ShowBanner(AdPlacement placement, AdPosition position) = 0;
    virtual void HideBanner() = 0;
    virtual bool IsShowBanner() const = 0;

    ::RewardedState RewardedState = ::RewardedState::Undefined; // who asked last
    Signal<> OnRewardedVideoRewardReceived; // also for an advert that was given up as silent
    Signal<> OnRewardedVideoRewardInterrupted; // closed early, failed, or silent for too long
    Signal<> OnRewardedLoadFailed; // speaks of the next advert, not of the one that runs
};
