#pragma once

class LockBase;

// What a lock keeps shut: a door, a drawer, a lid. A saved lock tells it SetUnlocked while the scene is still being
// injected: the target has no services then, and its own waking must leave standing what the lock did.
struct ILockTarget
{
    virtual ~ILockTarget() = default;
    virtual LockBase* Lock() const = 0; // null: none, or opened
    virtual void SetLock(LockBase* lock) = 0;
    virtual void SetLocked() = 0;
    virtual void SetUnlocked() = 0;
    virtual void Open() = 0;
};
