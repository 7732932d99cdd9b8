#pragma once

#include "game/data/difficulty/DifficultyStorageHolder.h"

// Saved progress of the greenhouse space port.
struct Level3ProgressData
{
    bool isLianHintUsed = false;
    bool isTabletTaken = false;
};
BOOST_DESCRIBE_STRUCT(Level3ProgressData, (), (isLianHintUsed, isTabletTaken))
class Level3ProgressDataHolder : public Extends<DifficultyStorageHolder<Level3ProgressData>>
{
public:
    Level3ProgressDataHolder(ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider,
        DifficultyDataHolder& difficultyDataHolder)
        : Extends(localDataProvider, filenameHashProvider)
        , _difficultyDataHolder(difficultyDataHolder)
    {
    }
    bool IsTabletTaken() { return Load(_difficultyDataHolder.GetCurrentDifficultyMode()).isTabletTaken; }
    void SetTabletTaken() // saved at once
    {
        const DifficultyMode mode = _difficultyDataHolder.GetCurrentDifficultyMode();
        Level3ProgressData data = Load(mode);
        data.isTabletTaken = true;
        Save(data, mode);
    }

private:
    DifficultyDataHolder& _difficultyDataHolder;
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
