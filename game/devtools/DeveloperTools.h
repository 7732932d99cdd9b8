#pragma once

#include "engine/container/Container.h"

// `./play --tools`: what developers have in their runs, and players never meet. Anything of it that wants to know asks
// whether it is bound.
struct DeveloperToolsInstaller : Object // for the whole run; also binds the game's clock
{
    void Install(Container& container);
};
struct CheatPanelInstaller : Object // for the menu and each level
{
    void Install(Container& container);
};
