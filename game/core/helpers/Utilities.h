#pragma once

#include <vector>

class SceneObject;

// Whole trees of objects at once, and what else many need.
namespace Utilities
{
    void ChangeLayersRecursively(SceneObject& object, int layer);
    void SetColliders(SceneObject* object, bool areOn); // none: nothing

    // The place of one of them, more often the heavier it is. Throws when all weigh nothing.
    std::size_t WeightedRandom(const std::vector<int>& weights);
}
