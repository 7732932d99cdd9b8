#include "game/levels/earth/house/HouseMechanisms.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/AnimationHelper.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/zones/CollisionProvider.h"

REGISTER_COMPONENT(RidazizuBasementLightingController)
REGISTER_COMPONENT(RidazizuGarageDoorController)
REGISTER_COMPONENT(RidazizuLeverTruckLiftController)

void RidazizuBasementLightingController::OnWake()
{
    interactable->OnStateChange.Add(this, &RidazizuBasementLightingController::HandleStateChange);
}

void RidazizuBasementLightingController::HandleStateChange()
{
    const bool isOn = interactable->State() == "On";
    if (!isOn && interactable->State() != "Off")
        return;
    for (const LightingData& each : objectLightingData)
        if (each.renderer)
            each.renderer->SetSharedMaterials(isOn ? each.onMaterials : each.offMaterials);
}

void RidazizuGarageDoorController::OnWake()
{
    interactable->OnInteracted.Add(this, &RidazizuGarageDoorController::HandleInteracted);
    interactable->OnStateChange.Add(this, &RidazizuGarageDoorController::HandleStateChange);
}

void RidazizuGarageDoorController::HandleInteracted()
{
    StartRoutine(PullLever());
    StopListening();
    ArmTrigger();
    interactable->SetState("Open");
    _audioSystem->PlaySound3DAtTransform("event:/Interactable/LeverArm", GetTransform());
}

void RidazizuGarageDoorController::HandleStateChange()
{
    if (interactable->State() != "Open")
        return;
    StopListening();
    ArmTrigger();
    AnimationHelper::JumpToEnd(*leverAnimation);
}

void RidazizuGarageDoorController::StopListening()
{
    interactable->OnInteracted.Remove(this, &RidazizuGarageDoorController::HandleInteracted);
    interactable->OnStateChange.Remove(this, &RidazizuGarageDoorController::HandleStateChange);
}

void RidazizuGarageDoorController::ArmTrigger()
{
    trigger->OnTriggerEnterHandler.Add(this, &RidazizuGarageDoorController::Open);
    trigger->OnTriggerExitHandler.Add(this, &RidazizuGarageDoorController::Close);
}

void RidazizuGarageDoorController::Close(Collider&)
{
    if (trigger->ActiveColliders().empty())
        SetOpen(false);
}

void RidazizuGarageDoorController::SetOpen(bool isOpen)
{
    static const AnimatorName Open = "open";
    doorAnimator->SetBool(Open, isOpen);
    if (_sound != nullptr)
        _sound->Stop();
    _sound = _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/Door/GarageDoorOpen", GetTransform());
}

Routine RidazizuGarageDoorController::PullLever()
{
    leverAnimation->Play();
    co_await Seconds(animationDelay);
    SetOpen(true);
}

void RidazizuLeverTruckLiftController::OnWake()
{
    interactable->OnInteracted.Add(this, &RidazizuLeverTruckLiftController::HandleInteracted);
    interactable->OnStateChange.Add(this, &RidazizuLeverTruckLiftController::HandleStateChange);
}

void RidazizuLeverTruckLiftController::HandleInteracted()
{
    if (interactable->State() != "Down" && interactable->State() != "Disabled")
        interactable->SetState("Down");
}

void RidazizuLeverTruckLiftController::HandleStateChange()
{
    if (interactable->State() != "Down")
        return _leverHandler->SetRotation(Quaternion::Euler({90, 0, 0}));
    leverAnimation->Play();
    _truckTransform->SetLocalPosition(_truckTargetPos);
    _truckTransform->SetLocalRotation(Quaternion::Euler(_truckTargetRot));
}
