#pragma once

#include "engine/scene/Component.h"

class PlayerInteractSystem;

// A gate that a valve raises.
class DoorVertical : public Component
{
public:
    void UninstallValve(); // the player takes its handle back

    bool opened = false; // raised to the top
    Signal<> OnChangeState; // it has come to rest

private:
    Ref<SceneObject> instaledValve; // the mount: what is inserted becomes its child
    bool valveInstaled = false; // one is mounted, so that the gate can be driven
    OptionalService<PlayerInteractSystem> _playerInteractSystem{this};
    BOOST_DESCRIBE_CLASS(DoorVertical, (), (opened), (), (instaledValve, valveInstaled))
};
