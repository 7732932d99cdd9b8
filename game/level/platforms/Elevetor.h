#pragma once

#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class InputSystem;
class Rigidbody;
struct IAudioSystem;

// One of the two buttons of a simple lift, which goes up and down by a fixed height. Both know where it is.
class Elevetor : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void UseElevator(); // nothing while the lift moves
    void UpElevator();
    void DownElevator();

private:
    void Ride(bool goesUp);
    void Tell(bool isUp, bool isInProcess);

    Ref<Elevetor> otherBtn;
    Ref<Rigidbody> elevatorTransfrom; // the car
    float verticaleValue = 2; // metres
    bool up = false, inProces = false;
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(Elevetor, (), (), (), (otherBtn, elevatorTransfrom, verticaleValue, up))
};
