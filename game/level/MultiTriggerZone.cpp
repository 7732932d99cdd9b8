#include "game/level/MultiTriggerZone.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(MultiTriggerZone)

bool MultiTriggerZone::Contains(const SceneObject& object) const
{
    return _objects.count(const_cast<SceneObject&>(object)) > 0;
}

void MultiTriggerZone::OnStart()
{
    for (const Ref<ColliderHandler>& each : additionalColliders)
        if (each)
        {
            each->TriggerEnterEvent.Add(this, &MultiTriggerZone::OnTriggerEnter);
            each->TriggerEventExit.Add(this, &MultiTriggerZone::OnTriggerExit);
        }
}

void MultiTriggerZone::OnDisable()
{
    for (const Ref<ColliderHandler>& each : additionalColliders)
        if (each)
        {
            each->TriggerEnterEvent.Remove(this, &MultiTriggerZone::OnTriggerEnter);
            each->TriggerEventExit.Remove(this, &MultiTriggerZone::OnTriggerExit);
        }
}

void MultiTriggerZone::OnTriggerEnter(Collider& other)
{
    SceneObject& object = other.GetObject();
    if (!layerMask.Has(object.GetLayer()))
        return;
    if (auto* handler = object.Find<HandlerActivateFunctionalComponent>())
    {
        handler->DisableSceneObjectEvent.Remove(this, &MultiTriggerZone::HandleDisable);
        handler->DisableSceneObjectEvent.Add(this, &MultiTriggerZone::HandleDisable);
        handler->ToggleKinematicEvent.Remove(this, &MultiTriggerZone::HandleToggleKinematic);
        handler->ToggleKinematicEvent.Add(this, &MultiTriggerZone::HandleToggleKinematic);
    }
    if (++_objects[object] == 1)
        Event1(*this, object);
}

void MultiTriggerZone::OnTriggerExit(Collider& other)
{
    if (layerMask.Has(other.GetObject().GetLayer()))
        Leave(other.GetObject());
}

void MultiTriggerZone::Leave(SceneObject& object)
{
    const auto found = _objects.find(object);
    if (found == _objects.end() || --found->second > 0)
        return;
    _objects.erase(found);
    Event2(*this, object);
}

void MultiTriggerZone::HandleDisable(SceneObject& object)
{
    Leave(object);
    if (auto* handler = object.Find<HandlerActivateFunctionalComponent>())
        handler->DisableSceneObjectEvent.Remove(this, &MultiTriggerZone::HandleDisable);
}

void MultiTriggerZone::HandleToggleKinematic(SceneObject& object)
{
    Leave(object);
    if (auto* handler = object.Find<HandlerActivateFunctionalComponent>())
        handler->ToggleKinematicEvent.Remove(this, &MultiTriggerZone::HandleToggleKinematic);
}
