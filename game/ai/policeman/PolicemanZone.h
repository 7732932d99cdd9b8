#pragma once

#include "engine/scene/Component.h"
#include "game/core/events/Publisher.h"

class ColliderHandler;

// Lets the policemen know when the player comes into the police van or near it, and when he leaves.
class PolicemanZone : public Component
{
public:
    enum class ZoneType
    {
        None = 0,
        Safe = 1, // in the van
        Dangerous = 2 // around it
    };
    BOOST_DESCRIBE_NESTED_ENUM(ZoneType, None, Safe, Dangerous)

    struct IZoneEnterEvent : IEvent<IZoneEnterEvent, ZoneType>
    {
    };
    struct IZoneExitEvent : IEvent<IZoneExitEvent, ZoneType>
    {
    };

    void Inject();

private:
    void Enter(Collider& other);
    void Exit(Collider& other);

    Ref<ColliderHandler> _zone;
    ZoneType _zoneType = ZoneType::None;
    Service<::EventAggregator> _eventAggregator{this};
    BOOST_DESCRIBE_CLASS(PolicemanZone, (), (), (), (_zone, _zoneType))
};
