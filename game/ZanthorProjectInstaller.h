#pragma once

#include "engine/container/Container.h"

// Binds every service that lives for the whole run; their order is start and event order.
struct ZanthorProjectInstaller : Object
{
    void Install(Container& container);
};
