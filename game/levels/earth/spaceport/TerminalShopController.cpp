/*
 * Opens the shop from a terminal in the level. A press can arrive directly through Interact or
 * from the shop button, which first checks that the player is aiming at this terminal; both ways
 * end in the same method. Coming near only plays a greeting.
 */
#include "game/levels/earth/spaceport/TerminalShopController.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerRaycaster.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(TerminalShopController)

TerminalShopController::TerminalShopController()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this,
        [this](::SceneObject&)
        { _audioSystem->PlaySound3DAtTransform("event:/General/StoreTerminalSound", GetTransform()); });
}

void TerminalShopController::Inject()
{
    _inputSystem->OnTerminalShop.Add(this, &TerminalShopController::HandleShopButton);
}

// The button belongs to whichever terminal the player looks at.
void TerminalShopController::HandleShopButton()
{
    // The aim may be empty, and it may be a part nested in the terminal, so the test is for
    // descent and not for equality.
    if (const ::SceneObject* aim = _playerRaycaster->FoundTarget.Get(); aim != nullptr && aim->IsChildOf(GetObject()))
        Interact();
}

void TerminalShopController::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Shop); }

void TerminalShopController::Interact()
{
    // Checked here so that it covers both ways in: a ghost gets no window, no click and no
    // OnInteracted.
    if (_difficultyDataHolder->GetCurrentDifficultyMode() == DifficultyMode::Ghost)
        return;
    _windowHandler->OpenWindow(WindowType::Shop);
    _audioSystem->PlaySound("event:/General/ShopClick");
    OnInteracted.Raise();
}
