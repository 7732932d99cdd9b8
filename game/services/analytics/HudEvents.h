#pragma once

#include "game/services/analytics/DesignEvents.h"

// An icon of the HUD was pressed.
enum class IconId
{
    Settings = 6
};
BOOST_DESCRIBE_ENUM(IconId, Settings)

struct IHudIconDesignAe : IAnalyticsEvent<IconId, SubEventId>
{
};
