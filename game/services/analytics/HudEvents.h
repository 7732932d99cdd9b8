#pragma once

#include "game/services/analytics/AnalyticProvider.h"

#include <boost/describe/enum.hpp>

// An icon of the HUD was pressed.
enum class IconId
{
    Settings = 6
};
BOOST_DESCRIBE_ENUM(IconId, Settings)
enum class SubEventId
{
    GameWindow = 1
};
BOOST_DESCRIBE_ENUM(SubEventId, GameWindow)

struct IHudIconDesignAe : IAnalyticsEvent<IconId, SubEventId>
{
};
