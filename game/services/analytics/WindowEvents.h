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
    ADS = 24,
    NoInternet = 27,
    Find = 55,
    Hint = 61,
    DontShowAgain = 62
};
BOOST_DESCRIBE_ENUM(ButtonId, Close, Sosial, Apples, ADS, NoInternet, Find, Hint, DontShowAgain)

struct IOpenWindowDesignAe : IAnalyticsEvent<WindowType>
{
};
struct IWindowButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>
{
};
struct IWindowButtonWithValuesDesignAe : IAnalyticsEvent<WindowType, ButtonId, std::vector<std::string>>
{
};
