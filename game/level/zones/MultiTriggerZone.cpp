/*
 * Feeds the triggers of the additional colliders into one Occupants list and passes on its signals
 * as events. The layer filter reads layerMask at each call, so the mask may be filled in after
 * construction.
 */
#include "game/level/zones/MultiTriggerZone.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(MultiTriggerZone)

MultiTriggerZone::MultiTriggerZone()
    : _objects(this, [this](const SceneObject& object) { return layerMask.Has(object.GetLayer()); })
{
}

void MultiTriggerZone::Inject(::EventAggregator& eventAggregator)
{
    EventAggregator = eventAggregator;
    for (const Ref<ColliderHandler>& each : additionalColliders)
        if (each)
            _objects.AddTriggersOf(each->GetObject());
    _objects.Entered.Add(this, &MultiTriggerZone::Enter);
    _objects.Left.Add(this, &MultiTriggerZone::Leave);
}
