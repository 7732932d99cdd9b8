#include "game/core/helpers/Utilities.h"

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

void Utilities::ChangeLayersRecursively(SceneObject& object, int layer) { object.SetLayer(layer, true); }

void Utilities::SetColliders(SceneObject* object, bool areOn)
{
    if (object != nullptr)
        for (Collider* collider : object->FindAllInChildren<Collider>(true))
            collider->SetEnabled(areOn);
}
