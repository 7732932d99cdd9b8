#pragma once

#include "engine/container/Container.h"

// What accompanies the quests of a level: arrows, hints, reminders and rewards.
struct QuestLevelInstaller : Object
{
    void Install(Container& container);
};
