#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"
#include "game/level/platforms/IElevatorHandler.h"

// On a navigation link that boards or leaves an elevator: the stop where that is possible.
class ElevatorOffMeshLink : public Component
{
public:
    ElevatorPointType PointType() const { return _type; }

private:
    ElevatorPointType _type = ElevatorPointType::Up;
    BOOST_DESCRIBE_CLASS(ElevatorOffMeshLink, (), (), (), (_type))
};
