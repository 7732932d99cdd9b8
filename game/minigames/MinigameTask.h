#pragma once

#include "engine/frame/Frame.h"

// One thing that goes on in a mini-game until it is stopped; a new one ends the last.
class MinigameTask
{
public:
    void Run(const Task<>& task)
    {
        Stop();
        if (!task.IsDone())
            _work = task.GetOutcome();
    }
    void Stop()
    {
        if (const auto work = std::exchange(_work, nullptr))
            work->Drop();
    }
    bool IsRunning() const { return _work != nullptr && !_work->isDone; }

private:
    std::shared_ptr<Work> _work;
};
