/*
 * Runs a television that draws the Ridazizu while it is on. The player's use and the Ridazizu's
 * arrival both go through SetActive, which keeps flag, picture and sound in step. While the set is
 * on, OnFrame calls him anew each frame until he stands in front of it.
 */
#include "game/level/hazards/TVTrap.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(TVTrap)

TVTrap::TVTrap()
    : _ridazizu(this, [](const ::SceneObject& object) { return object.Find<Ridazizu>() != nullptr; })
{
}

void TVTrap::OnWake()
{
    HighlightableObject::OnWake();
    if (_noiseObject)
        _noiseObject->SetActive(false);
}

void TVTrap::Interact()
{
    SetActive(!_isActive);
    OnInteracted.Raise();
}

void TVTrap::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void TVTrap::SetActive(bool isActive)
{
    _isActive = isActive;
    if (_noiseObject)
        _noiseObject->SetActive(isActive);
    // The clip is made at the first switching on and afterwards only paused and resumed, so a set
    // that was never on has none.
    if (isActive && _tvNoise == nullptr)
        _tvNoise = _audioSystem->PlaySound3DAtTransform("event:/VevoDozoVavar/TVNoise", GetTransform());
    if (_tvNoise != nullptr)
        isActive ? _tvNoise->UnPause() : _tvNoise->Pause();
}

void TVTrap::OnFrame()
{
    if (!_isActive)
        return;
    if (!_ridazizu.IsEmpty()) // he may have stood there all the time
    {
        _playerController->SetNoise(NoiseSource::Footstep);
        // Ends the luring: from the next frame on, OnFrame returns at its first check.
        SetActive(false);
    }
    else if (Ridazizu* ridazizu = _npcLevelSpawner ? _npcLevelSpawner->Ridazizu() : nullptr)
        ridazizu->StartWalkToNoise((_noisePoint ? *_noisePoint : GetTransform()).GetPosition(), NoiseSource::Trap);
}
