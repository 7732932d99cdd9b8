#pragma once

#include "game/ai/StunType.h"
#include "game/services/analytics/AnalyticProvider.h"

#include <boost/describe/enum.hpp>

// Where something happened, as the analytics service is told.
enum class SubEventId
{
    MainGame = 0,
    GameWindow = 1,
    Language = 9,
    MainMenu = 12,
    Apples = 17,
    Get = 26,
    Spin = 27
};
BOOST_DESCRIBE_ENUM(SubEventId, MainGame, GameWindow, Language, MainMenu, Apples, Get, Spin)

enum class IconId
{
    Settings = 6
};
BOOST_DESCRIBE_ENUM(IconId, Settings)

struct IHudIconDesignAe : IAnalyticsEvent<IconId, SubEventId> // pressed
{
};
struct IActiveItemDesignAe : IAnalyticsEvent<bool, SubEventId, std::string> // used with success, the item
{
};
struct IPlayerThrowItemDesignAe : IAnalyticsEvent<SubEventId, std::string> // the thing's name
{
};
struct IEffectStunDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string> // level, who
{
};
struct IEffectEntityDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string, StunType> // level, who, what
{
};
struct IChasePlayerDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string> // somebody is after him: level, who
{
};
struct ICaughtEnemyDesignAe : IAnalyticsEvent<SubEventId, std::string, std::string> // and has got him: level, who
{
};
