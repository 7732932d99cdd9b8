#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/render/Renderer.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/platforms/IElevatorHandler.h"

#include <unordered_set>

class Collider;
class DoorAutomaticHorizontal;
class DoorElevatorHorizontal;
class Elevator;
class ElevatorEntranceTrigger;
class RoviZavOutsideElevatorDoor;
struct IAudioSystem;
struct IWindowHandler;

enum class ElevatorButtonPos
{
    Inside = 0, // the cabin
    Outside = 1 // at a stop
};
BOOST_DESCRIBE_ENUM(ElevatorButtonPos, Inside, Outside)

// A call button: "Active", "Prepare" or "Disabled". It blinks and ticks unless it is disabled.
class ElevatorButton : public InteractableFlow
{
public:
    void SetBlinkingSpeed(int speed); // times a second
    ElevatorButtonType ButtonType() const { return _elevatorButtonType; }
    ElevatorButtonPos ButtonPos() const { return _elevatorButtonPos; }
    bool IsInit() const { return _isInit; }
    Signal<ElevatorButtonPos> ButtonInteracted;

    void OnStart() override;

private:
    void HandleStateChange();
    void HandlePress() { ButtonInteracted.Raise(_elevatorButtonPos); }
    Routine Blink(int speed);

    Ref<Renderer> _renderer;
    ElevatorButtonType _elevatorButtonType = ElevatorButtonType::Up;
    ElevatorButtonPos _elevatorButtonPos = ElevatorButtonPos::Inside;
    Color _enabledColor{1, 0, 0, 1};
    AudioEventReference _audioClip; // of each blink
    Ref<InteractableFlow> _otherInteractableFlow; // its use is a press, too
    std::shared_ptr<Material> _material;
    std::shared_ptr<Work> _blinking;
    bool _isInit = false;
    OptionalService<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(ElevatorButton, (InteractableFlow), (), (),
        (_renderer, _elevatorButtonType, _elevatorButtonPos, _enabledColor, _audioClip, _otherInteractableFlow))
};

// A lamp.
class HighlightElement : public Component
{
public:
    void HighLight(bool isOn);

private:
    Ref<Renderer> _renderer;
    Color _enableColor{0, 1, 0, 1}, _disableColor{0.2f, 0.2f, 0.2f, 1};
    BOOST_DESCRIBE_CLASS(HighlightElement, (), (), (), (_renderer, _enableColor, _disableColor))
};

// What the lifts of both Zovu levels have in common: a cabin between two stops, call buttons, and nobody left half way
// in a door. Whoever is registered as entering holds the cabin only while he is there.
class ZovuElevatorHandler : public Component, public IElevatorHandler
{
public:
    void CheckAuthored(const JsonIn& in) const override;
    bool IsPlayerInElevator() const override;
    bool IsElevatorInProcess() const override;
    Transform& DownExitPoint() const override { return *_downElevatorExitPoint; }
    Transform& UpExitPoint() const override { return *_upElevatorExitPoint; }
    Transform& ElevatorTransform() const override;
    bool IsElevatorHere(ElevatorPointType elevatorPointType) const override;
    void CallElevator(ElevatorPointType elevatorPointType) override;
    void StartEnteringElevator(::SceneObject& object) override { _enteringElevatorObjects.insert(object); }
    void FinishEnteringElevator(::SceneObject& object) override { _enteringElevatorObjects.erase(object); }
    bool CanCallElevator() const;

    void OnStart() override;

protected:
    virtual void CloseDoors() = 0; // for a trip, all of them
    virtual void OpenDoors(bool isUp, bool isTold) = 0; // of the stop where the cabin stands; those that aren't open
    virtual void Arrive(bool isUp) = 0;
    virtual void ShowLamps(bool isOn) = 0; // off while it travels
    void SetState(ElevatorButtonType type, const std::string& state);
    void UpdateButtonsStates();
    void Trip(); // to the other stop
    bool IsUp() const;

private:
    Task<> Begin();
    void Press(ElevatorButtonType type, ElevatorButtonPos position);
    void PressUp(ElevatorButtonPos position) { Press(ElevatorButtonType::Up, position); }
    void PressDown(ElevatorButtonPos position) { Press(ElevatorButtonType::Down, position); }
    void PressBoth(ElevatorButtonPos position) { Press(ElevatorButtonType::Both, position); }
    void HandleArrival() { Arrive(IsUp()); }
    void TripWithSound();
    bool IsDoorwayBlocked() const;

protected:
    Ref<Elevator> _elevator;
    std::vector<Ref<ElevatorEntranceTrigger>> _elevatorEntranceTriggers;
    std::vector<Ref<ElevatorButton>> _elevatorButtons;
    int _activeBlinkingSpeed = 3; // of the buttons that call, during a trip
    Ref<Transform> _downElevatorExitPoint, _upElevatorExitPoint;
    std::unordered_set<Ref<::SceneObject>> _enteringElevatorObjects;
    Service<IAudioSystem> _audioSystem{this};

private:
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(ZovuElevatorHandler, (), (),
        (_elevator, _elevatorEntranceTriggers, _elevatorButtons, _activeBlinkingSpeed, _downElevatorExitPoint,
            _upElevatorExitPoint),
        ())
};

// The laboratory's: two doors at each stop, and barriers where the cabin isn't.
class RoviZavElevatorHandler : public ZovuElevatorHandler
{
public:
    void CheckAuthored(const JsonIn& in) const override;
    bool IsDoorsOpened() const override;
    bool IsDoorsProcess() const override;
    void OnStart() override;

protected:
    void CloseDoors() override;
    void OpenDoors(bool isUp, bool isTold) override;
    void Arrive(bool isUp) override;
    void ShowLamps(bool isOn) override;

private:
    void LetOut(); // who finds himself behind a closed cabin door
    void HandleUpDoorClosed() { SetState(ElevatorButtonType::Up, "Active"); }
    void HandleDownDoorClosed() { SetState(ElevatorButtonType::Down, "Active"); }

    Ref<HighlightElement> elevatorButton;
    Ref<RoviZavOutsideElevatorDoor> _outsideDownDoor, _outsideUpDoor;
    Ref<DoorAutomaticHorizontal> _innerDownDoor, _innerUpDoor;
    Ref<Collider> _downBlocker, _upperBlocker;
    BOOST_DESCRIBE_CLASS(RoviZavElevatorHandler, (ZovuElevatorHandler), (), (),
        (elevatorButton, _outsideDownDoor, _outsideUpDoor, _innerDownDoor, _innerUpDoor, _downBlocker, _upperBlocker))
};

// The city's: one door at each stop, and a lamp for either way.
class ZuzeRuzeElevatorHandler : public ZovuElevatorHandler
{
public:
    bool IsDoorsOpened() const override;
    bool IsDoorsProcess() const override;

protected:
    void CloseDoors() override;
    void OpenDoors(bool isUp, bool isTold) override;
    void Arrive(bool isUp) override;
    void ShowLamps(bool isOn) override;

private:
    Ref<HighlightElement> _upElevatorButton, _downElevatorButton;
    Ref<DoorElevatorHorizontal> _downDoor, _upDoor;
    BOOST_DESCRIBE_CLASS(ZuzeRuzeElevatorHandler, (ZovuElevatorHandler), (), (),
        (_upElevatorButton, _downElevatorButton, _downDoor, _upDoor))
};
