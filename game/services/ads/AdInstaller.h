#pragma once

#include "engine/container/Container.h"

// Everything that shows adverts.
struct AdInstaller : Object
{
    void Install(Container& container);
};
