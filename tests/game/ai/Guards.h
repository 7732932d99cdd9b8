#pragma once

#include "game/level/spawning/NpcLevelSpawner.h"
#include "tests/game/ai/Stage.h"

struct Guards : Stage
{
    explicit Guards(std::uint64_t seed = 1);

    template <class T>
    T& Named(const std::string& templateName) // of the pool
    {
        for (View* view : GetScene().FindAll<View>(true))
            if (view->Name() == templateName)
                return dynamic_cast<T&>(*view);
        throw std::runtime_error("no " + templateName);
    }
    // Seen from then on by nobody but the one who is tested.
    void Remove(const std::vector<std::string>& ids);
};
