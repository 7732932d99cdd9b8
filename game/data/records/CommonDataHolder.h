#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"

// How often the space levels were entered.
struct CommonData
{
    int amountEntranceInLevel4OnMode = 0;
    int amountEntranceInSpaceShooterArcade = 0;
    bool operator==(const CommonData&) const = default;
};
BOOST_DESCRIBE_STRUCT(CommonData, (), (amountEntranceInLevel4OnMode, amountEntranceInSpaceShooterArcade))

class CommonDataHolder : public Extends<DataHolder<CommonData>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Clear(); }
};
