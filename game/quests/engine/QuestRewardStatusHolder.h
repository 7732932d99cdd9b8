#pragma once

#include "game/data/DataHolder.h"

// The quests whose reward was paid.
struct QuestRewardStatus
{
    std::vector<int> rewardedQuests;
    bool operator==(const QuestRewardStatus&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuestRewardStatus, (), (rewardedQuests))
class QuestRewardStatusHolder : public Extends<DataHolder<QuestRewardStatus>>
{
public:
    using Extends::Extends;
};
