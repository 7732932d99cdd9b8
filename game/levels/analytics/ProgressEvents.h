#pragma once

#include "game/services/analytics/AnalyticProvider.h"
#include "game/services/analytics/ProgressionEvents.h"

#include <cstdint>

// Their handlers watch the game by themselves. Seconds are game time, ticks are AnalyticTime.
struct ILevel4ProgressAe : IAnalyticsEvent<GAProgressionStatus, int, float> // section, seconds
{
};
struct ILevel4SectionsProgressAe : IAnalyticsEvent<GAProgressionStatus, int, float>
{
};
struct ISpaceShooterProgressAe : IAnalyticsEvent<GAProgressionStatus, int, float> // wave, seconds
{
};
struct IQuestArcTaskStartProgressAe : IAnalyticsEvent<std::string, std::string> // difficulty, task
{
};
struct IQuestArcTaskCompleteProgressAe : IAnalyticsEvent<std::string, std::string, std::int64_t> // ticks
{
};
struct IQuestArcTaskFailProgressAe : IAnalyticsEvent<std::string, std::string>
{
};
struct IQuestArcCompleteDesignAe : IAnalyticsEvent<std::string, std::int64_t> // quest, ticks
{
};
struct ISceneLoadedDesignAe : IAnalyticsEvent<std::string>
{
};
struct ISceneTransitionDesignAe : IAnalyticsEvent<std::string, std::string> // from, to
{
};
