/*
 * Sorts what enters and leaves the volume into quest objects, the player and enemies, and raises a
 * signal for each kind. Occupants reports the crossings, while PlayerInteractSystem, where there
 * is one, tells what is held and what is thrown. Held quest objects pass silently, and OnThrown
 * makes up for those let go inside.
 */
#include "game/level/zones/ZoneTrigger.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/items/QuestObject.h"
#include "game/player/hands/PlayerInteractSystem.h"

REGISTER_COMPONENT(ZoneTrigger)

void ZoneTrigger::OnWake()
{
    _occupants.Entered.Add(this, &ZoneTrigger::OnEntered);
    _occupants.Left.Add(this, &ZoneTrigger::OnLeft);
    if (_playerInteractSystem)
        _playerInteractSystem->ThrownConcreteItem.Add(this, &ZoneTrigger::OnThrown);
}

bool ZoneTrigger::IsInHands(const SceneObject& object) const
{
    // Without the service nothing counts as held.
    return _playerInteractSystem && _playerInteractSystem->ItemInHands() == &object;
}

void ZoneTrigger::OnEntered(SceneObject& object)
{
    if (auto* questObject = object.Find<QuestObject>())
    {
        // Tested inside the branch, so that a held object raises nothing and isn't tried as player
        // or enemy either.
        if (!IsInHands(object))
            OnObjectInZone.Raise(*questObject);
    }
    else if (EntityExtensions::IsPlayer(object))
        OnPlayerInZone.Raise();
    else if (EntityExtensions::IsEnemy(object))
        OnRidazizuInZone.Raise();
}

void ZoneTrigger::OnLeft(SceneObject& object)
{
    if (auto* questObject = object.Find<QuestObject>())
    {
        // A thing picked up inside and carried out raises no OnObjectExitZone, though its coming
        // in may have been told.
        if (!IsInHands(object))
            OnObjectExitZone.Raise(*questObject);
    }
    else if (EntityExtensions::IsPlayer(object))
        OnPlayerExitZone.Raise();
    else if (EntityExtensions::IsEnemy(object))
        OnRidazizuExitZone.Raise();
}

// One that he took up inside and throws has never left; what he brought along enters by itself.
void ZoneTrigger::OnThrown(SceneObject& object)
{
    if (auto* questObject = object.Find<QuestObject>(); questObject != nullptr && _occupants.Has(object))
        OnObjectInZone.Raise(*questObject);
}
