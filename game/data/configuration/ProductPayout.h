#pragma once

#include "engine/base/Records.h"

// What a product, a quest or a bonus can pay out.
enum class PayoutId
{
    None = 0,
    GoldenApple = 100,
    DisableAds = 200,
    SkinBox = 300,
    Skin = 350,
    BackPackSlot = 400,
    BackPackItem = 500,
    PremiumDay = 600,
    HouseSkin = 800,
    CitySkinBundle = 900,
    CitySkinElement = 950,
    GhostMode = 1000
};
BOOST_DESCRIBE_ENUM(PayoutId, None, GoldenApple, DisableAds, SkinBox, Skin, BackPackSlot, BackPackItem, PremiumDay,
    HouseSkin, CitySkinBundle, CitySkinElement, GhostMode)

struct ProductPayout
{
    PayoutId id = PayoutId::None;
    std::string name; // of the skin, house skin, item type or block of slots
    int count = 0; // apples, boxes, items or days
    std::string view; // how a tile shows it; empty: as usual
    bool operator==(const ProductPayout&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductPayout, (), (id, name, count, view))
