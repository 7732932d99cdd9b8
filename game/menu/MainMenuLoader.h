/*
 * Declares the loader that takes the main menu from cover window to running menu. It is a process,
 * run in the steps PreProcess and Process, and a loader, asked through IsLoaded whether it is done
 * and told when the loading popup closes. The constructor registers it with the process
 * controller.
 */
#pragma once

#include "game/core/flow/ILoader.h"
#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/GlobalDataHolder.h"

class DeviceIdHolder;
class NotificationsRunnerMono;
class PlayerDataHolder;
class PushNotificationListener;
class PushNotificationScheduler;
class QuestStatusHolder;
class WindowHandlerWrapper;
struct IAdvertisementHandler;
struct IWindowHandler;

// Starts the main menu behind a cover window: its bars, the popups that are due, the first-entry reward, the levels
// that the quests have opened, the music, the notifications.
class MainMenuLoader : public Implements<IProcess, ILoader>
{
public:
    MainMenuLoader(IWindowHandler& windowHandler, IAdvertisementHandler& advertisementHandler,
        GameScripts::Configs::IConfigHolder& configHolder, IAudioSystem& audioSystem, IApplesHolder& applesHolder,
        WindowHandlerWrapper& windowHandlerWrapper, GlobalDataHolder& globalDataHolder, SettingsHolder& settingsHolder,
        PlayerDataHolder& playerDataHolder, QuestStatusHolder& questStatusHolder, ISceneController& sceneController,
        ProcessController& processController, PushNotificationListener& pushNotificationListener,
        PushNotificationScheduler& pushNotificationScheduler, NotificationsRunnerMono& notificationsRunner,
        DeviceIdHolder& deviceIdHolder);

    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override;
    Task<> Process() override;
    bool IsLoaded() const override { return _isLoaded; }
    // Does not await the task, so Welcome need not be finished when this returns.
    void HandleCloseLoadingPopup() override { Welcome(); }

private:
    Task<> OpenBars();
    // Called directly or by the configuration event; pays the reward once and then ends its own
    // subscription.
    void AddFreeApples(const CommonConfig& config);
    // Raises the count of open levels from quest states and does not lower it.
    void UnlockLevels();
    Task<> Welcome();
    // Subscribed at the end of Welcome, so earlier pauses do not reach it.
    void OnApplicationPaused(bool isPaused);

    // The references must outlive the loader, which still uses them after its waits.
    IWindowHandler& _windowHandler;
    IAdvertisementHandler& _advertisementHandler;
    GameScripts::Configs::IConfigHolder& _configHolder;
    IAudioSystem& _audioSystem;
    IApplesHolder& _applesHolder;
    WindowHandlerWrapper& _windowHandlerWrapper;
    GlobalDataHolder& _globalDataHolder;
    PlayerDataHolder& _playerDataHolder;
    QuestStatusHolder& _questStatusHolder;
    ISceneController& _sceneController;
    PushNotificationListener& _pushNotificationListener;
    PushNotificationScheduler& _pushNotificationScheduler;
    NotificationsRunnerMono& _notificationsRunner;
    DeviceIdHolder& _deviceIdHolder;
    bool _isLoaded = false;
};
