#pragma once

#include "engine/scene/SceneReader.h"
#include "game/level/zones/TargetTriggersInteractor.h"
#include "game/levels/earth/spaceport/WaterfallActivationPanel.h"

class PlayerControllerNew;
class ThemeManager;

struct Level3AudioManagerData
{
    Ref<::WaterfallActivationPanel> WaterfallActivationPanel;
};
BOOST_DESCRIBE_STRUCT(Level3AudioManagerData, (), (WaterfallActivationPanel))

// Music by the place where the player is, and the fountain's sounds: one at a time, none while it is off or frozen.
class Level3AudioManager : public Implements<IDisposable>
{
public:
    Level3AudioManager(Level3AudioManagerData& data, PlayerControllerNew& playerController, IAudioSystem& audioSystem,
        ThemeManager& themeManager);
    void Dispose() override;

private:
    void HandleLocation(Locations location);
    void HandleWaterfall(WaterfallStatus status);
    Task<> StartPlatformSound();
    Task<> ChangeTheme(std::string path);

    Ref<WaterfallActivationPanel> _fountain;
    IAudioSystem& _audioSystem;
    ThemeManager& _themeManager; // a chase has its own music, and gives this one back
    std::string _currentThemeClips;
    std::shared_ptr<IClipHolder> _platformClip, _waterfallClip;
};
