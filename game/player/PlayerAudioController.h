#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/scene/Component.h"

class PlayerControllerNew;
class ThemeManager;
struct IAudioSystem;

// The sounds of the player's feet, the noise that others hear of them, and the music of the area he enters.
class PlayerAudioController : public Component
{
public:
    void PlayFootStepAudio();
    void PlayCrouchStepAudio(); // a noise without a sound
    void PlayJumpSound();
    void PlayLandingSound();
    void OnTriggerEnter(Collider& collider) override;
    void OnTriggerExit(Collider& collider) override;

private:
    void PlayAt(const AudioEventReference& sound);

    AudioEventReference _stepSound, _jumpSound, _landSound;
    Service<PlayerControllerNew> _playerController{this};
    Service<ThemeManager> _themeManager{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(PlayerAudioController, (), (), (), (_stepSound, _jumpSound, _landSound))
};
