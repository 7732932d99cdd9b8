#pragma once

#include "engine/container/Container.h"

// What the store needs for the whole run.
struct StoreConcreteInstaller : Object
{
    void Install(Container& container);
};
