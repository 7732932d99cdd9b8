#pragma once

#include "engine/base/Records.h"
#include "game/core/constants/HouseSkinCatalogPages.h"
#include "game/skins/TiersDropCounter.h"

// How skin boxes are drawn.
struct SkinboxConfig
{
    bool correctParseMarker = false;
    TiersDropCounter tiersDropCounterDistribution; // weights
    // So many drops in a row of a lower tier force at least this one. The first isn't used.
    TiersDropCounter guaranteeTiersDropCounterInterval;
    std::vector<std::string> eventsCurrent; // collections
    int guaranteeEvents = 0; // after so many drops from events "Default" is left out once
    TiersDropCounter dublicateReroll; // a skin that he has is drawn again so many times, and once more; -1: never
    bool operator==(const SkinboxConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SkinboxConfig, (),
    (correctParseMarker, tiersDropCounterDistribution, guaranteeTiersDropCounterInterval, eventsCurrent,
        guaranteeEvents, dublicateReroll))

// One house skin in the catalogue.
struct HouseSkinCatalogConfigItem
{
    std::string id;
    HouseSkinCatalogPages type = HouseSkinCatalogPages::None;
    bool isNew = false, isSale = false; // badges
    std::string offerEnd; // "dd.MM.yyyy HH:mm"; on the page of offers
    bool operator==(const HouseSkinCatalogConfigItem&) const = default;
};
BOOST_DESCRIBE_STRUCT(HouseSkinCatalogConfigItem, (), (id, type, isNew, isSale, offerEnd))

struct HouseSkinCatalogConfig
{
    bool correctParseMarker = false;
    std::vector<HouseSkinCatalogConfigItem> HouseSkinCatalogItems;
    bool operator==(const HouseSkinCatalogConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(HouseSkinCatalogConfig, (), (correctParseMarker, HouseSkinCatalogItems))
