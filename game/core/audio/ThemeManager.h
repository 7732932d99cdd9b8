#pragma once

#include "game/core/audio/AudioEventSystem.h"

// Which music plays in a level: the theme last asked for, or the pursuit theme while anybody chases the player.
class ThemeManager : public Object
{
public:
    explicit ThemeManager(IAudioSystem& audioSystem)
        : _audioSystem(audioSystem)
    {
    }
    void PlayTheme(const std::string& path);
    void PlayChaseTheme(); // every start is paired with one stop
    void StopChaseTheme();

private:
    IAudioSystem& _audioSystem;
    int _chaseCallers = 0;
    std::string _nextTheme;
};
