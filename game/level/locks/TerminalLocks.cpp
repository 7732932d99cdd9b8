/*
 * Handles use and HUD prompts of lock terminals, some of which call an elevator.
 * ButtonLockShuttleTerminal calls it whatever the state of its lock, while LockCodeShuttleTerminal
 * leaves use to the code lock until it is unlocked and calls the elevator from then on.
 */
#include "game/level/locks/TerminalLocks.h"

#include "engine/scene/RegisterComponent.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(ButtonLockTerminal)
REGISTER_COMPONENT(LockCodeTerminal)
REGISTER_COMPONENT(ButtonLockShuttleTerminal)
REGISTER_COMPONENT(LockCodeShuttleTerminal)

void ButtonLockTerminal::Interact()
{
    if (IsLocked() && CheckCanInteractWithLock())
        Open();
}

void ButtonLockTerminal::UpdateHud()
{
    // Once unlocked it sets nothing, so the special button keeps the state it had.
    if (IsLocked())
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::UseKey);
}

void ButtonLockShuttleTerminal::Interact()
{
    IElevatorHandlerExtensions::CallElevator(*_elevatorHandler, elevatorButtonType);
}

void ButtonLockShuttleTerminal::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(IsLocked() ? SpecialButtonStates::UseKey : SpecialButtonStates::Interact);
}

void LockCodeShuttleTerminal::OnWake()
{
    LockCodeTerminal::OnWake();
    // The correct code itself makes the call, so the player needn't use the terminal a second
    // time.
    OnCorrectCode.Add(this, &LockCodeShuttleTerminal::CallElevator);
}

void LockCodeShuttleTerminal::Interact()
{
    if (IsLocked())
        LockCodeTerminal::Interact();
    else
        CallElevator();
}

void LockCodeShuttleTerminal::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(IsLocked() ? SpecialButtonStates::UseKey : SpecialButtonStates::Interact);
}

void LockCodeShuttleTerminal::CallElevator()
{
    IElevatorHandlerExtensions::CallElevator(*_elevatorHandler, elevatorButtonType);
}
