/*
 * Moves a lift between two local positions, one tween per trip, and makes whoever its volume
 * reports a child of the lift so that they travel along. Start is the one way into a trip: it
 * raises StartMoveEvent once the tween is set up, and the tween's completion updates the state
 * before it raises ElevatorArrived, so a listener can start the next trip from that signal. The
 * button only forwards to Use.
 */
#include "game/level/platforms/Elevator.h"

#include "engine/animation/Tween.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/BaseAI.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/items/BackpackItem.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(Elevator)
REGISTER_COMPONENT(ButtonElevator)
REGISTER_COMPONENT(ElevatorEntranceTrigger)

static bool IsSomebody(const SceneObject& object)
{
    return EntityExtensions::IsPlayer(object) || EntityExtensions::IsEnemy(object) || object.tag == "Drone";
}

Elevator::Elevator()
    : _riders(this, &Elevator::IsRider)
{
    _riders.Entered.Add(this, &Elevator::TakeAboard);
    _riders.Left.Add(this, &Elevator::PutDown);
}

void Elevator::OnWake()
{
    if (_volume)
        _riders.AddTriggersOf(*_volume);
}

bool Elevator::IsRider(const ::SceneObject& object)
{
    return IsSomebody(object) || object.Find<WorldItem>() != nullptr || object.Find<BackpackItem>() != nullptr;
}

bool Elevator::IsPlayerInElevator() const
{
    const auto riders = _riders.Get();
    return std::any_of(
        riders.begin(), riders.end(), [](const auto* each) { return EntityExtensions::IsPlayer(*each); });
}

void Elevator::TakeAboard(::SceneObject& rider) { rider.SetParent(&GetObject()); }

// Releases only a rider that is still the lift's child; one that was given another parent during
// the trip keeps it.
void Elevator::PutDown(::SceneObject& rider)
{
    if (rider.GetParent() == &GetObject())
        rider.SetParent(nullptr);
}

void Elevator::Use() { Start(!_isRaised); }

void Elevator::Start(bool isUp)
{
    // Sets the busy flag and tests its old value at once: a call during a trip or its delay ends
    // here, with no sound or event.
    if (std::exchange(_isProcessUsed, true))
        return;
    if (const std::string sound = AudioEventExtensions::GetPath(_audioClip); !sound.empty() && _audioSystem)
        _audioSystem->PlaySound3DAtTransform(sound, _soundRoot ? *_soundRoot : GetTransform());
    Tween::LocalMove(GetTransform(), isUp ? _elevatorUpPosition : _elevatorLowerPosition, _elevatorMoveDuration)
        .SetDelay(delay)
        .SetClock(TweenClock::Fixed) // with the bodies on it
        .OnComplete(
            [this, isUp]
            {
                _isProcessUsed = false;
                _isRaised = isUp;
                ElevatorArrived.Raise();
            });
    StartMoveEvent.Raise();
}

void ButtonElevator::Interact()
{
    _elevator->Use();
    OnInteracted.Raise();
}

void ButtonElevator::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

// Counts more than the riders' characters: an object with a BaseAI is a guest whatever its tag.
ElevatorEntranceTrigger::ElevatorEntranceTrigger()
    : _guests(this, [](const SceneObject& object) { return IsSomebody(object) || object.Find<BaseAI>() != nullptr; })
{
}
