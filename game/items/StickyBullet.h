#pragma once

#include "game/items/BackpackItem.h"

// The ammunition of the sticky gun.
class StickyBullet : public BackpackItem
{
    BOOST_DESCRIBE_CLASS(StickyBullet, (BackpackItem), (), (), ())
};
