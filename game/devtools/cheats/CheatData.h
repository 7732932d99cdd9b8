#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/data/DataHolder.h"

// The bonus clock as developers have left it: see CustomTimeRetriever.
struct CheatDataDailyBonus
{
    bool enable = false;
    std::int64_t startTime = 0, lastUpdateTime = 0; // seconds since 1970
    bool operator==(const CheatDataDailyBonus&) const = default;
};
BOOST_DESCRIBE_STRUCT(CheatDataDailyBonus, (), (enable, startTime, lastUpdateTime))

// How developers have shifted the game's clocks.
struct CheatData
{
    bool useLocalTime = false; // the device's own clock, and no offset
    int offset = 0; // milliseconds
    CheatDataDailyBonus debugDailyBonus;
    bool operator==(const CheatData&) const = default;
};
BOOST_DESCRIBE_STRUCT(CheatData, (), (useLocalTime, offset, debugDailyBonus))

class CheatsSaveDataHolder : public Extends<DataHolder<CheatData>>
{
public:
    CheatsSaveDataHolder(ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder)
        : Extends(localDataProvider, registryHolder)
    {
    }
};

// The game's clock in a run with the developers' tools.
class TimeHelperWrapper : public Extends<TimeHelper>
{
public:
    TimeHelperWrapper(ActualTime& actualTime, CheatsSaveDataHolder& saveDataHolder)
        : Extends(actualTime)
        , _saveDataHolder(saveDataHolder)
    {
    }
    std::int64_t NowMilliseconds() override;

private:
    CheatsSaveDataHolder& _saveDataHolder;
};
