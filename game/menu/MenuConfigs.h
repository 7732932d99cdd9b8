#pragma once

#include "game/menu/notifications/NotificationsConfig.h"

// One step of the television's track: "Apple" for golden apples, "RndTrap" for a trap that is drawn, or an ItemType.
struct ItemData
{
    std::string id;
    int count = 0;
    bool operator==(const ItemData&) const = default;
};
BOOST_DESCRIBE_STRUCT(ItemData, (), (id, count))

// Remote configuration of the television. The last step is the grand prize: so many skin boxes.
struct QuillonTvSettings
{
    std::vector<ItemData> items;
    bool correctParseMarker = false;
    bool operator==(const QuillonTvSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuillonTvSettings, (), (items, correctParseMarker))
