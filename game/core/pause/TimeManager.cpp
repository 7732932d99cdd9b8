/*
 * Turns each manager's lock list into a pause flag when its queue drains, and all flags together
 * into one time scale of 0 or 1. The managers share a static list for that.
 */
#include "game/core/pause/TimeManager.h"

#include "engine/frame/Frame.h"

namespace
{
    std::vector<const TimeManager*> managers;
}

// A clock already at 0 with no other manager counts as this one's pause, so draining without locks
// starts time again.
TimeManager::TimeManager()
    : _isPause(FrameLoop::Current().GetClock().scale == 0 && managers.empty())
{
    managers.push_back(this);
}

TimeManager::~TimeManager() { std::erase(managers, this); }

void TimeManager::ApplyTimeScale()
{
    const bool isPaused
        = std::any_of(managers.begin(), managers.end(), [](const TimeManager* each) { return each->_isPause; });
    FrameLoop::Current().SetTimeScale(isPaused ? 0 : 1);
}

void TimeManager::PauseGame(Object* locker)
{
    ActionQueueExtensions::RunAction(*this, [this, locker] { _lockers.Take(locker); });
}

void TimeManager::ResumeGame(Object* locker)
{
    ActionQueueExtensions::RunAction(*this, [this, locker] { _lockers.Release(locker); });
}

void TimeManager::DropDeadLocks()
{
    ActionQueueExtensions::RunAction(*this, [this] { _lockers.DropDead(); });
}

void TimeManager::QueueCompleted()
{
    const bool isPause = !_lockers.IsEmpty();
    if (isPause == _isPause)
        return;
    // Stored first, because ApplyTimeScale reads the flag of every listed manager.
    _isPause = isPause;
    ApplyTimeScale();
    (isPause ? OnGamePause : OnGameResume).Raise();
}

void TimeManager::Dispose()
{
    _lockers.Clear();
    // Must leave the list before the scale is computed, or its own pause would still count.
    std::erase(managers, this);
    ApplyTimeScale();
}
