/*
 * Stores one boolean for each hub uid of a quest, so that a hub can take its result from the save
 * instead of its conditions. ConditionHub asks Contains when it is made, reads with GetData and
 * writes with SetData.
 */
#pragma once

#include "game/quests/engine/QuestsDataHolder.h"

// The saved results of a quest's condition hubs.
struct ConditionHubStatus
{
    struct Container
    {
        std::string uid;
        bool invokeStatus = false;
        bool operator==(const Container&) const = default;
        BOOST_DESCRIBE_CLASS(Container, (), (uid, invokeStatus), (), ())
    };
    std::vector<Container> data;
    bool operator==(const ConditionHubStatus&) const = default;
};
BOOST_DESCRIBE_STRUCT(ConditionHubStatus, (), (data))

class ConditionHubHolder : public Extends<QuestsDataHolder<ConditionHubStatus>>
{
public:
    using Extends::Extends;
    using QuestsDataHolder::Contains;
    using QuestsDataHolder::GetData;
    using QuestsDataHolder::SetData;

    // The entry's existence counts, not its value: a saved false is also a saved result.
    bool Contains(int questId, const std::string& uid) { return QuestEntries::Find(*this, questId, uid) != nullptr; }
    bool GetData(int questId, const std::string& uid) { return QuestEntries::Get(*this, questId, uid).invokeStatus; }
    void SetData(int questId, const std::string& uid, bool invokeStatus)
    {
        QuestEntries::Place(*this, questId, uid).invokeStatus = invokeStatus;
    }
};
