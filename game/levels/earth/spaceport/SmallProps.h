#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class InputSystem;
class PlayerControllerNew;
struct IAudioSystem;

// Only tells that it is used or looked at; its listener decides the rest.
class InteractableObject : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override { OnInteracted.Raise(); }
    void UpdateHud() override { OnUpdatedHud.Raise(); }
    Signal<> OnUpdatedHud;
    BOOST_DESCRIBE_CLASS(InteractableObject, (), (), (), ())
};

enum class LiftType
{
    None = 0,
    Top = 1,
    Down = 2
};
BOOST_DESCRIBE_ENUM(LiftType, None, Top, Down)

// Pushes the player while he is inside. `power` counts in weights of his: 1 just holds him.
class GravityLift : public Component
{
public:
    GravityLift();
    void Inject() { _currentPower = power; }
    void ChangePowerState(bool isOn) { _currentPower = isOn ? power : Vector3(); }
    void OnFixedStep() override;

private:
    void Enter(SceneObject& player);
    void Leave(SceneObject& player);

    ::LiftType liftType = LiftType::None;
    Vector3 power, _currentPower;
    Occupants _player;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(GravityLift, (), (), (), (liftType, power))
};

// A toy box with a cap that any of its parts opens and closes.
class BoxKinderSurprise : public Component
{
public:
    void PlaySound() const;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Interact();
    void UpdateHud();

    Ref<Transform> boxCap;
    float openedCapRotation = -210; // degrees
    std::vector<Ref<InteractableObject>> _interactableObjects;
    bool _isOpened = false;
    Vector3 _closedRotation;
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(BoxKinderSurprise, (), (PlaySound), (), (boxCap, openedCapRotation, _interactableObjects))
};

// Marks a way point.
class WaypointValidator : public Component
{
    BOOST_DESCRIBE_CLASS(WaypointValidator, (), (), (), ())
};
