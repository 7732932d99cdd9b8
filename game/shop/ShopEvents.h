#pragma once

#include "game/services/analytics/AnalyticProvider.h"

enum class WindowType : int;

// A button of the shop, or the term of a page.
struct IShopWindowButtonDesignAe : IAnalyticsEvent<WindowType, std::string>
{
};
struct IPromoCodeRewardDesignAe : IAnalyticsEvent<WindowType, bool> // whether the gift was taken
{
};
