#pragma once

#include "engine/base/Signal.h"

class SceneObject;

// What the player can use: looked at, it puts its face on the special button; pressed, it is used.
struct IInteractable
{
    virtual ~IInteractable() = default;
    virtual ::SceneObject& SceneObject() const = 0;
    virtual void Interact() = 0;
    virtual void UpdateHud() = 0;

    Signal<> OnInteracted;
};

// A held thing that acts on what the player looks at: keys and the like. The target may be none.
struct IInteractionSource
{
    virtual ~IInteractionSource() = default;
    virtual bool IsValidTarget(SceneObject* target) = 0;
    virtual bool CanInteract(SceneObject* target) = 0;
    virtual void Interact(SceneObject* target) = 0;
};
