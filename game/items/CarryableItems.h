#pragma once

#include "game/items/BackpackItem.h"

// The things that are simply carried: other features look for their class.
#define CARRYABLE(Kind, Base)                                                                                          \
    class Kind : public Base                                                                                           \
    {                                                                                                                  \
        BOOST_DESCRIBE_CLASS(Kind, (Base), (), (), ())                                                                 \
    };
CARRYABLE(Battery, BackpackItem)
CARRYABLE(Butterfly, BackpackItem)
CARRYABLE(CardCrane, BackpackItem)
CARRYABLE(Cheese, BackpackItem)
CARRYABLE(CrabWaterBox, BackpackItem)
CARRYABLE(CrabWaterScanner, BackpackItem)
CARRYABLE(CrowBar, BackpackItem)
CARRYABLE(CryoCapsule, BackpackItem) // goes into a pot on the stove
CARRYABLE(CryoPlant, BackpackItem)
CARRYABLE(Crystal, BackpackItem)
CARRYABLE(ElectronicCard, BackpackItem)
CARRYABLE(Fertilizer, BackpackItem)
CARRYABLE(FishingRod, BackpackItem)
CARRYABLE(Gear, BackpackItem)
CARRYABLE(MagnetBackpackItem, BackpackItem)
CARRYABLE(Scanner, BackpackItem)
CARRYABLE(Secateur, BackpackItem)
CARRYABLE(Shovel, BackpackItem)
CARRYABLE(ZidaLollipop, BackpackItem)
CARRYABLE(Key, BackpackItem)
CARRYABLE(Card, Key)
#undef CARRYABLE
