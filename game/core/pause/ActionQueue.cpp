/*
 * Runs queued actions in a loop rather than nested, so each sees the finished result of the one
 * before.
 */
#include "game/core/pause/ActionQueue.h"

static void InvokeNext(IActionQueue& actionQueue)
{
    struct Running
    {
        IActionQueue& queue;
        explicit Running(IActionQueue& queue)
            : queue(queue)
        {
            queue.IsActionRunning = true;
        }
        ~Running() { queue.IsActionRunning = false; }
    };
    while (!actionQueue.Actions.empty())
    {
        // Taken out before it runs, so an action that throws isn't repeated; the flag is cleared
        // on that way out too.
        const auto action = std::move(actionQueue.Actions.front());
        actionQueue.Actions.pop_front();
        const Running running(actionQueue);
        action();
    }
    actionQueue.QueueCompleted();
}

void ActionQueueExtensions::RunAction(IActionQueue& actionQueue, std::function<void()> action)
{
    actionQueue.Actions.push_back(std::move(action));
    if (!actionQueue.IsActionRunning)
        InvokeNext(actionQueue);
}
