#pragma once

#include "engine/scene/Component.h"

// A moving platform that carries whoever is parented to it.
class Elevator : public Component
{
public:
    virtual bool IsProcessUsed() const = 0; // it moves
    virtual bool IsPlayerInElevator() const = 0;
};
