#pragma once

#include "engine/container/Container.h"

// The saved records of the quests.
struct QuestHolderInstaller : Object
{
    void Install(Container& container);
};
