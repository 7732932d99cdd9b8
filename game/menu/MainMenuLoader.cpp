/*
 * Brings the main menu up in stages. PreProcess puts up a cover, Process opens the bars and the
 * popup that is due, sees to the first reward and unlocks levels, and Welcome follows once the
 * cover is closed, with the advert, the music and the notifications. The reward waits for the
 * remote configuration if that has not arrived, so the menu need not wait for it.
 */
#include "game/menu/MainMenuLoader.h"

#include "engine/platform/Device.h"
#include "engine/texts/Localisation.h"
#include "game/core/constants/Const.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/inventory/ItemType.h"
#include "game/menu/notifications/PushNotifications.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/WindowHandlerWrapper.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/LoadingWindow.h"

MainMenuLoader::MainMenuLoader(IWindowHandler& windowHandler, IAdvertisementHandler& advertisementHandler,
    GameScripts::Configs::IConfigHolder& configHolder, IAudioSystem& audioSystem, IApplesHolder& applesHolder,
    WindowHandlerWrapper& windowHandlerWrapper, GlobalDataHolder& globalDataHolder, SettingsHolder& settingsHolder,
    PlayerDataHolder& playerDataHolder, QuestStatusHolder& questStatusHolder, ISceneController& sceneController,
    ProcessController& processController, PushNotificationListener& pushNotificationListener,
    PushNotificationScheduler& pushNotificationScheduler, NotificationsRunnerMono& notificationsRunner,
    DeviceIdHolder& deviceIdHolder)
    : _windowHandler(windowHandler)
    , _advertisementHandler(advertisementHandler)
    , _configHolder(configHolder)
    , _audioSystem(audioSystem)
    , _applesHolder(applesHolder)
    , _windowHandlerWrapper(windowHandlerWrapper)
    , _globalDataHolder(globalDataHolder)
    , _playerDataHolder(playerDataHolder)
    , _questStatusHolder(questStatusHolder)
    , _sceneController(sceneController)
    , _pushNotificationListener(pushNotificationListener)
    , _pushNotificationScheduler(pushNotificationScheduler)
    , _notificationsRunner(notificationsRunner)
    , _deviceIdHolder(deviceIdHolder)
{
    // Counts constructions of the loader, and so happens before any stage has run.
    ++settingsHolder.Data().countMainMenuLoad;
    // Done last, when the members are set, because the controller is given a reference to this
    // object.
    processController.AddProcess(*this);
}

Task<> MainMenuLoader::PreProcess()
{
    // Coming from the start scene the cover is the preloader; from elsewhere it is the loading
    // window. Both are awaited, so the bars are not opened before the cover is up.
    if (_sceneController.LastSceneName() == Scenes::StartScene)
        co_await _windowHandler.OpenWindowAndWait(WindowType::Preloader, true);
    else
        co_await _windowHandler.OpenWindowAndWait(WindowType::LoadingWindow, LoadingWindowOpenData{true});
}

Task<> MainMenuLoader::Process()
{
    co_await NextFrame();
    co_await OpenBars();
    // Fills the queue from which the next line takes its window, so the two cannot change places.
    _windowHandlerWrapper.PopulateQueue();
    co_await _windowHandlerWrapper.OpenMostPrioritizedWindow(true);
    // If the configuration is there already, its event may not come again, so the reward is
    // handled directly; otherwise the event will call the same method.
    if (_configHolder.IsInit())
        AddFreeApples(_configHolder.CommonConfig());
    else
        _configHolder.CommonConfigEvent.Add(this, &MainMenuLoader::AddFreeApples);
    UnlockLevels();
    // Set last, so IsLoaded stays false through every wait above.
    _isLoaded = true;
}

// Opens the bars in the listed order but spreads them over frames. If the budget is spent after
// the second bar, the third opens in the next frame.
Task<> MainMenuLoader::OpenBars()
{
    TimeBudget slice(GlobalConst::MaxDeltaTime);
    for (const WindowType type : {WindowType::MainMenuTopBar, WindowType::MainMenuCenterBar,
             WindowType::RightBarMainMenu, WindowType::MainMenuBottomBar, WindowType::MainMenuDailyBonusBar})
    {
        _windowHandler.OpenWindow(type);
        if (slice.IsSpent())
        {
            co_await NextFrame();
            // A fresh budget for the new frame; the spent one would force a wait after each
            // further bar.
            slice = TimeBudget(GlobalConst::MaxDeltaTime);
        }
    }
}

void MainMenuLoader::AddFreeApples(const CommonConfig& config)
{
    // One configuration is enough, so later events must not come here.
    _configHolder.CommonConfigEvent.Remove(this, &MainMenuLoader::AddFreeApples);
    // The saved flag limits the reward to one, across later visits to the menu too.
    if (_globalDataHolder.Data().firstEntryRewardReceived)
        return;
    _applesHolder.AddGoldenApples(config.firstEnterReward, Analytics::ItemType::Play, Analytics::ItemId::StartReward);
    _globalDataHolder.Data().firstEntryRewardReceived = true;
}

// The city with the first quest, the laboratory with the second. What is open stays open.
void MainMenuLoader::UnlockLevels()
{
    // Contains is asked first, so GetData is not called for a quest that has no record.
    const auto has = [this](int quest, std::initializer_list<QuestStatus> statuses)
    {
        return _questStatusHolder.Contains(quest)
            && std::find(statuses.begin(), statuses.end(), _questStatusHolder.GetData(quest)) != statuses.end();
    };
    // A reference, so the results go straight into the player data. With quest 2 completed a count
    // of 1 becomes 2, while a count of 3 stays 3. Quest 2 being merely accepted changes nothing.
    int& count = _playerDataHolder.Data().availableLevelsCount;
    if (has(1, {QuestStatus::Accepted, QuestStatus::Completed}))
        count = std::max(count, 1);
    if (has(2, {QuestStatus::Completed}))
        count = std::max(count, 2);
}

// Nothing here keeps the player from the menu: an advert, where one may come, or a note that failed.
Task<> MainMenuLoader::Welcome()
{
    if (_sceneController.LastSceneName() == Scenes::StartScene) // the first visit of the run
        co_await _advertisementHandler.TryShowAppOpenAd(false);
    else
        co_await _advertisementHandler.ShowInterstitialAsync(AdPlacement::main_menu);
    // Checked after the advert has been awaited, as the player may have left the menu meanwhile.
    if (_sceneController.IsMainMenu())
        _audioSystem.PlayMusic("event:/Themes/MainMenu/MenuTheme");
    if (_deviceIdHolder.GetRoleById(Device::GetId()) == RoleType::Blogger && _deviceIdHolder.IsFirstEntrance)
        _windowHandler.OpenWindow(WindowType::SimplePopupText, Localisation::Get("MENU_RESTART"));
    _pushNotificationListener.ProcessReceivedNotification();
    // Must come before scheduling, or it would wipe the notifications just set.
    _pushNotificationScheduler.ClearAllScheduledNotification();
    _pushNotificationScheduler.ScheduleNotifications(NotificationSchedulePlace::MainMenu);
    _notificationsRunner.OnApplicationPaused.Add(this, &MainMenuLoader::OnApplicationPaused);
}

void MainMenuLoader::OnApplicationPaused(bool isPaused)
{
    // Handles the return to the game; going into the pause needs nothing.
    if (!isPaused)
        _pushNotificationListener.ProcessReceivedNotification();
}
