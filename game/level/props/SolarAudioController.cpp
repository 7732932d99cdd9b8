/*
 * Sounds at this object while the player is inside: the first entry starts the clip and keeps its
 * holder, leaving pauses it, and later entries play the same holder.
 */
#include "game/level/props/SolarAudioController.h"

#include "engine/scene/RegisterComponent.h"

#include "game/core/helpers/EntityExtensions.h"

REGISTER_COMPONENT(SolarAudioController)

SolarAudioController::SolarAudioController()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, &SolarAudioController::Enter);
    _player.Left.Add(this, &SolarAudioController::Leave);
}

void SolarAudioController::Enter(SceneObject&)
{
    if (_clipHolder != nullptr)
        return _clipHolder->Play();
    // With an empty path the holder stays null, and Leave has nothing to pause.
    if (const std::string path = AudioEventExtensions::GetPath(solarSound); !path.empty())
        _clipHolder = _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}

void SolarAudioController::Leave(SceneObject&)
{
    if (_clipHolder != nullptr)
        _clipHolder->Pause();
}
