#pragma once

#include "engine/scene/Component.h"

// A gate that a valve raises.
class DoorVertical : public Component
{
};
