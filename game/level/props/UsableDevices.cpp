/*
 * Three devices the player can use: one only passes the use on, one opens the prize reel and shows
 * its countdown, one plays an effect for a while. The countdown label follows the controller's
 * ticks, and the effect is a coroutine guarded by _isBusy.
 */
#include "game/level/props/UsableDevices.h"

#include "engine/render/ParticleSystem.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/menu/GiftSpinnerController.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(Binocular)
REGISTER_COMPONENT(RandomGiftInteractionTerminal)
REGISTER_COMPONENT(MindReader)

void Binocular::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

// 01:02:05; after a day it begins anew.
static std::string ToClock(long long seconds)
{
    const auto digits = [](long long number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    // Each part is cut to its own range: 90000 seconds are 25 hours and read 01:00:00.
    return digits(seconds / 3600 % 24) + ":" + digits(seconds / 60 % 60) + ":" + digits(seconds % 60);
}

void RandomGiftInteractionTerminal::OnStart()
{
    _controller->FreeSpinTimerTick.Add(this, &RandomGiftInteractionTerminal::ShowTimeLeft);
    // Fills the label at once instead of leaving it until the first tick.
    ShowTimeLeft(_controller->FreeTimeLeft());
}

void RandomGiftInteractionTerminal::ShowTimeLeft(double seconds)
{
    // Fractions are cut off, so half a second left still reads 00:00:00.
    _timerLabel->SetText(seconds <= 0 ? LocalizationTerms::WHEEL_SPIN_NOW() : ToClock((long long)(seconds)));
}

void RandomGiftInteractionTerminal::Interact()
{
    _controller->OpenRandomPrize();
    OnInteracted.Raise();
}

void RandomGiftInteractionTerminal::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void MindReader::Interact()
{
    if (!_isBusy)
        ShowEffect();
}

Task<> MindReader::ShowEffect()
{
    // Set before the wait, so uses during the effect are ignored and UpdateHud shows the button as
    // inactive.
    _isBusy = true;
    _audioSystem->PlaySound3DAtTransform("event:/General/MindReaderEffect", GetTransform());
    if (effectSystem)
        effectSystem->Play();
    co_await Seconds(effectDuration);
    if (effectSystem)
        effectSystem->Stop();
    _isBusy = false;
}

void MindReader::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(_isBusy ? SpecialButtonStates::Inactive : SpecialButtonStates::Interact);
}
