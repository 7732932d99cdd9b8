#pragma once

#include "game/inventory/StunType.h"
#include "game/services/analytics/AnalyticProvider.h"

#include <boost/describe/enum.hpp>

// Where something happened, as the analytics service is told.
enum class SubEventId
{
    MainGame = 0,
    GameWindow = 1,
    Game = 2,
    Sensitivity = 3,
    OpacityMap = 4,
    OpacityControl = 5,
    OpacityCursor = 6,
    Music = 7,
    Sounds = 8,
    Language = 9,
    Lefthanded = 10,
    Tutorial = 11,
    MainMenu = 12,
    Shop = 13,
    First = 14,
    All = 15,
    Main = 16,
    Apples = 17,
    Bonuses = 18,
    News = 19,
    SecretQuest = 20,
    Fuset = 21,
    ForFree = 22,
    ForAds = 23,
    Success = 24,
    Fail = 25,
    Get = 26,
    Spin = 27,
    Spinner = 28,
    FinishGame = 29,
    AppOpen = 30,
    Interstitial = 31,
    Reward = 32,
    Banner = 33,
    AppReturn = 34,
    Any = 35,
    RewardedInterstitial = 36,
    Reroll = 37,
    Take = 38
};
BOOST_DESCRIBE_ENUM(SubEventId, MainGame, GameWindow, Game, Sensitivity, OpacityMap, OpacityControl, OpacityCursor,
    Music, Sounds, Language, Lefthanded, Tutorial, MainMenu, Shop, First, All, Main, Apples, Bonuses, News, SecretQuest,
    Fuset, ForFree, ForAds, Success, Fail, Get, Spin, Spinner, FinishGame, AppOpen, Interstitial, Reward, Banner,
    AppReturn, Any, RewardedInterstitial, Reroll, Take)

enum class IconId
{
    Jump,
    SitDown,
    StandUp,
    Journal,
    DailyTaskProgress,
    DailyTaskProgressShower,
    Settings,
    Belt,
    Backpack
};
BOOST_DESCRIBE_ENUM(
    IconId, Jump, SitDown, StandUp, Journal, DailyTaskProgress, DailyTaskProgressShower, Settings, Belt, Backpack)

struct IHudIconDesignAe : IAnalyticsEvent<IconId, SubEventId> // pressed
{
};
struct IActiveItemDesignAe : IAnalyticsEvent<bool, SubEventId, std::string> // used with success, the item
{
};
struct IPlayerThrowItemDesignAe : IAnalyticsEvent<SubEventId, std::string> // the thing's name
{
};
struct IEffectStunDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string> // level, who
{
};
struct IEffectEntityDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string, StunType> // level, who, what
{
};
struct IChasePlayerDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string> // somebody is after him: level, who
{
};
struct ICaughtEnemyDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string> // and has got him: level, who
{
};
struct ILaunchGameDesignAe : IAnalyticsEvent<SubEventId, SubEventId>
{
};
struct ITakeEnergyCellDesignAe : IAnalyticsEvent<int, std::string> // seconds since the player came, the cell
{
};
struct ISpentEnergyCellDesignAe : IAnalyticsEvent<int, std::string>
{
};
