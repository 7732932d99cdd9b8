#include "game/level/zones/ColliderHandler.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(ColliderHandler)

void ColliderHandler::OnTriggerEnter(Collider& other)
{
    if (_inside.insert(other.GetObject()).second)
        TriggerEnterEvent.Raise(other);
}

void ColliderHandler::OnTriggerExit(Collider& other)
{
    _inside.erase(other.GetObject());
    TriggerEventExit.Raise(other);
}
