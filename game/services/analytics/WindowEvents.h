#pragma once

#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/WindowType.h"

#include <boost/describe/enum.hpp>

// A window's button, as the analytics service is told.
enum class ButtonId
{
    ToMenu = 0,
    ToShop = 1,
    ToOpacity = 3,
    Close = 4,
    Play = 5,
    NewGame = 7,
    Sosial = 8, // one of the game's pages in the web
    Apples = 13,
    ApplesBalance = 18,
    Buy = 20,
    Back = 21,
    Rate = 22,
    Later = 23,
    ADS = 24,
    Update = 25,
    Ok = 26,
    NoInternet = 27,
    GotIt = 28,
    Equip = 30,
    Open = 32,
    Save = 33,
    Sale = 34,
    Accept = 43,
    Spin = 44,
    TutorialTogle = 46,
    Ghost = 47,
    Normal = 48,
    Hard = 49,
    Insane = 50,
    Refresh = 51,
    Claim = 53,
    AdsSpeedUp = 54,
    Find = 55,
    Tap = 57,
    Submit = 58,
    Take = 59,
    Reroll = 60,
    Hint = 61,
    DontShowAgain = 62,
    ChangeLevel = 63
};
BOOST_DESCRIBE_ENUM(ButtonId, ToMenu, ToShop, ToOpacity, Close, Play, NewGame, Sosial, Apples, ApplesBalance, Buy,
    Back, Rate, Later, ADS, Update, Ok, NoInternet, GotIt, Equip, Open, Save, Sale, Accept, Spin, TutorialTogle,
    Ghost, Normal, Hard, Insane, Refresh, Claim, AdsSpeedUp, Find, Tap, Submit, Take, Reroll, Hint, DontShowAgain,
    ChangeLevel)

struct IOpenWindowDesignAe : IAnalyticsEvent<WindowType>
{
};
struct IWindowButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>
{
};
struct IWindowButtonWithValuesDesignAe : IAnalyticsEvent<WindowType, ButtonId, std::vector<std::string>>
{
};
struct IWindowSwipeButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>
{
};
struct IOpenWindowWithValueDesignAe : IAnalyticsEvent<WindowType, std::string>
{
};
struct ICloseWindowDesignAe : IAnalyticsEvent<WindowType>
{
};
struct ISettingSetDesignAe : IAnalyticsEvent<SubEventId, std::string>
{
};
