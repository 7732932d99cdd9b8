#pragma once

#include "engine/base/Signal.h"

#include <boost/describe/enum.hpp>

template <class T>
class Task;

// Where an advert is shown. Analytics and the black list know it by its name.
enum class AdPlacement
{
    undefined = 0,
    scene_load = 1,
    quest_hint = 2,
    player_reborn = 3,
    free_apples = 4,
    daily_2 = 5,
    daily_3 = 6,
    wheel_speedup = 7,
    ghost_mode = 8,
    new_scene = 9,
    main_menu = 10,
    achievement_bonus = 11,
    quillontv_reward = 12,
    mission_win_double_reward = 13,
    game_over = 14,
    load_scene = 15,
    find_energy_cells = 16,
    station_charge = 17,
    TimeOff = 18,
    cinematic = 19,
    mini_game = 20,
    event_reward = 21,
    RandomReward = 22,
    event_hint = 23,
    detective_hint = 24,
    start_level4 = 25,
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
BOOST_DESCRIBE_ENUM(AdPlacement, undefined, scene_load, quest_hint, player_reborn, free_apples, daily_2, daily_3,
    wheel_speedup, ghost_mode, new_scene, main_menu, achievement_bonus, quillontv_reward, mission_win_double_reward,
    game_over, load_scene, find_energy_cells, station_charge, TimeOff, cinematic, mini_game, event_reward, RandomReward,
    event_hint, detective_hint, start_level4, exitPopup, police_camera_banner, police_camera_start_interstitial,
    police_camera_end_interstitial, minigame_bugs_banner, minigame_bugs_end_interstitial, minigame_crane_banner,
    minigame_crane_end_interstitial, save_game, minigame_earsdropping_banner)

// Which feature a rewarded advert pays.
enum class RewardedState
{
    Undefined = 0,
    Hint = 1,
    Shop = 2,
    Reborn = 3,
    Daily = 4,
    Achievement = 5,
    FortuneSpeedUp = 6,
    GhostMode = 7,
    QuillonTv = 8,
    FindEnergyCells = 9,
    TimeOff = 10,
    MissionWin = 11,
    RandomRewardTake = 12,
    RandomRewardReroll = 13,
    DetectiveTaskHint = 14,
    QuestHintReminderPopup = 15,
    Save = 16
};
BOOST_DESCRIBE_ENUM(RewardedState, Undefined, Hint, Shop, Reborn, Daily, Achievement, FortuneSpeedUp, GhostMode,
    QuillonTv, FindEnergyCells, TimeOff, MissionWin, RandomRewardTake, RandomRewardReroll, DetectiveTaskHint,
    QuestHintReminderPopup, Save)

enum class AdPosition
{
    Top = 0,
    Bottom = 1,
    TopLeft = 2,
    TopRight = 3,
    BottomLeft = 4,
    BottomRight = 5,
    Center = 6
};

enum class ConsentFlowShowStatus
{
    Unknown = 0,
    Showed = 1, // and the player agreed
    NotShowed = 2,
    NotRequired = 3
};

// Every advert of the game. Goods for an advert are asked for with RewardedAdvert, which answers each request once.
// Remote configuration allows rewarded adverts only; the others may be asked for anywhere, and then don't come.
struct IAdvertisementHandler
{
    virtual ~IAdvertisementHandler() = default;

    // A rewarded advert ends with one of its two events, and a request that was refused raises none.
    Signal<> OnRewardedVideoRewardReceived; // also late, for an advert that was given up as silent
    Signal<> OnRewardedVideoRewardInterrupted; // closed early, failed, or silent for too long
    Signal<> OnRewardedLoadFailed; // speaks of the next advert, not of the one that runs
    Signal<> OnInterstitialClosed;
    Signal<> OnRewardedInterstitialRewardReceived, OnRewardedInterstitialRewardInterrupted;

    virtual Task<void> RequestATTrackingStatus() = 0;
    virtual Task<ConsentFlowShowStatus> TryShowConsentFlow() = 0; // may never answer
    virtual void InitializeAds() = 0; // before it every request is refused; once is enough

    // Who was paid for last. Whoever acts on a reward event does so for its own tag only.
    ::RewardedState RewardedState = ::RewardedState::Undefined;
    virtual void ShowRewardedInterstitial(AdPlacement placement, ::RewardedState rewardedType) = 0;
    virtual int InterstitialShowedCount() const = 0; // in this run
    virtual void ShowInterstitial(AdPlacement placement) = 0;
    virtual Task<bool> ShowInterstitialAsync(AdPlacement placement) = 0; // true: it was shown, and has closed
    virtual void ShowRewarded(AdPlacement placement, ::RewardedState rewardedType) = 0;
    virtual void ShowBanner(AdPlacement placement, AdPosition position) = 0;
    virtual void HideBanner() = 0;
    virtual bool IsShowBanner() const = 0;
    virtual bool IsShowInterstitial() const = 0;
    virtual bool IsShowRewarded() const = 0;
    virtual void LoadAppOpenAd() = 0;
    // The advert that greets the player, once a run. Instant: what is ready, at once; otherwise the last chance, which
    // may take some seconds to load.
    virtual Task<void> TryShowAppOpenAd(bool instant) = 0;
};
