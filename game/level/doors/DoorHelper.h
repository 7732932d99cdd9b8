#pragma once

#include "game/level/doors/DoorBase.h"

// Hands its use on: a second handle of a gate. It shows how the door stands, if it has one.
class DoorHelper : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override { OnInteracted.Raise(); }
    void UpdateHud() override;

private:
    Ref<DoorBase> _door;
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(DoorHelper, (), (), (), (_door))
};
