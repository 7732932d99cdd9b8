#pragma once

#include "game/quests/engine/QuestsDataHolder.h"
#include "game/quests/engine/TaskId.h"

enum class TaskStatus
{
    None = 0,
    Active = 1,
    Complete = 2
};
BOOST_DESCRIBE_ENUM(TaskStatus, None, Active, Complete)

// The tasks of a quest, in the order in which they were first written.
struct QuestTaskStatuses
{
    struct Status
    {
        TaskId id = TaskId::Default;
        TaskStatus status = TaskStatus::None;
        bool operator==(const Status&) const = default;
        BOOST_DESCRIBE_CLASS(Status, (), (id, status), (), ())
    };
    std::vector<Status> data;
    bool operator==(const QuestTaskStatuses&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuestTaskStatuses, (), (data))

// What the journal shows of the tasks. For this run only: the quests' graphs set them anew.
class QuestTaskStatusHolder : public Extends<QuestsDataHolder<QuestTaskStatuses>>
{
public:
    using Extends::Extends;
    using QuestsDataHolder::Contains;
    using QuestsDataHolder::GetData;
    using QuestsDataHolder::SetData;

    void SetData(int questId, TaskId taskId, TaskStatus taskStatus);
    TaskStatus GetData(int questId, TaskId taskId); // None for a task that was never written
    bool Contains(int questId, TaskId taskId);
    void Remove(int questId, TaskId taskId);

protected:
    bool BlockSave() const override { return true; }
};
