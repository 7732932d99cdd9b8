#include "game/menu/MainMenuLoader.h"

#include "game/core/constants/Const.h"
#include "game/ui/framework/WindowHandlerWrapper.h"
#include "game/ui/shell/LoadingWindow.h"

MainMenuLoader::MainMenuLoader(IWindowHandler& windowHandler, GameScripts::Configs::IConfigHolder& configHolder,
    IAudioSystem& audioSystem, IApplesHolder& applesHolder, WindowHandlerWrapper& windowHandlerWrapper,
    GlobalDataHolder& globalDataHolder, SettingsHolder& settingsHolder, ISceneController& sceneController,
    ProcessController& processController)
    : _windowHandler(windowHandler)
    , _configHolder(configHolder)
    , _audioSystem(audioSystem)
    , _applesHolder(applesHolder)
    , _windowHandlerWrapper(windowHandlerWrapper)
    , _globalDataHolder(globalDataHolder)
    , _sceneController(sceneController)
{
    ++settingsHolder.Data().countMainMenuLoad;
    processController.AddProcess(*this);
}

Task<> MainMenuLoader::PreProcess()
{
    if (_sceneController.LastSceneName() == Scenes::StartScene)
        co_await _windowHandler.OpenWindowAndWait(WindowType::Preloader, true);
    else
        co_await _windowHandler.OpenWindowAndWait(WindowType::LoadingWindow, LoadingWindowOpenData{true});
}

Task<> MainMenuLoader::Process()
{
    co_await NextFrame();
    TimeBudget slice(GlobalConst::MaxDeltaTime);
    for (const WindowType type : {WindowType::MainMenuTopBar, WindowType::MainMenuCenterBar})
    {
        _windowHandler.OpenWindow(type);
        if (slice.IsSpent())
        {
            co_await NextFrame();
            slice = TimeBudget(GlobalConst::MaxDeltaTime);
        }
    }
    _windowHandlerWrapper.PopulateQueue();
    co_await _windowHandlerWrapper.OpenMostPrioritizedWindow(true);
    if (_configHolder.IsInit())
        AddFreeApples(_configHolder.CommonConfig());
    else
        _configHolder.CommonConfigEvent.Add(this, &MainMenuLoader::AddFreeApples);
    _isLoaded = true;
}

void MainMenuLoader::AddFreeApples(const CommonConfig& config)
{
    _configHolder.CommonConfigEvent.Remove(this, &MainMenuLoader::AddFreeApples);
    if (_globalDataHolder.Data().firstEntryRewardReceived)
        return;
    _applesHolder.AddGoldenApples(config.firstEnterReward, Analytics::ItemType::Play, Analytics::ItemId::StartReward);
    _globalDataHolder.Data().firstEntryRewardReceived = true;
}

void MainMenuLoader::HandleCloseLoadingPopup()
{
    if (_sceneController.IsMainMenu())
        _audioSystem.PlayMusic("event:/Themes/MainMenu/MenuTheme");
}
