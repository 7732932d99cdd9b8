#pragma once

#include "engine/base/Signal.h"

#include <deque>

class QueueTask;
using QueueTaskDelegate = std::function<void(QueueTask&)>;

// One piece of work in a queue; it tells when it is done.
class QueueTask : public Object
{
public:
    explicit QueueTask(QueueTaskDelegate executeFunc)
        : executeFunc(std::move(executeFunc))
    {
    }
    void Complete() { OnComplete.Raise(); }

    QueueTaskDelegate executeFunc; // may be none: then somebody else completes the task
    Signal<> OnComplete;
};

// Runs tasks one at a time, in order of arrival; each starts when the one before it has completed.
class QueueTaskManager : public Object
{
public:
    void AddQueueTask(std::shared_ptr<QueueTask> task);
    std::size_t GetTasksCount() const { return _queueTasks.size(); } // the running one included

private:
    void StartFirst();
    void HandleComplete();

    std::deque<std::shared_ptr<QueueTask>> _queueTasks;
};
