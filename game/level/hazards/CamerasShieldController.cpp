/*
 * Lets one box act on a list of cameras. Interact disables them if the player carries a fitting
 * item and otherwise starts the wires minigame, whose result comes back through EndMinigame. A
 * bullet is passed on to the cameras, and StunCameras then waits for their stuns to end. These
 * paths share _camerasDisabled, which holds off Interact and further bullets and greys out the
 * button.
 */
#include "game/level/hazards/CamerasShieldController.h"

#include "engine/scene/RegisterComponent.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/level/MinigamesMediator.h"
#include "game/level/hazards/SecurityCameraController.h"
#include "game/player/InputSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CamerasShieldController)

CamerasShieldController::CamerasShieldController() = default;
// Defined here because the header only declares MinigameData, and unique_ptr needs the complete
// type to delete it.
CamerasShieldController::~CamerasShieldController() = default;

template <class Call>
void CamerasShieldController::ForCameras(Call call) const
{
    for (const Ref<SecurityCameraController>& each : _cameraControllers)
        if (each)
            call(*each);
}

bool CamerasShieldController::HasRightItem() const
{
    // One match in either place is enough. With an empty list any_of gives false, so the box goes
    // straight to the minigame.
    return std::any_of(_itemTypes.begin(), _itemTypes.end(),
        [&](ItemType type)
        {
            return _inventoryProvider->ContainsInInventory(type, InventoryType::Belt)
                || _inventoryProvider->ContainsInInventory(type, InventoryType::Backpack);
        });
}

void CamerasShieldController::Interact()
{
    if (_camerasDisabled)
        return;
    HasRightItem() ? DisableCameras() : StartMinigame();
}

void CamerasShieldController::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(
        _camerasDisabled ? SpecialButtonStates::Inactive : SpecialButtonStates::Interact);
}

void CamerasShieldController::StartMinigame()
{
    // The window counts from the moment it begins to open; a second press then would replace the
    // data of the running game.
    if (!_minigamesMediator || _windowHandler->IsOpenOrOpening(WindowType::MiniGameWiresCameras))
        return;
    // The minigame gets only a reference, so the box owns the data and keeps it until the next
    // game replaces it.
    _minigame = std::make_unique<MinigameData>();
    _minigame->OnComplete.Add(this, [this] { EndMinigame(true); });
    _minigame->OnFailed.Add(this, [this] { EndMinigame(false); });
    _minigamesMediator->StartMiniGame(WindowType::MiniGameWiresCameras, *_minigame);
}

void CamerasShieldController::EndMinigame(bool isWon)
{
    _minigame->OnComplete = {};
    _minigame->OnFailed = {};
    isWon ? DisableCameras() : ActivateCameras();
}

void CamerasShieldController::DisableCameras()
{
    _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::CAMERA_DISABLED_FOREVER());
    ForCameras([](SecurityCameraController& each) { each.DisableCamera(); });
    _camerasDisabled = true;
}

void CamerasShieldController::ActivateCameras()
{
    ForCameras([](SecurityCameraController& each) { each.ActivateCamera(); });
}

void CamerasShieldController::HandleBulletHit(BulletAttribute attributes)
{
    if (_camerasDisabled)
        return;
    // The hits come first, because StunCameras waits for the stuns they cause. If none is caused,
    // its count is 0 and the box can be used again.
    ForCameras([attributes](SecurityCameraController& each) { each.HandleBulletHit(attributes); });
    StunCameras();
}

Task<> CamerasShieldController::StunCameras()
{
    _camerasDisabled = true;
    // Those that are off for good never come back.
    const auto count = [this](auto condition)
    {
        int found = 0;
        ForCameras([&](const SecurityCameraController& each) { found += condition(each); });
        return found;
    };
    // A camera that is off for good also reports IsStun, so without the second test this wait
    // would not end.
    co_await Until(
        [count]
        {
            return count(
                       [](const SecurityCameraController& each) { return each.IsStun() && !each.IsDisabledForever(); })
                == 0;
        });
    // With three cameras, one of them off for good, the count is 2 and the box works again. If all
    // three were switched off during the wait it is 0, and the box stays disabled.
    _camerasDisabled = count([](const SecurityCameraController& each) { return !each.IsDisabledForever(); }) == 0;
}
