#pragma once

#include "engine/container/Container.h"

// What makes the shop's tiles, in every scene where something is sold.
struct ShopInstaller : Object
{
    void Install(Container& container);
};
