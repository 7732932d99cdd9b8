/*
 * Passes physics and component callbacks on as signals, and turns loose items round when they
 * enter a volume.
 */
#include "game/player/TriggerRelays.h"

#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(TriggerEnter)
REGISTER_COMPONENT(TriggerExit)
REGISTER_COMPONENT(HandlerActivateFunctionalComponent)
REGISTER_COMPONENT(ItemsBlocker)

void HandlerActivateFunctionalComponent::OnDisable() { DisableSceneObjectEvent.Raise(GetObject()); }

void HandlerActivateFunctionalComponent::OnToggleKinematic() { ToggleKinematicEvent.Raise(GetObject()); }

void ItemsBlocker::OnTriggerEnter(Collider& collider)
{
    if (collider.GetObject().Find<WorldItem>() == nullptr)
        return;
    // At the default force of 0.5 an item coming in at speed 4 goes back the way it came at 2;
    // without a body nothing happens.
    if (Rigidbody* body = collider.GetRigidbody())
        body->SetVelocity(body->GetVelocity() * -_returnForce);
}
