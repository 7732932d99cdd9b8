#pragma once

#include "engine/container/Container.h"
#include "game/core/pause/ActionQueue.h"
#include "game/core/pause/LockList.h"

// Base of services that wait until no owner blocks them. An override of QueueCompleted reads Lockers: empty means
// nobody blocks.
class BaseLockerQueue : public Implements<IActionQueue, IDisposable>
{
public:
    void QueueCompleted() override {}
    void Dispose() override { Lockers.Clear(); }

protected:
    void Lock(Object* locker)
    {
        ActionQueueExtensions::RunAction(*this, [this, locker] { Lockers.Take(locker); });
    }
    void Unlock(Object* locker)
    {
        ActionQueueExtensions::RunAction(*this, [this, locker] { Lockers.Release(locker); });
    }

    LockList Lockers;
};
