#include "game/level/locks/LockLatch.h"

#include "engine/animation/Tween.h"
#include "engine/scene/RegisterComponent.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(LockLatch)

void LockLatch::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void LockLatch::Open()
{
    if (IsOpenForGood())
        return;
    LockBase::Open();
    Tween::LocalMove(GetTransform(), openedPosition, 1)
        .OnComplete(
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
    GetTransform().SetLocalPosition(openedPosition);
}
