#pragma once

#include "engine/scene/ObjectLayers.h"
#include "game/core/events/Publisher.h"
#include "game/core/scene/TriggerRelays.h"
#include "game/levels/space/ColliderHandler.h"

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
    void Inject(::EventAggregator& eventAggregator) { EventAggregator = eventAggregator; }
    bool Contains(const SceneObject& object) const;

    void OnStart() override;
    void OnDisable() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void Leave(SceneObject& object);
    void HandleDisable(SceneObject& object);
    void HandleToggleKinematic(SceneObject& object);

    std::vector<Ref<ColliderHandler>> additionalColliders;
    LayerMask layerMask;
    std::unordered_map<Ref<SceneObject>, int> _objects; // with the overlaps still open

    BOOST_DESCRIBE_CLASS(MultiTriggerZone, (), (), (), (additionalColliders, layerMask))
};
