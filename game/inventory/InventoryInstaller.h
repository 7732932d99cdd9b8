#pragma once

#include "engine/container/Container.h"

// The whole inventory, one for the run of the game.
struct InventoryInstaller : Object
{
    void Install(Container& container);
};
