/*
 * Declares a zone made of several colliders and the two events it publishes. One Occupants list
 * holds who is inside: Contains asks it directly, while Enter and Leave turn its signals into
 * events that carry the zone and the object.
 */
#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/ObjectLayers.h"
#include "game/core/events/Publisher.h"
#include "game/level/zones/ColliderHandler.h"

class MultiTriggerZone;

struct IMultiTriggerZoneEnterEvent : IEvent<IMultiTriggerZoneEnterEvent, MultiTriggerZone&, SceneObject&>
{
};
struct IMultiTriggerZoneExitEvent : IEvent<IMultiTriggerZoneExitEvent, MultiTriggerZone&, SceneObject&>
{
};

// An area of several triggers that knows who is inside it. Whoever touches two of them leaves with the second.
class MultiTriggerZone : public Component, public IPublisher<IMultiTriggerZoneEnterEvent, IMultiTriggerZoneExitEvent>
{
public:
    MultiTriggerZone();
    void Inject(::EventAggregator& eventAggregator);
    bool Contains(const SceneObject& object) const { return _objects.Has(object); }

private:
    void Enter(SceneObject& object) { Event1(*this, object); }
    void Leave(SceneObject& object) { Event2(*this, object); }

    // Empty entries are skipped by Inject.
    std::vector<Ref<ColliderHandler>> additionalColliders;
    // Decides which layers count; an object on another layer is neither listed nor published.
    LayerMask layerMask;
    Occupants _objects;

    BOOST_DESCRIBE_CLASS(MultiTriggerZone, (), (), (), (additionalColliders, layerMask))
};
