#pragma once

#include "game/data/difficulty/DifficultyStorageHolder.h"

// Where the king of the toy ducks was last.
struct KingToyDuckContainer
{
    std::vector<std::string> places;
};
BOOST_DESCRIBE_STRUCT(KingToyDuckContainer, (), (places))
class KingToyDuckSpawnHolder : public Extends<DifficultyStorageHolder<KingToyDuckContainer>>
{
public:
    using Extends::Extends;
};
