#pragma once

#include "game/services/analytics/AnalyticProvider.h"
#include "game/services/analytics/ProgressionEvents.h"

struct IMinigameCompleteDesignAe : IAnalyticsEvent<std::string, long long> // which game was won, after how many ticks
{
};
struct IMiniGameConveyorProgressAe : IAnalyticsEvent<GAProgressionStatus>
{
};
// What the number counts, and the number.
struct IMinigameCraneProgressAe : IAnalyticsEvent<GAProgressionStatus, std::string, int>
{
};
struct IMinigameCraneClosedDesignAe : IAnalyticsEvent<>
{
};
// How the games of guns and cameras go. The service isn't told.
struct IMinigameBugsProgressAe : IAnalyticsEvent<GAProgressionStatus, std::string, int>
{
};
struct IMinigameBugsClosedDesignAe : IAnalyticsEvent<>
{
};
struct IMinigameRobocatProgressAe : IAnalyticsEvent<GAProgressionStatus, std::string, int>
{
};
struct IMiniDendroidProgressAe : IAnalyticsEvent<GAProgressionStatus, std::string, int>
{
};
struct ICamerasMinigameProgressAe : IAnalyticsEvent<GAProgressionStatus, float>
{
};
struct ICamerasGlyphCollectedProgressAe : IAnalyticsEvent<int>
{
};
