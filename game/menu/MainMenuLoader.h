#pragma once

#include "game/core/flow/ILoader.h"
#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/GlobalDataHolder.h"

class WindowHandlerWrapper;
struct IWindowHandler;

// Starts the main menu behind a cover window: its bars, the popups that are due, the first-entry reward, the music.
class MainMenuLoader : public Implements<IProcess, ILoader>
{
public:
    MainMenuLoader(IWindowHandler& windowHandler, GameScripts::Configs::IConfigHolder& configHolder,
        IAudioSystem& audioSystem, IApplesHolder& applesHolder, WindowHandlerWrapper& windowHandlerWrapper,
        GlobalDataHolder& globalDataHolder, SettingsHolder& settingsHolder, ISceneController& sceneController,
        ProcessController& processController);

    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override;
    Task<> Process() override;
    bool IsLoaded() const override { return _isLoaded; }
    void HandleCloseLoadingPopup() override;

private:
    void AddFreeApples(const CommonConfig& config);

    IWindowHandler& _windowHandler;
    GameScripts::Configs::IConfigHolder& _configHolder;
    IAudioSystem& _audioSystem;
    IApplesHolder& _applesHolder;
    WindowHandlerWrapper& _windowHandlerWrapper;
    GlobalDataHolder& _globalDataHolder;
    ISceneController& _sceneController;
    bool _isLoaded = false;
};
