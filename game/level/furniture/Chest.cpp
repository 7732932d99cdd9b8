/*
 * Opens the chest's window and swings its lid. Interact asks for the window and raises
 * OnInteracted; the lid waits for AnimateOpen and AnimateClose, which both go through Turn.
 */
#include "game/level/furniture/Chest.h"

#include "engine/scene/RegisterComponent.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/player/InputSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(Chest)

void Chest::Interact()
{
    // The first time during the tutorial the window explains itself.
    const bool isFamiliar = IsInteracted || !_globalDataHolder->Data().isTutorialActive;
    _windowHandler->OpenWindow(WindowType::ChestView, isFamiliar);
    // Set only after isFamiliar has been worked out, or the first use would already count as
    // familiar.
    IsInteracted = true;
    OnInteracted.Raise();
}

void Chest::UpdateHud() { _input->SetSpecialButtonState(SpecialButtonStates::Interact); }

void Chest::AnimateOpen()
{
    Turn({_reverseAngle ? -90.0f : 90.0f, 0, 0}, 1.5f);
    OnChestOpened.Raise();
}

void Chest::AnimateClose()
{
    Turn({}, 1);
    OnChestClosed.Raise();
}

void Chest::Turn(const Vector3& degrees, float seconds)
{
    // Ends the turn before, so closing soon after opening doesn't leave two tweens on the lid.
    _lid.Kill();
    _lid = Tween::Rotate(*chestTopHolder, degrees, seconds, true);
    _lid.SetClock(TweenClock::Real); // the game stands still behind the window
}
