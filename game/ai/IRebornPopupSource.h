#pragma once

#include "engine/base/Signal.h"

// What the reborn popup asks of the character that caught the player.
struct IRebornPopupSource
{
    virtual ~IRebornPopupSource() = default;
    virtual bool IsRebornAvailable() const = 0;

    Signal<> OnRebornAvailabilityChange;
};
