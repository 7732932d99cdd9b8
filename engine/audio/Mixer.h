#pragma once

#include "engine/audio/AudioEvent.h"

// Mixes what plays and sends it to the sound device.
class Mixer
{
public:
    struct Voice
    {
        const void* instance; // tells the voices apart
        std::shared_ptr<const AudioEvent> event;
        double time; // where it should be; followed loosely, so that nothing crackles
        float volume, side; // side: -1 left, 1 right
        bool isLooping;
    };

    static std::unique_ptr<Mixer> Open(); // null, and a line in the log, when there is no device
    virtual ~Mixer() = default;
    virtual void SetVoices(std::vector<Voice> voices) = 0;
};
