#pragma once

#include "engine/scene/Component.h"

// Gives a free skin box in the world.
class FreeSkinboxController : public Component
{
public:
    Signal<> OnSkinBoxOpened;
};
