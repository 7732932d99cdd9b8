#include "game/levels/earth/LaunchMechanismController.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"

REGISTER_COMPONENT(LaunchMechanismController)

void LaunchMechanismController::UnlockChest()
{
    _isChestLocked = false;
    if (_mainAnimator)
    {
        _mainAnimator->SetEnabled(true);
        _mainAnimator->SetTrigger("ElectricEffect");
    }
    Log::Guard([this] { _audioSystem->PlaySound3DAtTransform("event:/Level3/SparkAndStop", GetTransform()); });
}
