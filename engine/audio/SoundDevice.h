#pragma once

#include <memory>

class Mixer;

// The machine's sound output, fed by a mixer.
class SoundDevice
{
public:
    static std::unique_ptr<SoundDevice> Open(Mixer& mixer); // null, and a line in the log, when there is none
    static bool IsAnyThere(); // quicker than trying, and quiet
    virtual ~SoundDevice() = default;
    virtual bool IsLost() const = 0; // unplugged
    virtual void SetPaused(bool isPaused) = 0;
};
