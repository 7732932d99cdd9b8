#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

// A window that breaks.
class BrokenGlass : public Component
{
public:
    bool isBroken = false;
    Signal<> OnGlassBroken;
};
