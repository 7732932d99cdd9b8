/*
 * Opens and closes drawers and doors by tweening them between two poses. Interact and UpdateHud
 * hand over to the lock while it is locked; otherwise Toggle flips _isOpen and asks the subclass's
 * MoveTo for the movement.
 */
#include "game/level/interaction/Drawers.h"

#include "engine/scene/RegisterComponent.h"
#include "game/level/locks/LockBase.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(LocalMovementDrawer)
REGISTER_COMPONENT(LocalRotationDoor)

void Drawer::SetLock(LockBase* lock) { _lock = lock; }

void Drawer::OnWake()
{
    HighlightableObject::OnWake();
    _isOpen = openByDefault;
}

void Drawer::Interact()
{
    if (_lock && _lock->IsLocked())
        return _lock->Interact();
    Toggle();
    OnInteracted.Raise();
}

void Drawer::UpdateHud()
{
    if (_lock && _lock->IsLocked())
        _lock->UpdateHud();
    else
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact);
}

// Meant for code rather than the player's hand: it asks no lock and raises no OnInteracted.
void Drawer::Open()
{
    if (!_isOpen)
        Toggle();
}

void Drawer::Toggle()
{
    // Used again in mid-movement, it turns back; the old tween must go first, or two would move
    // the same transform.
    _tween.Kill();
    _isOpen = !_isOpen;
    _tween = MoveTo(_isOpen, _isOpen ? openDuration : closeDuration);
    if (const float delay = _isOpen ? openDelay : closeDelay; delay > 0)
        _tween.SetDelay(delay);
}

Tween LocalMovementDrawer::MoveTo(bool isOpen, float seconds)
{
    return Tween::LocalMove(GetTransform(), isOpen ? openPosition : closePosition, seconds);
}

Tween LocalRotationDoor::MoveTo(bool isOpen, float seconds)
{
    return Tween::Rotate(GetTransform(), isOpen ? openRotation : closeRotation, seconds, true);
}
