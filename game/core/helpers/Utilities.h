#pragma once

class SceneObject;

// Whole trees of objects at once.
namespace Utilities
{
    void ChangeLayersRecursively(SceneObject& object, int layer);
    void SetColliders(SceneObject* object, bool areOn); // none: nothing
}
