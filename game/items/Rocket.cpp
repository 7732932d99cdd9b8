#include "game/items/Rocket.h"

#include "engine/physics/Physics.h"
#include "game/inventory/ItemType.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(Rocket)

void Rocket::OnContact(const Contact& contact)
{
    if (contact.object.Find<WorldItem>() != nullptr)
        Rigidbody()->SetKinematic(false);
}
