#pragma once

#include "game/services/analytics/DesignEvents.h"

// What the menu's gifts gave: what happened, the thing's name, how many.
struct IQuillonTvRewardDesignAe : IAnalyticsEvent<SubEventId, std::string, int>
{
};
struct IWheelOfFortuneRewardDesignAe : IAnalyticsEvent<SubEventId, std::string, int>
{
};
struct IDailyBonusClaimRewardDesignAe : IAnalyticsEvent<int> // the claimed day
{
};
struct ITakeRewardRandomGiftPopupResourceAe : IAnalyticsEvent<std::string, int>
{
};
struct IDailyTaskRewardDesignAe : IAnalyticsEvent<std::string, SubEventId> // what was given, and where
{
};
struct ITakeRewardAchievementDesignAe : IAnalyticsEvent<std::string, SubEventId>
{
};
