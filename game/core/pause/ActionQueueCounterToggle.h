#pragma once

#include "engine/container/Container.h"
#include "game/core/pause/ActionQueue.h"
#include "game/core/pause/LockList.h"

// A flag that is on while at least one owner holds it.
class ActionQueueCounterToggle : public Implements<IActionQueue, IDisposable>
{
public:
    void Enable(Object* locker);
    void Disable(Object* locker);
    void SetToggle(bool isToggle, Object* locker) { isToggle ? Enable(locker) : Disable(locker); }

    bool IsToggled() const { return _isToggled; }
    void SetIsToggled(bool isToggled); // raises the change first, then stores it

    Signal<bool> ToggleChange;

    void QueueCompleted() override;
    void Dispose() override;

private:
    LockList _lockers;
    bool _isToggled = false;
};
