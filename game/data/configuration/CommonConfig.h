/*
 * Plain records for the general settings, filled from the text of the key CommonConfig. The
 * smaller structs are nested in CommonConfig, and the describe macros expose their members by name
 * to code that walks records generically. ConfigHolder compares whole records to decide whether
 * listeners hear of a change.
 */
#pragma once

#include "engine/base/Records.h"

// Skip buttons of a tutorial cinematic; delays in seconds.
struct TutorialCinematicSetting
{
    bool showTutorSkip = false;
    int delayShowTutorSkip = 0;
    bool showCinematicSkip = false;
    int delayShowCinematicSkip = 0;
    bool operator==(const TutorialCinematicSetting&) const = default;
};
// Boost.Describe knows just the members named here, while operator== compares every member. A new
// field has to be added to both the struct and this list.
BOOST_DESCRIBE_STRUCT(
    TutorialCinematicSetting, (), (showTutorSkip, delayShowTutorSkip, showCinematicSkip, delayShowCinematicSkip))

// A named list of extra items to spawn in levels; types are the inventory's item kinds.
struct ConfiguredSpawnItem
{
    int type = 0;
    int count = 0;
    bool operator==(const ConfiguredSpawnItem&) const = default;
};
BOOST_DESCRIBE_STRUCT(ConfiguredSpawnItem, (), (type, count))
struct ConfiguredSpawnConfig
{
    std::string name;
    std::vector<ConfiguredSpawnItem> items;
    bool operator==(const ConfiguredSpawnConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ConfiguredSpawnConfig, (), (name, items))

struct SpecialOfferConfig
{
    bool enabled = false;
    std::string productId;
    int paidMultiplier = 0;
    bool operator==(const SpecialOfferConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpecialOfferConfig, (), (enabled, productId, paidMultiplier))

struct CommonConfig
{
    // Starts false, so an accepted text, which must set it to true, differs from a fresh record
    // even if its other values are defaults.
    bool correctParseMarker = false;
    int firstEnterReward = 0; // golden apples
    float delayBoomBoxPlay = 0;
    float nextInstrumentChoosingStateTime = 0;
    // Without a value when the text names no list, which is distinct from a list that is present
    // and empty.
    std::optional<std::vector<std::string>> bloggerDeviceIds;
    TutorialCinematicSetting startCinematic, midCinematic, finalCinematic;
    bool isShowExitPopup = false; // when false the back key is ignored
    std::vector<ConfiguredSpawnConfig> configuredSpawns;
    SpecialOfferConfig specialOffer;
    bool operator==(const CommonConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(CommonConfig, (),
    (correctParseMarker, firstEnterReward, delayBoomBoxPlay, nextInstrumentChoosingStateTime, bloggerDeviceIds,
        startCinematic, midCinematic, finalCinematic, isShowExitPopup, configuredSpawns, specialOffer))
