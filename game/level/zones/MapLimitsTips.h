#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/Component.h"

struct IWindowHandler;

// The edge of the map: tells the player that there is nothing beyond it.
class MapLimitsTips : public Component
{
public:
    MapLimitsTips();

private:
    void OnEntered(SceneObject& player);
    Occupants _visitors;
    Service<IWindowHandler> _windowHandler{this};
};
