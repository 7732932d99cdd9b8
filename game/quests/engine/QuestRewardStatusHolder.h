#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"

// The quests whose reward was paid, in that order.
struct QuestRewardStatus
{
    std::vector<int> collectedQuests;
    bool operator==(const QuestRewardStatus&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuestRewardStatus, (), (collectedQuests))
class QuestRewardStatusHolder : public Extends<DataHolder<QuestRewardStatus>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Clear(); }
};
