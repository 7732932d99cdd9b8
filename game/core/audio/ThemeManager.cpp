#include "game/core/audio/ThemeManager.h"

void ThemeManager::PlayTheme(const std::string& path)
{
    _nextTheme = path;
    if (_chaseCallers == 0)
        _audioSystem.PlayMusic(path);
}

void ThemeManager::PlayChaseTheme()
{
    if (_chaseCallers++ == 0)
        _audioSystem.PlayMusic("event:/Themes/PursuitTheme");
}

void ThemeManager::StopChaseTheme()
{
    if (_chaseCallers > 0 && --_chaseCallers == 0)
        _audioSystem.PlayMusic(_nextTheme);
}
