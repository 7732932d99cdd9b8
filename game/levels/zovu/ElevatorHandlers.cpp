/*
 * Runs a two-level elevator from its buttons. A press or a call sends the cabin to the other level
 * or, when it already stands at the level asked for, can open the doors there. Trip is the shared
 * departure: it shuts the doors, changes buttons and lamps, and starts the elevator. Arrive, which
 * each subclass gives, sets doors, lamps and buttons for the level where the cabin stands; Begin
 * runs it once at the start. The subclasses differ in their doors, lamps and sounds.
 */
#include "game/levels/zovu/ElevatorHandlers.h"

#include "engine/audio/SoundCheck.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/texts/Localisation.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/doors/LaboratoryDoors.h"
#include "game/level/doors/SlidingDoors.h"
#include "game/level/platforms/Elevator.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(ElevatorButton)
REGISTER_COMPONENT(HighlightElement)
REGISTER_COMPONENT(RoviZavElevatorHandler)
REGISTER_COMPONENT(ZuzeRuzeElevatorHandler)

static constexpr const char *buttonSound = "event:/VevoDozoVavar/Lift/LiftButton",
                            *tripSound = "event:/RoviZav/ShuttleMovement",
                            *doorSound = "event:/RoviZav/ShuttleOpenDoor";

void ZovuElevatorHandler::CheckAuthored(const JsonIn& in) const { SoundCheck::Report(in, buttonSound); }

void RoviZavElevatorHandler::CheckAuthored(const JsonIn& in) const
{
    for (const char* sound : {buttonSound, tripSound, doorSound})
        SoundCheck::Report(in, sound);
}

void ElevatorButton::OnStart()
{
    InteractableFlow::OnStart();
    _material = _renderer->GetMaterial();
    if (_material != nullptr)
        _material->SetColor(_enabledColor);
    OnStateChange.Add(this, &ElevatorButton::HandleStateChange);
    OnInteracted.Add(this, &ElevatorButton::HandlePress);
    if (_otherInteractableFlow)
        _otherInteractableFlow->OnInteracted.Add(this, &ElevatorButton::HandlePress);
    HandleStateChange();
    // Set last, since ZovuElevatorHandler::Begin waits for it before it sets states, and those
    // need the subscription above.
    _isInit = true;
}

void ElevatorButton::HandleStateChange() { SetBlinkingSpeed(State() == "Disabled" ? 0 : 1); }

void ElevatorButton::SetBlinkingSpeed(int speed)
{
    // The old routine must go first, or two would set the emission in turn. It may have been
    // stopped while lit, hence the reset to black, which is also how a button of speed 0 stays.
    StopRoutine(std::exchange(_blinking, nullptr));
    if (_material != nullptr)
        _material->SetEmission({0, 0, 0, 1});
    if (speed >= 1)
        _blinking = StartRoutine(Blink(speed));
}

Routine ElevatorButton::Blink(int speed)
{
    const std::string path = AudioEventExtensions::GetPath(_audioClip);
    for (;;)
    {
        if (!path.empty() && _audioSystem)
            _audioSystem->PlaySound3DAtTransform(path, GetTransform());
        for (const bool isLit : {true, false})
        {
            if (_material != nullptr)
                _material->SetEmission(isLit ? _enabledColor : Color{0, 0, 0, 1});
            // Half a cycle: at speed 1 the button is lit for 0.5 s and dark for 0.5 s, at speed 2
            // for 0.25 s each. The sound plays once per cycle, as the light goes on.
            co_await Seconds(0.5f / float(speed));
        }
    }
}

void HighlightElement::HighLight(bool isOn)
{
    if (const auto material = _renderer->GetMaterial())
        material->SetColor(isOn ? _enableColor : _disableColor);
}

bool ZovuElevatorHandler::IsPlayerInElevator() const { return _elevator->IsPlayerInElevator(); }
bool ZovuElevatorHandler::IsElevatorInProcess() const { return _elevator->IsProcessUsed(); }
Transform& ZovuElevatorHandler::ElevatorTransform() const { return _elevator->GetTransform(); }
bool ZovuElevatorHandler::IsUp() const { return _elevator->IsRaised(); }

bool ZovuElevatorHandler::IsElevatorHere(ElevatorPointType elevatorPointType) const
{
    return !IsElevatorInProcess() && IsUp() == (elevatorPointType == ElevatorPointType::Up);
}

bool ZovuElevatorHandler::IsDoorwayBlocked() const
{
    return std::any_of(_elevatorEntranceTriggers.begin(), _elevatorEntranceTriggers.end(),
        [](const auto& each) { return each && each->HasObjectsInside(); });
}

bool ZovuElevatorHandler::CanCallElevator() const
{
    // An active entering object refuses the call without a word, unlike a blocked doorway, which
    // Press explains with a popup.
    const auto isThere = [](const Ref<::SceneObject>& each) { return each && each->IsActive(); };
    return !IsElevatorInProcess()
        && std::none_of(_enteringElevatorObjects.begin(), _enteringElevatorObjects.end(), isThere)
        && !IsDoorwayBlocked();
}

void ZovuElevatorHandler::OnStart()
{
    _elevator->ElevatorArrived.Add(this, &ZovuElevatorHandler::HandleArrival);
    for (const Ref<ElevatorButton>& each : _elevatorButtons)
        each->ButtonInteracted.Add(this,
            each->ButtonType() == ElevatorButtonType::Up         ? &ZovuElevatorHandler::PressUp
                : each->ButtonType() == ElevatorButtonType::Down ? &ZovuElevatorHandler::PressDown
                                                                 : &ZovuElevatorHandler::PressBoth);
    Begin();
}

Task<> ZovuElevatorHandler::Begin()
{
    // The first Arrive sets button states, so each button must have run its OnStart, whose order
    // against this one isn't fixed here.
    co_await Until(
        [this]
        {
            return std::all_of(_elevatorButtons.begin(), _elevatorButtons.end(),
                [](const auto& each) { return each && each->IsInit(); });
        });
    Arrive(IsUp());
}

void ZovuElevatorHandler::SetState(ElevatorButtonType type, const std::string& state)
{
    for (const Ref<ElevatorButton>& each : _elevatorButtons)
        if (each && each->ButtonType() == type)
            each->SetState(state);
}

void ZovuElevatorHandler::UpdateButtonsStates()
{
    // Only the buttons for the other level are Active: with the cabin up, Down is. Buttons of type
    // Both are left alone.
    SetState(ElevatorButtonType::Down, IsUp() ? "Active" : "Prepare");
    SetState(ElevatorButtonType::Up, IsUp() ? "Prepare" : "Active");
}

void ZovuElevatorHandler::Trip()
{
    CloseDoors();
    for (const Ref<ElevatorButton>& each : _elevatorButtons)
        each->SetState("Prepare");
    ShowLamps(false);
    // Read before Use, while IsUp still gives the level of departure: from below, the Up buttons
    // blink.
    const ElevatorButtonType calling = IsUp() ? ElevatorButtonType::Down : ElevatorButtonType::Up;
    // Comes after the states, because a change to Prepare sets the speed back to 1 through
    // HandleStateChange.
    for (const Ref<ElevatorButton>& each : _elevatorButtons)
        if (each->ButtonType() == calling)
            each->SetBlinkingSpeed(_activeBlinkingSpeed);
    _elevator->Use();
}

void ZovuElevatorHandler::TripWithSound()
{
    Trip();
    _audioSystem->PlaySound3DAtTransform(buttonSound, GetTransform());
}

void ZovuElevatorHandler::Press(ElevatorButtonType type, ElevatorButtonPos position)
{
    if (!IsElevatorInProcess() && IsDoorwayBlocked()) // mostly by who presses
        _windowHandler->OpenWindow(WindowType::PopupText, Localisation::Get("LIFT_DOOR_BLOCKED"));
    if (!CanCallElevator())
        return;
    // With the cabin down, IsUp is false: Up gives false != true and starts a trip, Down gives
    // false != false and goes on to the doors. A Both button starts a trip from either level.
    if (type == ElevatorButtonType::Both || IsUp() != (type == ElevatorButtonType::Up))
        return TripWithSound();
    if (position == ElevatorButtonPos::Inside)
        return;
    OpenDoors(IsUp(), false);
    UpdateButtonsStates();
}

void ZovuElevatorHandler::CallElevator(ElevatorPointType elevatorPointType)
{
    if (!CanCallElevator())
        return;
    // Same choice as in Press, but for a level rather than a button, with no popup, and with
    // isTold set so that the doors can be heard.
    if (IsUp() != (elevatorPointType == ElevatorPointType::Up))
        return TripWithSound();
    OpenDoors(IsUp(), true);
    UpdateButtonsStates();
}

void RoviZavElevatorHandler::OnStart()
{
    // Subscribed before the base start, which leads to Arrive and so to the first opening of the
    // doors.
    _outsideUpDoor->DoorClosed.Add(this, &RoviZavElevatorHandler::HandleUpDoorClosed);
    _outsideDownDoor->DoorClosed.Add(this, &RoviZavElevatorHandler::HandleDownDoorClosed);
    _innerUpDoor->OnInteracted.Add(this, &RoviZavElevatorHandler::LetOut);
    _innerDownDoor->OnInteracted.Add(this, &RoviZavElevatorHandler::LetOut);
    ZovuElevatorHandler::OnStart();
}

void RoviZavElevatorHandler::LetOut()
{
    if (!IsElevatorInProcess())
        OpenDoors(IsUp(), false);
}

bool RoviZavElevatorHandler::IsDoorsOpened() const
{
    return (_innerDownDoor->IsOpened() && _outsideDownDoor->IsOpened())
        || (_innerUpDoor->IsOpened() && _outsideUpDoor->IsOpened());
}

bool RoviZavElevatorHandler::IsDoorsProcess() const
{
    return (_innerDownDoor->IsProcessOpen() && _outsideDownDoor->IsProcessOpen())
        || (_innerUpDoor->IsProcessOpen() && _outsideUpDoor->IsProcessOpen());
}

void RoviZavElevatorHandler::CloseDoors()
{
    _outsideDownDoor->ForceClose();
    _innerDownDoor->Close();
    _outsideUpDoor->ForceClose();
    _innerUpDoor->Close();
    // Both blockers go on whichever level the trip starts from; Arrive takes off the one at the
    // level reached.
    _downBlocker->SetEnabled(true);
    _upperBlocker->SetEnabled(true);
    _audioSystem->PlaySound3DAtTransform(tripSound, GetTransform());
}

void RoviZavElevatorHandler::OpenDoors(bool isUp, bool isTold)
{
    const auto open = [&](DoorBase& door, bool isOpening)
    {
        // A door that is open or on its way is left alone, so LetOut or a call can come again
        // without a second sound.
        if (door.IsOpened() || isOpening)
            return;
        door.SetUnlocked();
        door.Open();
        if (isTold)
            _audioSystem->PlaySound3DAtTransform(doorSound, door.GetTransform());
    };
    RoviZavOutsideElevatorDoor& outside = isUp ? *_outsideUpDoor : *_outsideDownDoor;
    DoorAutomaticHorizontal& inner = isUp ? *_innerUpDoor : *_innerDownDoor;
    open(outside, outside.IsProcessOpen());
    open(inner, inner.IsOpening());
}

void RoviZavElevatorHandler::Arrive(bool isUp)
{
    SetState(ElevatorButtonType::Both, "Active");
    ShowLamps(true);
    UpdateButtonsStates();
    _outsideDownDoor->StayOpen = !isUp;
    _outsideUpDoor->StayOpen = isUp;
    _upperBlocker->SetEnabled(!isUp);
    _downBlocker->SetEnabled(isUp);
    OpenDoors(isUp, false);
}

void RoviZavElevatorHandler::ShowLamps(bool isOn) { elevatorButton->HighLight(isOn); }

bool ZuzeRuzeElevatorHandler::IsDoorsOpened() const { return _downDoor->IsOpened() || _upDoor->IsOpened(); }
bool ZuzeRuzeElevatorHandler::IsDoorsProcess() const { return _downDoor->IsProcessOpen() || _upDoor->IsProcessOpen(); }

void ZuzeRuzeElevatorHandler::CloseDoors()
{
    _downDoor->ForceClose();
    _upDoor->ForceClose();
}

void ZuzeRuzeElevatorHandler::OpenDoors(bool isUp, bool)
{
    if (DoorBase& door = isUp ? *_upDoor : *_downDoor; !door.IsOpened())
        door.Open();
}

void ZuzeRuzeElevatorHandler::Arrive(bool isUp)
{
    // UpdateButtonsStates and ShowLamps read IsUp rather than the argument, so the elevator must
    // already report the level reached.
    UpdateButtonsStates();
    ShowLamps(true);
    OpenDoors(isUp, false);
}

void ZuzeRuzeElevatorHandler::ShowLamps(bool isOn)
{
    // The lamp follows the button that can start a trip: Down with the cabin up, Up with it down.
    _downElevatorButton->HighLight(isOn && IsUp());
    _upElevatorButton->HighLight(isOn && !IsUp());
}
