/*
 * Turns the physics callbacks for entering and leaving into signals, one pair for the player and
 * one for enemies.
 */
#include "game/quests/engine/ZoneTrigger.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"

REGISTER_COMPONENT(ZoneTrigger)

void ZoneTrigger::OnTriggerEnter(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        OnPlayerInZone.Raise();
    else if (EntityExtensions::IsEnemy(other.GetObject()))
        OnRidazizuInZone.Raise();
}

void ZoneTrigger::OnTriggerExit(Collider& other)
{
    // Nothing here remembers who is inside; an exit is judged afresh, and objects of neither kind
    // are ignored.
    if (EntityExtensions::IsPlayer(other.GetObject()))
        OnPlayerExitZone.Raise();
    else if (EntityExtensions::IsEnemy(other.GetObject()))
        OnRidazizuExitZone.Raise();
}
