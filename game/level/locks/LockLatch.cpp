/*
 * Slides a latch to its opened position and back, remembering where it stood before it first
 * moved.
 */
#include "game/level/locks/LockLatch.h"

#include "engine/scene/RegisterComponent.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(LockLatch)

void LockLatch::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void LockLatch::Open()
{
    if (IsOpenForGood())
        return;
    LockBase::Open();
    RememberClosedPosition();
    _sliding = Tween::LocalMove(GetTransform(), openedPosition, 1);
    // The opening completes when the slide ends, not when it starts.
    _sliding.OnComplete(
        [this]
        {
            if (boxCollider)
                boxCollider->SetEnabled(false);
            OpeningComplete();
        });
}

void LockLatch::SetUnlocked()
{
    LockBase::SetUnlocked();
    RememberClosedPosition();
    GetTransform().SetLocalPosition(openedPosition);
}

void LockLatch::RememberClosedPosition()
{
    // Taken once: opening again while it slides back would otherwise record a place halfway as the
    // closed one.
    if (!_closedPosition)
        _closedPosition = GetTransform().GetLocalPosition();
}

void LockLatch::SetLocked()
{
    // An opening slide has to stop first, or it would pull against the way back.
    _sliding.Kill();
    if (_closedPosition)
        _sliding = Tween::LocalMove(GetTransform(), *_closedPosition, 1);
    if (boxCollider)
        boxCollider->SetEnabled(true);
    LockBase::SetLocked();
}
