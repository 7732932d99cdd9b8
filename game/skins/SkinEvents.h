#pragma once

#include "game/services/analytics/AnalyticProvider.h"
#include "game/skins/Skin.h"

struct ISkinSelectDesignAe : IAnalyticsEvent<std::string, SkinTier, std::string> // collection, grade, skin
{
};
struct ISkinPlayDesignAe : IAnalyticsEvent<SkinTier, std::string>
{
};
