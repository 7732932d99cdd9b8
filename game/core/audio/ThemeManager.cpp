/*
 * Each request changes one field, then Update picks again: game theme, then chase, then the theme
 * last asked for.
 */
#include "game/core/audio/ThemeManager.h"

void ThemeManager::Update()
{
    if (!_gameTheme.empty())
        _audioSystem.PlayMusic(_gameTheme);
    else
        _audioSystem.PlayMusic(_chaseCallers > 0 ? "event:/Themes/PursuitTheme" : _nextTheme);
}

void ThemeManager::PlayTheme(const std::string& path)
{
    _nextTheme = path;
    Update();
}

void ThemeManager::PlayChaseTheme()
{
    // With two chasers, one stop leaves 1 and the chase theme goes on.
    ++_chaseCallers;
    Update();
}

void ThemeManager::StopChaseTheme()
{
    if (_chaseCallers == 0)
        return;
    --_chaseCallers;
    Update();
}

void ThemeManager::PlayGameTheme(const std::string& path)
{
    _gameTheme = path;
    Update();
}
