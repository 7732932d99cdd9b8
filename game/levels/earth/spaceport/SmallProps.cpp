/*
 * Small things of the level that answer to the player. The lift collects whoever passes the player
 * filter and adds to his velocity at each fixed step, while entering and leaving switch his drag.
 * The toy box listens to its interactable parts between enabling and disabling, and swings its cap
 * between two rotations.
 */
#include "game/levels/earth/spaceport/SmallProps.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(InteractableObject)
REGISTER_COMPONENT(GravityLift)
REGISTER_COMPONENT(BoxKinderSurprise)
REGISTER_COMPONENT(WaypointValidator)

GravityLift::GravityLift()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, &GravityLift::Enter);
    _player.Left.Add(this, &GravityLift::Leave);
}

void GravityLift::OnFixedStep()
{
    // With power (0, 1, 0) and a step of 0.02 s each step adds 0.1962 to the upward velocity.
    // Scaling by the step keeps the push the same per second at any step length.
    constexpr float gravity = 9.81f;
    for (::SceneObject* each : _player.Get())
        if (auto* body = each->Find<Rigidbody>())
            body->SetVelocity(
                body->GetVelocity() + _currentPower * (gravity * float(FrameLoop::Current().GetClock().fixedStep)));
}

void GravityLift::Enter(::SceneObject& player)
{
    // Drag is raised only if the lift has power at the moment of entry; the small threshold stands
    // in for a comparison with exactly zero.
    if (auto* body = player.Find<Rigidbody>(); body != nullptr && _currentPower.Length() > 1e-5f)
        body->SetDrag(5);
    if (liftType != LiftType::None)
        _audioSystem->PlaySound(liftType == LiftType::Top ? "event:/Level3/LiftUp" : "event:/Level3/LiftDown");
}

void GravityLift::Leave(::SceneObject& player)
{
    if (auto* body = player.Find<Rigidbody>())
        body->SetDrag(0);
}

void BoxKinderSurprise::PlaySound() const
{
    _audioSystem->PlaySound3DAtTransform("event:/Level3/KinderSurpriseInteract", GetTransform());
}

// The closed pose is read from the scene, so the cap must be placed shut there.
void BoxKinderSurprise::OnStart() { _closedRotation = boxCap->GetLocalEulerAngles(); }

void BoxKinderSurprise::OnEnable()
{
    for (const Ref<InteractableObject>& each : _interactableObjects)
    {
        each->OnInteracted.Add(this, &BoxKinderSurprise::Interact);
        each->OnUpdatedHud.Add(this, &BoxKinderSurprise::UpdateHud);
    }
}

// Mirrors OnEnable. A handler left attached and then added again would toggle the cap twice for
// one press. A part may already be gone by now, hence the check.
void BoxKinderSurprise::OnDisable()
{
    for (const Ref<InteractableObject>& each : _interactableObjects)
        if (each)
        {
            each->OnInteracted.Remove(this, &BoxKinderSurprise::Interact);
            each->OnUpdatedHud.Remove(this, &BoxKinderSurprise::UpdateHud);
        }
}

void BoxKinderSurprise::Interact()
{
    PlaySound();
    _isOpened = !_isOpened;
    // Only x changes: a cap closed at (0, 90, 0) opens to (-210, 90, 0) by default.
    const Vector3 open{openedCapRotation, _closedRotation.y, _closedRotation.z};
    // A press during the swing must end the running tween first, or two of them would turn the cap
    // at once.
    Tween::Kill(*boxCap);
    Tween::Rotate(*boxCap, _isOpened ? open : _closedRotation, 1, true);
}

void BoxKinderSurprise::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }
