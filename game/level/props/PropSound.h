#pragma once

#include "game/core/audio/AudioEventSystem.h"

// The sound of a thing that moves; without a path it moves silently.
namespace PropSound
{
    inline void Play(IAudioSystem& audioSystem, const std::string& path, Transform& transform)
    {
        if (!path.empty())
            audioSystem.PlaySound3DAtTransform(path, transform);
    }
    inline void Stop(IAudioSystem& audioSystem, const std::string& path, Transform& transform)
    {
        if (!path.empty())
            audioSystem.StopSound3DAtTransform(path, transform);
    }
}
