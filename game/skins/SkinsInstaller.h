#pragma once

#include "engine/container/Container.h"

// Skins, houses and the town's looks, as far as they live for the whole run.
struct SkinsInstaller : Object
{
    void Install(Container& container);
};
