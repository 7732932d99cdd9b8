#pragma once

#include "engine/container/Container.h"

// The currencies of the game.
struct SoftCoinInstaller : Object
{
    void Install(Container& container);
};
