#include "game/core/helpers/Utilities.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

void Utilities::ChangeLayersRecursively(SceneObject& object, int layer) { object.SetLayer(layer, true); }

void Utilities::SetColliders(SceneObject* object, bool areOn)
{
    if (object != nullptr)
        for (Collider* collider : object->FindAllInChildren<Collider>(true))
            collider->SetEnabled(areOn);
}

std::size_t Utilities::WeightedRandom(const std::vector<int>& weights)
{
    int total = 0;
    for (const int weight : weights)
        total += weight;
    int left = Random::Range(0, total);
    for (std::size_t i = 0; i < weights.size(); ++i)
        if ((left -= weights[i]) < 0)
            return i;
    throw std::runtime_error("nothing to draw: all weights are 0");
}
