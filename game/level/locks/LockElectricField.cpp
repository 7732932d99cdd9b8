/*
 * Adds two ways to open a key lock: a minigame, whose completion opens it for good, and a button,
 * which unlocks it for openWithShockerTime seconds. Interact tries the ordinary opening first and
 * starts the game only if that is refused while the lock is shut.
 */
#include "game/level/locks/LockElectricField.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/texts/Localisation.h"
#include "game/inventory/ItemType.h"
#include "game/level/MinigamesMediator.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(LockElectricField)

LockElectricField::LockElectricField() = default;
LockElectricField::~LockElectricField() = default;

void LockElectricField::OnWake()
{
    LockKey::OnWake();
    if (button)
        button->OnInteracted.Add(this, &LockElectricField::OpenTemporarily);
}

void LockElectricField::Interact()
{
    OnInteracted.Raise();
    if (IsOpenForGood())
        return;
    if (CheckCanInteractWithLock())
    {
        Open();
        Play(_openSound);
    }
    else if (IsLocked())
        StartMiniGame();
}

void LockElectricField::StartMiniGame()
{
    // Starting again would replace _minigame while the window for the first one is still up.
    if (!_minigamesMediator || _windowHandler->IsOpenOrOpening(WindowType::MiniGameWiresRovere))
        return;
    _minigame = std::make_unique<MinigameData>();
    _minigame->OnComplete.Add(this, &LockElectricField::Win);
    _minigamesMediator->StartMiniGame(WindowType::MiniGameWiresRovere, *_minigame);
}

void LockElectricField::Win()
{
    // Unsubscribed first, so a repeated completion does not open the lock twice.
    _minigame->OnComplete.Remove(this, &LockElectricField::Win);
    Open();
}

void LockElectricField::OpenTemporarily()
{
    // Pressing again during the wait neither restarts nor extends it.
    if (!_isOpenForAWhile && !IsOpenForGood())
        StayOpen();
}

Task<> LockElectricField::StayOpen()
{
    _isOpenForAWhile = true;
    SetUnlocked();
    PlayFlat(_openSound.path);
    _windowHandler->OpenWindow(
        WindowType::PopupText, Localisation::Format(Localisation::Get("FIELD_SHUTDOWN_15"), {openWithShockerTime}));
    co_await Seconds(openWithShockerTime);
    _isOpenForAWhile = false;
    // The lock may have been opened for good during the wait; then it must not fall shut.
    if (!IsOpenForGood())
        SetLocked();
}
