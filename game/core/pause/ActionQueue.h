#pragma once

#include <deque>
#include <functional>

// Changes of one object, one after another: a change requested while another runs waits behind it, and
// QueueCompleted runs when the queue has drained.
struct IActionQueue
{
    virtual ~IActionQueue() = default;
    virtual void QueueCompleted() = 0;

    std::deque<std::function<void()>> Actions;
    bool IsActionRunning = false;
};

namespace ActionQueueExtensions
{
    // Runs it now, or after the running ones. An action that fails doesn't block the next.
    void RunAction(IActionQueue& actionQueue, std::function<void()> action);
}
