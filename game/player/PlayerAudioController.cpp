#include "game/player/PlayerAudioController.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/ThemeManager.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(PlayerAudioController)

namespace
{
    constexpr const char* cityTheme = "event:/Themes/VevoDozoVavarTheme";
    const std::map<std::string, std::string> areaThemes = {
        {"ZuzeRuzeInHouse", "event:/Themes/ZovuBaseNeighbourHouseTheme"},
        {"ZuzeRuzeOusiteHouse", cityTheme},
        {"RoviZavOrangery", "event:/RoviZav/RoviZavOrangeryTheme"},
    };
}

void PlayerAudioController::PlayFootStepAudio()
{
    if (const std::string path = AudioEventExtensions::GetPath(_stepSound); !path.empty())
        _audioSystem->PlaySound(path);
    _playerController->SetNoise(NoiseSource::Footstep);
}

void PlayerAudioController::PlayCrouchStepAudio() { _playerController->SetNoise(NoiseSource::Crouch); }

void PlayerAudioController::PlayJumpSound() { PlayAt(_jumpSound); }

void PlayerAudioController::PlayLandingSound()
{
    PlayAt(_landSound);
    _playerController->SetNoise(NoiseSource::Landing);
}

void PlayerAudioController::PlayAt(const AudioEventReference& sound)
{
    if (const std::string path = AudioEventExtensions::GetPath(sound); !path.empty())
        _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}

void PlayerAudioController::OnTriggerEnter(Collider& collider)
{
    if (const auto theme = areaThemes.find(collider.GetObject().tag); theme != areaThemes.end())
        _themeManager->PlayTheme(theme->second);
}

void PlayerAudioController::OnTriggerExit(Collider& collider)
{
    if (collider.GetObject().tag == "RoviZavOrangery")
        _themeManager->PlayTheme(cityTheme);
}
