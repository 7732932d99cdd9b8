#pragma once

#include "game/services/analytics/AnalyticProvider.h"
#include "game/ui/framework/WindowType.h"

struct IOpenWindowDesignAe : IAnalyticsEvent<WindowType>
{
};
