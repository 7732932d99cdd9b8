#include "game/ai/policeman/PolicemanZone.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/zones/ColliderHandler.h"

REGISTER_COMPONENT(PolicemanZone)

PolicemanZone::PolicemanZone()
    : _player(this, &EntityExtensions::IsPlayer)
{
}

void PolicemanZone::Inject()
{
    _player.AddTriggersOf(_zone->GetObject());
    _player.Entered.Add(this, &PolicemanZone::Enter);
    _player.Left.Add(this, &PolicemanZone::Exit);
}

void PolicemanZone::Enter(SceneObject&) { _eventAggregator->Publish<IZoneEnterEvent>(_zoneType); }
void PolicemanZone::Exit(SceneObject&) { _eventAggregator->Publish<IZoneExitEvent>(_zoneType); }
