/*
 * Small helpers for weighted draws and for changes to whole object trees.
 */
#include "game/core/helpers/Utilities.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

std::size_t Utilities::WeightedRandom(const std::vector<int>& weights)
{
    const int total = std::accumulate(weights.begin(), weights.end(), 0);
    int left = Random::Range(0, total);
    // Each weight takes its share off the draw: with {2, 0, 3}, draws 0 and 1 give index 0, and 2
    // to 4 give index 2. A total of 0 skips the loop and throws.
    for (std::size_t i = 0; i < weights.size() && total > 0; ++i)
        if ((left -= weights[i]) < 0)
            return i;
    throw std::invalid_argument("no weights to draw from");
}

void Utilities::ChangeLayersRecursively(SceneObject& object, int layer) { object.SetLayer(layer, true); }

void Utilities::SetColliders(SceneObject* object, bool areOn)
{
    if (object != nullptr)
        for (Collider* collider : object->FindAllInChildren<Collider>(true))
            collider->SetEnabled(areOn);
}
