/*
 * The running task stays at the front until its OnComplete signal pops it and starts the next.
 */
#include "game/core/async/QueueTaskManager.h"

void QueueTaskManager::AddQueueTask(std::shared_ptr<QueueTask> task)
{
    _queueTasks.push_back(std::move(task));
    if (_queueTasks.size() == 1)
        StartFirst();
}

void QueueTaskManager::StartFirst()
{
    // Holds a share of the task, since executeFunc may complete it at once and so pop it.
    const std::shared_ptr<QueueTask> task = _queueTasks.front();
    task->OnComplete.Add(this, &QueueTaskManager::HandleComplete);
    if (task->executeFunc)
        task->executeFunc(*task);
}

void QueueTaskManager::HandleComplete()
{
    const std::shared_ptr<QueueTask> task = _queueTasks.front();
    _queueTasks.pop_front();
    task->OnComplete.Remove(this, &QueueTaskManager::HandleComplete);
    if (!_queueTasks.empty())
        StartFirst();
}
