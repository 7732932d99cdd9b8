#pragma once

#include "engine/base/Signal.h"
#include "game/ui/framework/WindowType.h"

// Tells which of the mini-games that are windows was completed.
class MinigamesMediator : public Object
{
public:
    Signal<WindowType> OnMiniGameComplete;
};
