/*
 * Declares what the analytics service can be told of windows: openings, closings, buttons, swipes
 * and settings. An event's template arguments are the values it is published with, and TellButton
 * does so for the plain button press. BUTTON_IDS is the single source of the button names,
 * expanded into the enum and into its description.
 */
#pragma once

#include "game/services/analytics/DesignEvents.h"

#include <boost/describe/enum.hpp>

// The fixed underlying type lets the events take a WindowType by value without its enumerators.
enum class WindowType : int;

// A window's button, as the analytics service is told. Sosial: one of the game's pages in the web.
// clang-format off
#define BUTTON_IDS(X) \
    X(ToMenu) X(ToShop) X(Settings) X(ToOpacity) X(Close) X(Play) X(Continue) X(NewGame) X(Sosial) X(Achievments) \
    X(SkinCatalog) X(Daily) X(Items) X(Apples) X(SkinBoxes) X(Bonuses) X(Info) X(SeeMore) X(ApplesBalance) \
    X(SkinBoxesInfo) X(Buy) X(Back) X(Rate) X(Later) X(ADS) X(Update) X(Ok) X(NoInternet) X(GotIt) X(Remove) \
    X(Equip) X(Unequip) X(Open) X(Save) X(Sale) X(Missions) X(MainGame) X(Up) X(Down) X(Left) X(Right) X(Locked) \
    X(Select) X(Accept) X(Spin) X(NoADS) X(TutorialTogle) X(Ghost) X(Normal) X(Hard) X(Insane) X(Refresh) X(Get) \
    X(Claim) X(AdsSpeedUp) X(Find) X(AlienTablet) X(Tap) X(Submit) X(Take) X(Reroll) X(Hint) X(DontShowAgain) \
    X(ChangeLevel)
// clang-format on

enum class ButtonId
{
// Values follow the position in the list: ToMenu is 0, ToShop 1, Settings 2. A name put in the
// middle shifts those after it.
#define BUTTON_ID(name) name,
    BUTTON_IDS(BUTTON_ID)
#undef BUTTON_ID
};

// The same list again, so a new name in BUTTON_IDS reaches the enum and its description together.
BOOST_DESCRIBE_ENUM_BEGIN(ButtonId)
#define BUTTON_ID(name) BOOST_DESCRIBE_ENUM_ENTRY(ButtonId, name)
BUTTON_IDS(BUTTON_ID)
#undef BUTTON_ID
BOOST_DESCRIBE_ENUM_END(ButtonId)

struct IOpenWindowDesignAe : IAnalyticsEvent<WindowType>
{
};
struct IWindowButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>
{
};
inline void TellButton(AnalyticProvider& analytics, WindowType window, ButtonId button)
{
    analytics.GetEvent<IWindowButtonDesignAe>().Publish(window, button);
}
struct IWindowButtonWithValuesDesignAe : IAnalyticsEvent<WindowType, ButtonId, std::vector<std::string>>
{
};
struct IWindowSwipeButtonDesignAe : IAnalyticsEvent<WindowType, ButtonId>
{
};
struct IOpenWindowWithValueDesignAe : IAnalyticsEvent<WindowType, std::string>
{
};
struct ICloseWindowDesignAe : IAnalyticsEvent<WindowType>
{
};
struct ISettingSetDesignAe : IAnalyticsEvent<SubEventId, std::string>
{
};
