#include "game/levels/earth/spaceport/Level3AudioManager.h"

#include "game/core/audio/ThemeManager.h"
#include "game/player/PlayerControllerNew.h"

Level3AudioManager::Level3AudioManager(Level3AudioManagerData& data, PlayerControllerNew& playerController,
    IAudioSystem& audioSystem, ThemeManager& themeManager)
    : _fountain(data.WaterfallActivationPanel)
    , _audioSystem(audioSystem)
    , _themeManager(themeManager)
{
    StartPlatformSound();
    if (auto* ways = playerController.GetObject().Find<TargetTriggersInteractor>())
        ways->OnPlayerWalkToLocation.Add(this, &Level3AudioManager::HandleLocation);
    _fountain->OnWaterfallStatusChanged.Add(this, &Level3AudioManager::HandleWaterfall);
}

void Level3AudioManager::Dispose()
{
    for (const auto& each : {_platformClip, _waterfallClip})
        if (each != nullptr)
            each->Stop();
}

Task<> Level3AudioManager::StartPlatformSound()
{
    co_await Until([this] { return _audioSystem.IsInit(); });
    if (_fountain)
        _platformClip = _audioSystem.PlaySound3DAtTransform("event:/Level3/Platform", _fountain->BodyFountain());
}

void Level3AudioManager::HandleLocation(Locations location)
{
    if (location == Locations::Corridor)
        ChangeTheme("event:/Themes/Level3/LevelThreeTheme");
    else if (location == Locations::GreenHouse)
        ChangeTheme("event:/Level3/ThemeGreenHouse");
}

Task<> Level3AudioManager::ChangeTheme(std::string path)
{
    if (path == _currentThemeClips)
        co_return;
    _currentThemeClips = path;
    co_await Seconds(0.003);
    _themeManager.PlayTheme(_currentThemeClips);
}

void Level3AudioManager::HandleWaterfall(WaterfallStatus status)
{
    if (_waterfallClip != nullptr)
        std::exchange(_waterfallClip, nullptr)->Stop();
    if (status == WaterfallStatus::HighPressure || status == WaterfallStatus::LowPressure)
        _waterfallClip = _audioSystem.PlaySound3DAtTransform(
            status == WaterfallStatus::HighPressure ? "event:/Level3/WaterFast" : "event:/Level3/WaterNormal",
            _fountain->BodyFountain());
}
