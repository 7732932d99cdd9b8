#include "game/ai/policeman/PolicemanZone.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/levels/space/ColliderHandler.h"

REGISTER_COMPONENT(PolicemanZone)

void PolicemanZone::Inject()
{
    _zone->TriggerEnterEvent.Add(this, &PolicemanZone::Enter);
    _zone->TriggerEventExit.Add(this, &PolicemanZone::Exit);
}

void PolicemanZone::Enter(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        _eventAggregator->Publish<IZoneEnterEvent>(_zoneType);
}

void PolicemanZone::Exit(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        _eventAggregator->Publish<IZoneExitEvent>(_zoneType);
}
