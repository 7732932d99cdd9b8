#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class InputSystem;
struct IAudioSystem;

// A platform that travels between two stops and takes along whoever stands on it: characters, the player, loose things.
// They become its children, so its volume sits on an object of its own.
class Elevator : public Component
{
public:
    Elevator();
    void Use(); // to the other stop
    void UpElevator() { Start(true); }
    void LowerElevator() { Start(false); }

    bool IsRaised() const { return _isRaised; } // while it travels: the stop that it left
    virtual bool IsProcessUsed() const { return _isProcessUsed; } // it is on its way, or about to leave
    virtual bool IsPlayerInElevator() const;
    Signal<> StartMoveEvent, ElevatorArrived;

    void OnWake() override;

private:
    static bool IsRider(const SceneObject& object);
    void Start(bool isUp);
    void TakeAboard(SceneObject& rider);
    void PutDown(SceneObject& rider);

    float delay = 0; // seconds, before it starts
    bool _isRaised = false, _isProcessUsed = false;
    Vector3 _elevatorUpPosition, _elevatorLowerPosition; // in its parent
    float _elevatorMoveDuration = 15;
    Ref<Transform> _soundRoot; // none: the lift itself
    AudioEventReference _audioClip; // of a trip
    Ref<::SceneObject> _volume;
    Occupants _riders;
    OptionalService<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(Elevator, (), (), (),
        (delay, _isRaised, _elevatorUpPosition, _elevatorLowerPosition, _elevatorMoveDuration, _soundRoot, _audioClip,
            _volume))
};

// A button on the wall that sends one lift to its other stop.
class ButtonElevator : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

private:
    Ref<Elevator> _elevator;
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(ButtonElevator, (), (), (), (_elevator))
};

// A doorway of a lift: who stands in it holds the lift back. Loose things don't.
class ElevatorEntranceTrigger : public Component
{
public:
    ElevatorEntranceTrigger();
    bool HasObjectsInside() const { return !_guests.IsEmpty(); }

private:
    Occupants _guests;
    BOOST_DESCRIBE_CLASS(ElevatorEntranceTrigger, (), (), (), ())
};
