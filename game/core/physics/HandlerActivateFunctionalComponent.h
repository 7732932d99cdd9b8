#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

// Tells the zones that count who is inside what they don't notice: the object is switched off, or its body changes
// between kinematic and simulated.
class HandlerActivateFunctionalComponent : public Component
{
public:
    void OnToggleKinematic() { ToggleKinematicEvent.Raise(GetObject()); } // called just before the change
    void OnDisable() override { DisableSceneObjectEvent.Raise(GetObject()); }

    Signal<SceneObject&> DisableSceneObjectEvent, ToggleKinematicEvent;
};
