#pragma once

#include "game/items/BackpackItem.h"

// A box with skins: it is opened, never taken into the hands.
class SkinBox : public BackpackItem
{
    BOOST_DESCRIBE_CLASS(SkinBox, (BackpackItem), (), (), ())
};
