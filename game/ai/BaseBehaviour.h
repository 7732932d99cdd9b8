#pragma once

#include "game/ui/framework/View.h"

struct PatrolPointsIndex
{
    int index = 0;
    bool operator==(const PatrolPointsIndex&) const = default;
};
BOOST_DESCRIBE_STRUCT(PatrolPointsIndex, (), (index))

// Common base of the player and all characters that come from the pool.
class BaseBehaviour : public ViewOf<PatrolPointsIndex>
{
    BOOST_DESCRIBE_CLASS(BaseBehaviour, (ViewOf<PatrolPointsIndex>), (), (), ())
};
