#pragma once

#include "engine/physics/Occupants.h"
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

    PolicemanZone();
    void Inject();

private:
    void Enter(SceneObject& player);
    void Exit(SceneObject& player);

    Ref<ColliderHandler> _zone;
    ZoneType _zoneType = ZoneType::None;
    Service<::EventAggregator> _eventAggregator{this};
    Occupants _player;
    BOOST_DESCRIBE_CLASS(PolicemanZone, (), (), (), (_zone, _zoneType))
};
