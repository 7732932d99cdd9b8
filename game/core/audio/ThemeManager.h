#pragma once

#include "game/core/audio/AudioEventSystem.h"

// Which music plays in a level: the theme last asked for, the pursuit theme while anybody chases the player, or that of
// the mini-game that is played.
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
    void PlayGameTheme(const std::string& path); // empty: the level's own goes on

private:
    void Update();

    IAudioSystem& _audioSystem;
    int _chaseCallers = 0;
    std::string _nextTheme, _gameTheme;
};
