#pragma once

#include "game/data/difficulty/DifficultyStorageHolder.h"

// Which battery spawn points are used up.
struct BatteriesSpawnStatuses
{
    std::vector<int> usedSpawnPoints;
};
BOOST_DESCRIBE_STRUCT(BatteriesSpawnStatuses, (), (usedSpawnPoints))
class BatteriesSpawnHolder : public Extends<DifficultyStorageHolder<BatteriesSpawnStatuses>>
{
public:
    using Extends::Extends;
};
