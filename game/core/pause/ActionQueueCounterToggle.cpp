/*
 * Queues changes to the owner list; only the drained queue turns the list into the flag, so a
 * Disable and Enable within one run raise nothing.
 */
#include "game/core/pause/ActionQueueCounterToggle.h"

void ActionQueueCounterToggle::Enable(Object* locker)
{
    ActionQueueExtensions::RunAction(*this, [this, locker] { _lockers.Take(locker); });
}

void ActionQueueCounterToggle::Disable(Object* locker)
{
    ActionQueueExtensions::RunAction(*this, [this, locker] { _lockers.Release(locker); });
}

void ActionQueueCounterToggle::SetIsToggled(bool isToggled)
{
    if (isToggled == _isToggled)
        return;
    // Handlers that ask IsToggled during the signal still get the old value.
    ToggleChange.Raise(isToggled);
    _isToggled = isToggled;
}

void ActionQueueCounterToggle::QueueCompleted() { SetIsToggled(!_lockers.IsEmpty()); }

void ActionQueueCounterToggle::Dispose()
{
    _lockers.Clear();
    ToggleChange = {};
    Actions.clear();
}
