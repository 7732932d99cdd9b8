#pragma once

#include "engine/container/Container.h"
#include "game/core/pause/ActionQueue.h"
#include "game/core/pause/LockList.h"

// Pauses game time on behalf of lock owners: the first lock stops it, the release of the last one restores it. Several
// managers may live side by side (the run's and a scene's own): time runs while none of them holds a lock.
class TimeManager : public Implements<IActionQueue, IDisposable>
{
public:
    TimeManager();
    ~TimeManager() override;

    void PauseGame(Object* locker);
    void ResumeGame(Object* locker);
    bool IsPause() const { return _isPause; }
    // The owners that died without releasing let go; called when a scene has changed.
    void DropDeadLocks();

    Signal<> OnGamePause;
    Signal<> OnGameResume;

    void QueueCompleted() override;
    void Dispose() override;

private:
    static void ApplyTimeScale();

    LockList _lockers;
    bool _isPause = false;
};
