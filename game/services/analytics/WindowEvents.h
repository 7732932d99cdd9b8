#pragma once

#include "game/services/analytics/AnalyticProvider.h"
#include "game/ui/framework/WindowType.h"

#include <boost/describe/enum.hpp>

// A window's button, as the analytics service is told.
enum class ButtonId
{
    Close = 4,
    Sosial = 8, // one of the game's pages in the web
    Apples = 13,
    ApplesBalance = 18,
    ADS = 24,
    Ok = 26,
    NoInternet = 27,
    Equip = 30,
    Open = 32,
    Save = 33,
    Sale = 34
};
BOOST_DESCRIBE_ENUM(ButtonId, Close, Sosial, Apples, ApplesBalance, ADS, Ok, NoInternet, Equip, Open, Save, Sale)

struct IOpenWindowDesignAe : IAnalyticsEvent<WindowType>
{
};
struct IWindowButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>
{
};
struct IWindowButtonWithValuesDesignAe : IAnalyticsEvent<WindowType, ButtonId, std::vector<std::string>>
{
};
