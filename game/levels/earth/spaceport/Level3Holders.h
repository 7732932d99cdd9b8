#pragma once

#include "game/data/difficulty/DifficultyStorageHolder.h"

// Saved progress of the greenhouse space port.
struct Level3ProgressData
{
    bool isLianHintUsed = false; // the second vine has been cut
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
    Level3ProgressData Data() { return Load(_difficultyDataHolder.GetCurrentDifficultyMode()); }
    bool IsLianHintUsed() { return Data().isLianHintUsed; }
    bool IsTabletTaken() { return Data().isTabletTaken; }
    void SetLianHintUsed() { Set(&Level3ProgressData::isLianHintUsed); }
    void SetTabletTaken() { Set(&Level3ProgressData::isTabletTaken); }

private:
    void Set(bool Level3ProgressData::*flag) // saved at once
    {
        Level3ProgressData data = Data();
        data.*flag = true;
        Save(data, _difficultyDataHolder.GetCurrentDifficultyMode());
    }
    DifficultyDataHolder& _difficultyDataHolder;
};

// The energy cells that went into the ship.
struct EnergyCellStatusDto
{
    std::string uid;
    bool IsCollected = false;
};
BOOST_DESCRIBE_STRUCT(EnergyCellStatusDto, (), (uid, IsCollected))
struct EnergyCellContainerDto
{
    std::vector<EnergyCellStatusDto> EnergyCellsDto;
};
BOOST_DESCRIBE_STRUCT(EnergyCellContainerDto, (), (EnergyCellsDto))
class EnergyCellDataHolder : public Extends<DifficultyStorageHolder<EnergyCellContainerDto>>
{
public:
    using Extends::Extends;
    void CollectEnergyCell(DifficultyMode mode, const std::string& uid) // saved at once
    {
        EnergyCellContainerDto data = Load(mode);
        const auto found = std::find_if(data.EnergyCellsDto.begin(), data.EnergyCellsDto.end(),
            [&](const EnergyCellStatusDto& each) { return each.uid == uid; });
        if (found == data.EnergyCellsDto.end())
            data.EnergyCellsDto.push_back({uid, true});
        else
            found->IsCollected = true;
        Save(std::move(data), mode);
    }
};
