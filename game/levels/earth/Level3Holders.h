#pragma once

#include "game/data/difficulty/DifficultyStorageHolder.h"

// Saved progress of the greenhouse space port.
struct Level3ProgressData
{
    std::vector<std::string> flags;
};
BOOST_DESCRIBE_STRUCT(Level3ProgressData, (), (flags))
class Level3ProgressDataHolder : public Extends<DifficultyStorageHolder<Level3ProgressData>>
{
public:
    using Extends::Extends;
};

struct EnergyCellContainerDto
{
    std::vector<std::string> spent;
};
BOOST_DESCRIBE_STRUCT(EnergyCellContainerDto, (), (spent))
class EnergyCellDataHolder : public Extends<DifficultyStorageHolder<EnergyCellContainerDto>>
{
public:
    using Extends::Extends;
};
