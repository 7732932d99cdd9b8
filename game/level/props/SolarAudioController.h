#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/core/audio/AudioEventSystem.h"

// Sounds while the player is inside, from the beginning each time.
class SolarAudioController : public Component
{
public:
    SolarAudioController();

private:
    void Enter(SceneObject&);
    void Leave(SceneObject&);

    AudioEventReference solarSound;
    ClipHolderPointer _clipHolder;
    Occupants _player;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(SolarAudioController, (), (), (), (solarSound))
};
