#pragma once

#include "engine/animation/ClipPlayer.h"

// A prop that the Ridazizu uses during a custom idle animation.
class NeighbourInteractableObject : public Component
{
public:
    void StartInteract();
    void StopInteract();

private:
    bool _enableAtStart = false, _disableAtFinish = false;
    Ref<ClipPlayer> _animation;
    BOOST_DESCRIBE_CLASS(NeighbourInteractableObject, (), (), (), (_enableAtStart, _disableAtFinish, _animation))
};
