#pragma once

#include "engine/scene/Component.h"

// A gate that a valve raises.
class DoorVertical : public Component
{
public:
    bool opened = false; // raised to the top
    Signal<> OnChangeState; // it has come to rest
};
