#pragma once

#include "engine/scene/Component.h"
#include "game/player/IInteractable.h"

// What all doors have.
class DoorBase : public Component, public IInteractable
{
public:
    virtual bool IsOpened() const = 0;
    Signal<> OnMoved; // it has come to rest, open or closed
};
