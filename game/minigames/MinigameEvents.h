#pragma once

#include "game/services/analytics/AnalyticProvider.h"

struct IMinigameCompleteDesignAe : IAnalyticsEvent<std::string, long long> // which game was won, after how many ticks
{
};
