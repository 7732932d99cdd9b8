/*
 * Holds three numbers, picked by rarity, and can add to one of them while it clears the other two.
 */
#pragma once

#include "game/core/constants/SkinRarity.h"

#include <boost/describe/class.hpp>

// A number for each rarity that boxes hold: counted, or set.
struct TiersDropCounter
{
    int tier1 = 0, tier2 = 0, tier3 = 0; // UNCOMMON, RARE, EPIC

    int GetTierByRarity(SkinRarity rarity) const
    {
        // DEFAULT reads tier1 too, though counting leaves it out.
        return rarity == SkinRarity::EPIC ? tier3 : rarity == SkinRarity::RARE ? tier2 : tier1;
    }
    void IncrementTierInfoCount(SkinRarity rarity, int count, bool discountOthers)
    {
        if (rarity == SkinRarity::DEFAULT)
            return;
        // Taken before the reset: from 2, 1, 0, one more RARE with discountOthers gives 0, 2, 0.
        const int sum = GetTierByRarity(rarity) + count;
        if (discountOthers)
            *this = {};
        (rarity == SkinRarity::EPIC ? tier3 : rarity == SkinRarity::RARE ? tier2 : tier1) = sum;
    }
    bool operator==(const TiersDropCounter&) const = default;
};
BOOST_DESCRIBE_STRUCT(TiersDropCounter, (), (tier1, tier2, tier3))
