#pragma once

#include "engine/scene/Template.h"
#include "tests/game/ai/Hunt.h"

// Puts an object of a template into the running scene.
inline SceneObject& Place(Journey& journey, const std::string& name, const Vector3& at, const Vector3& degrees = {})
{
    return Assets::Load<Template>(name)->Instantiate(journey.GetScene(), nullptr,
        [&](SceneObject& object)
        {
            object.SetPosition(at);
            object.SetEulerAngles(degrees);
        });
}
