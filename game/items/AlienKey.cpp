/*
 * Switches the key's glow on or off to match the activation its inventory item remembers.
 */
#include "game/items/AlienKey.h"

#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"

REGISTER_COMPONENT(AlienKey)

void AlienKey::OnItemRead(Item& item) { SetState(dynamic_cast<ActivatedKeyItem&>(item).AdditionalData().isActivated); }

void AlienKey::SetState(bool isActivated)
{
    if (glowParticles)
        glowParticles->SetActive(isActivated);
}
