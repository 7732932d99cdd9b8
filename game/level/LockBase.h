#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

// Keeps a door closed until it is opened.
class LockBase : public Component
{
public:
    virtual bool IsLocked() const { return _isLocked; }
    virtual void Open()
    {
        _isLocked = false;
        OnLockOpen.Raise();
    }

    Signal<> OnLockOpen;

protected:
    bool _isLocked = true;
};
