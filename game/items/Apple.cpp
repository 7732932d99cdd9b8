/*
 * Shows the crash view where the apple is and raises Push when a contact is faster than the crash
 * speed; exactly that speed does nothing.
 */
#include "game/items/Apple.h"

#include "engine/physics/Physics.h"
#include "game/inventory/ItemType.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(Apple)

void Apple::OnContact(const Contact& contact)
{
    if (contact.relativeVelocity.Length() <= _crashSpeed)
        return;
    _viewPool->PopAsync<View>("AppleCrash", GetTransform().GetPosition(), GetTransform().GetRotation());
    Push.Raise();
}
