/*
 * Holds what a character needs at a point: a clip, a flag about rotation and an optional
 * neighbouring object, to which the start and stop of an interaction are passed on.
 */
#pragma once

#include "engine/animation/AnimationClip.h"
#include "game/level/props/NeighbourInteractableObject.h"

// On a patrol point: what the Ridazizu does there instead of standing idle.
class CustomIdleAnimation : public Component
{
public:
    const std::shared_ptr<::AnimationClip>& AnimationClip() const { return _customIdleClip; }
    bool IsRotateAsPoint() const { return _rotateAsPoint; }
    bool HasInteractable() const { return bool(_neighbourInteractableObject); }
    // Requires HasInteractable() to be true, since the reference is used without a check here and
    // in StopInteract.
    void StartInteract() { _neighbourInteractableObject->StartInteract(); }
    void StopInteract() { _neighbourInteractableObject->StopInteract(); }

private:
    std::shared_ptr<::AnimationClip> _customIdleClip;
    Ref<NeighbourInteractableObject> _neighbourInteractableObject;
    bool _rotateAsPoint = false;
    BOOST_DESCRIBE_CLASS(
        CustomIdleAnimation, (), (), (), (_customIdleClip, _neighbourInteractableObject, _rotateAsPoint))
};
