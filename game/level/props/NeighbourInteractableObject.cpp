/*
 * Plays a prop's clip between StartInteract and StopInteract, each of which also sets the object's
 * active state from its own flag.
 */
#include "game/level/props/NeighbourInteractableObject.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(NeighbourInteractableObject)

void NeighbourInteractableObject::StartInteract()
{
    GetObject().SetActive(_enableAtStart);
    if (_animation)
        _animation->Play();
}

void NeighbourInteractableObject::StopInteract()
{
    if (_animation)
        _animation->Stop();
    GetObject().SetActive(!_disableAtFinish);
}
