#pragma once

#include "game/quests/engine/QuestsDataHolder.h"

enum class QuestStatus
{
    None = 0,
    Available = 10,
    Accepted = 20,
    Failed = 30,
    Completed = 40,
    Claimed = 50,
    Dead = 60 // closed for good: no flow passes it
};
BOOST_DESCRIBE_ENUM(QuestStatus, None, Available, Accepted, Failed, Completed, Claimed, Dead)

class QuestStatusHolder : public Extends<QuestsDataHolder<QuestStatus>>
{
public:
    using Extends::Extends;
};
