/*
 * Declares a component that answers the interactable and highlightable interfaces through another
 * scene object.
 */
#pragma once

#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"

// Stands in for a usable thing elsewhere.
class InteractionBridge : public Component, public IInteractable, public IHighlightableObject
{
public:
    void OnWake() override;

    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void HighLightObject(const Color& color) override;
    void DisableHighLightObject() override;
    bool IsHighlightEnabled() const override;

private:
    Ref<::SceneObject> _target;
    // Read in OnWake as well: while it is false no highlightable is looked up, so switching it on
    // after waking still highlights nothing.
    bool isHighlightEnabled = true;
    Ref<IInteractable> _interactable;
    Ref<IHighlightableObject> _highlightable;
    BOOST_DESCRIBE_CLASS(InteractionBridge, (), (), (), (_target, isHighlightEnabled))
};
