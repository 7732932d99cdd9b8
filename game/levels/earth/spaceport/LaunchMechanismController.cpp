#include "game/levels/earth/spaceport/LaunchMechanismController.h"

#include "engine/animation/Tween.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/levels/earth/spaceport/ChestInventoryController.h"
#include "game/levels/earth/spaceport/Level3Holders.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(HubBoxView)
REGISTER_COMPONENT(LaunchMechanismController)

void HubBoxView::PlayOpenSound() { _audioSystem->PlaySound("event:/Level3/HubBoxOpen"); }
void HubBoxView::PlayCloseSound() { _audioSystem->PlaySound("event:/Level3/HubBoxClose"); }

void LaunchMechanismController::OnEnable()
{
    if (!_hubBoxView)
        return;
    _hubBoxView->OnInteracted.Add(this, &LaunchMechanismController::HandleHubBoxInteract);
    _hubBoxView->OnUpdatedHud.Add(this, &LaunchMechanismController::UpdateHudForHubBox);
}

void LaunchMechanismController::OnDisable()
{
    if (!_hubBoxView)
        return;
    _hubBoxView->OnInteracted.Remove(this, &LaunchMechanismController::HandleHubBoxInteract);
    _hubBoxView->OnUpdatedHud.Remove(this, &LaunchMechanismController::UpdateHudForHubBox);
}

void LaunchMechanismController::OnStart()
{
    if (_progressDataHolder && _progressDataHolder->IsTabletTaken())
        UnlockChest();
    _mainAnimator = GetObject().Find<Animator>();
    if (_mainAnimator)
        _mainAnimator->SetEnabled(false);
    if (_triangleChestCap)
        _closedCapRotation = _triangleChestCap->GetLocalEulerAngles();
}

void LaunchMechanismController::UnlockChest()
{
    if (_chestInventoryController)
        _chestInventoryController->SetLocked(false);
    if (_mainAnimator)
    {
        _mainAnimator->SetEnabled(true);
        _mainAnimator->SetTrigger("ElectricEffect");
    }
    Log::Guard([this] { _audioSystem->PlaySound3DAtTransform("event:/Level3/SparkAndStop", GetTransform()); });
}

void LaunchMechanismController::HandleHubBoxInteract()
{
    _isTriangleChestOpened = !_isTriangleChestOpened;
    _isTriangleChestOpened ? _hubBoxView->PlayOpenSound() : _hubBoxView->PlayCloseSound();
    const Vector3 open{_localCapOpenedRotation, _closedCapRotation.y, _closedCapRotation.z};
    Tween::Kill(*_triangleChestCap);
    Tween::Rotate(*_triangleChestCap, _isTriangleChestOpened ? open : _closedCapRotation, 1, true);
}

void LaunchMechanismController::UpdateHudForHubBox()
{
    _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact);
}
