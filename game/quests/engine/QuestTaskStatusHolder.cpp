#include "game/quests/engine/QuestTaskStatusHolder.h"

static auto FindTask(QuestTaskStatuses& tasks, TaskId taskId)
{
    return std::find_if(tasks.data.begin(), tasks.data.end(), [&](const auto& each) { return each.id == taskId; });
}

void QuestTaskStatusHolder::SetData(int questId, TaskId taskId, TaskStatus taskStatus)
{
    QuestTaskStatuses tasks = Contains(questId) ? GetData(questId) : QuestTaskStatuses();
    if (const auto found = FindTask(tasks, taskId); found != tasks.data.end())
        found->status = taskStatus;
    else
        tasks.data.push_back({taskId, taskStatus});
    SetData(questId, std::move(tasks));
}

TaskStatus QuestTaskStatusHolder::GetData(int questId, TaskId taskId)
{
    if (!Contains(questId))
        return TaskStatus::None;
    QuestTaskStatuses& tasks = GetData(questId);
    const auto found = FindTask(tasks, taskId);
    return found == tasks.data.end() ? TaskStatus::None : found->status;
}

bool QuestTaskStatusHolder::Contains(int questId, TaskId taskId)
{
    return Contains(questId) && FindTask(GetData(questId), taskId) != GetData(questId).data.end();
}

void QuestTaskStatusHolder::Remove(int questId, TaskId taskId)
{
    if (!Contains(questId, taskId))
        return;
    QuestTaskStatuses tasks = GetData(questId);
    tasks.data.erase(FindTask(tasks, taskId));
    SetData(questId, std::move(tasks));
}
