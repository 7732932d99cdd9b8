#include "game/level/doors/ScriptedDoors.h"

#include "engine/animation/Animator.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"

REGISTER_COMPONENT(DoorWithAnimation)
REGISTER_COMPONENT(DoorVanishing)
REGISTER_COMPONENT(DoorDummyLocked)

void DoorWithAnimation::OnWake()
{
    if (_doorAnimator)
        _doorAnimator->SetEnabled(false);
}

void DoorWithAnimation::Open()
{
    if (_doorAnimator)
    {
        _doorAnimator->SetEnabled(true);
        _doorAnimator->SetTrigger("Open");
    }
    Play("event:/Level2/BasementDoor/BasementDoorEntrance");
}

void DoorWithAnimation::OnDoorAnimationEnd()
{
    if (_doorAnimator)
        _doorAnimator->SetEnabled(false);
    DoorOpen.Raise();
}

void DoorVanishing::SetUnlocked()
{
    DoorBase::SetUnlocked();
    Open();
}

void DoorDummyLocked::Interact()
{
    _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::USE_LOCKED());
}

void DoorDummyLocked::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Locked); }
