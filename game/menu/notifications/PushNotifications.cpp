/*
 * Schedules the configured notes while the game is paused, cancels them on its return, and passes
 * commands from notes or cloud messages to the CommandManager. The runner waits for the remote
 * configuration, hands it to the scheduler, and then reacts to pauses only once the scheduler
 * reports IsInit. The scheduler asks its validators before it passes a note to the adapter. The
 * listener works apart from both: it stores the latest cloud command until
 * ProcessReceivedNotification is called.
 */
#include "game/menu/notifications/PushNotifications.h"

#include "engine/platform/Application.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/menu/notifications/CommandManager.h"
#include "game/services/ads/IAdvertisementHandler.h"

namespace
{
    std::vector<std::string> SplitAtCommas(const std::string& text)
    {
        // Starting with one part means that the result is never empty: "a,b" gives two parts,
        // "a,,b" three with an empty middle one, and an empty text a single empty part.
        std::vector<std::string> parts(1);
        for (const char letter : text)
            if (letter == ',')
                parts.emplace_back();
            else
                parts.back() += letter;
        return parts;
    }
}

PushNotificationScheduler::PushNotificationScheduler(
    INotificationAdapter& notificationAdapter, std::vector<INotificationValidator*> validators)
    : _notificationAdapter(notificationAdapter)
    , _validators(std::move(validators))
{
}

Task<> PushNotificationScheduler::Initialize(NotificationsConfig config)
{
    // The configuration is stored before the wait. The question may stay unanswered, and until it
    // is granted _isInit remains false, which keeps OnPause from scheduling.
    _config = std::move(config);
    _isInit = co_await _notificationAdapter.RequestPermissions();
    if (!_isInit)
        Log::Warning("Permissions for Push notifications were not granted");
}

// False covers both an action that declined and one that threw. The exception stops here, so one
// malformed note cannot end the loop over the others.
bool PushNotificationScheduler::Try(const Notification& notification, const std::function<bool()>& action)
{
    try
    {
        return action();
    }
    catch (const std::exception& error)
    {
        Log::Error("notification " + std::to_string(notification.ID) + ": " + error.what());
        return false;
    }
}

bool PushNotificationScheduler::IsValid(const Notification& notification)
{
    const auto agrees = [&](INotificationValidator* each) { return each->ValidateNotification(notification); };
    // The first refusal ends the search, a validator that throws counts as a refusal, and with no
    // validators every note is valid.
    return Try(notification, [&] { return std::all_of(_validators.begin(), _validators.end(), agrees); });
}

void PushNotificationScheduler::Schedule(const Notification& notification)
{
    Try(notification,
        [&]
        {
            _notificationAdapter.CreateNotification(
                notification, _config.allowedTimeSpanStart, _config.allowedTimeSpanEnd);
            return true;
        });
}

void PushNotificationScheduler::ScheduleNotifications(NotificationSchedulePlace place)
{
    // GetNotifications also returns notes that are switched off, so they are filtered here.
    for (const Notification& each : GetNotifications(place))
        if (each.enabled)
            Schedule(each);
}

void PushNotificationScheduler::ClearScheduledNotifications(NotificationSchedulePlace place)
{
    // Walks the configuration instead of GetNotifications, because a validator may refuse by now a
    // note that it let through earlier, and that note must still be cancelled.
    for (const Notification& each : _config.notifications)
        if (each.enabled && each.notificationPlace == place)
            _notificationAdapter.ClearScheduledNotification(each.ID);
}

void PushNotificationScheduler::ClearAllScheduledNotification()
{
    // Ignores place and the enabled flag, so this also cancels a note that was passed to Schedule
    // directly while switched off.
    for (const Notification& each : _config.notifications)
        _notificationAdapter.ClearScheduledNotification(each.ID);
}

std::vector<Notification> PushNotificationScheduler::GetNotifications(NotificationSchedulePlace place)
{
    // The result holds copies in configuration order, so it stays usable if the configuration is
    // replaced.
    std::vector<Notification> found;
    for (const Notification& each : _config.notifications)
        if (each.notificationPlace == place && IsValid(each))
            found.push_back(each);
    return found;
}

PushNotificationListener::PushNotificationListener(INotificationAdapter& notificationAdapter,
    CommandManager& commandManager, NotificationsDataHolder& notificationsDataHolder,
    CloudServicesFacade& cloudServicesFacade)
    : _notificationAdapter(notificationAdapter)
    , _commandManager(commandManager)
    , _notificationsDataHolder(notificationsDataHolder)
    , _cloudServicesFacade(cloudServicesFacade)
{
}

void PushNotificationListener::OnCloudServicesInit(CloudPlatform& app)
{
    app.tokenReceived.Add(this, &PushNotificationListener::OnTokenReceived);
    app.messageReceived.Add(this, &PushNotificationListener::OnMessageReceived);
}

void PushNotificationListener::OnMessageReceived(const std::map<std::string, std::string>& data)
{
    const auto name = data.find("command"), arguments = data.find("arguments");
    // A message without a command leaves the stored one alone, and a newer command replaces it. A
    // missing "arguments" key gives no arguments, whereas an empty value gives one empty argument.
    if (name != data.end())
        _pushCommand
            = {name->second, arguments == data.end() ? std::vector<std::string>() : SplitAtCommas(arguments->second)};
}

void PushNotificationListener::ProcessReceivedNotification()
{
    // A cloud command takes precedence; the note that opened the game is looked at only when no
    // cloud command is stored.
    if (_pushCommand != Command())
        _commandManager.ExecuteCommand(_pushCommand);
    else if (const auto command = _notificationAdapter.GetReceivedNotificationCommand())
        _commandManager.ExecuteCommand(*command);
}

NotificationsRunnerMono::NotificationsRunnerMono(PushNotificationScheduler& pushNotificationScheduler,
    ZelkGroup::Configs::IConfigHolder& configHolder, IAdvertisementHandler& advertisementHandler)
    : _pushNotificationScheduler(pushNotificationScheduler)
    , _configHolder(configHolder)
    , _advertisementHandler(advertisementHandler)
{
}

void NotificationsRunnerMono::Inject()
{
    // Without an Application there are no pauses to hear, but the configuration is still loaded.
    if (Application* game = Application::Current())
        game->paused.Add(this, &NotificationsRunnerMono::OnPause);
    Start();
}

Task<> NotificationsRunnerMono::Start()
{
    if (!_configHolder.IsInit())
        co_await Until([this] { return _configHolder.IsInit(); });
    NotificationsConfig config;
    // Initialize is not awaited, since its permission question may never be answered. IsInit tells
    // when it is done.
    if (_configHolder.Get(config))
        _pushNotificationScheduler.Initialize(std::move(config));
    else
        Log::Error("Notifications config was not received");
}

void NotificationsRunnerMono::OnPause(bool isPaused)
{
    // A full-screen advert can pause the game too, and that must neither schedule notes nor count
    // as leaving.
    if (_advertisementHandler.IsShowRewarded() || _advertisementHandler.IsShowInterstitial()
        || !_pushNotificationScheduler.IsInit())
        return;
    OnApplicationPaused.Raise(isPaused);
    // Listeners of the signal are told before the notes are handled. Notes for the MainMenu place
    // are not touched here.
    for (const auto place : {NotificationSchedulePlace::Pause, NotificationSchedulePlace::RandomGiftTimer})
        isPaused ? _pushNotificationScheduler.ScheduleNotifications(place)
                 : _pushNotificationScheduler.ClearScheduledNotifications(place);
}

void PushNotificationsInstaller::Install(Container& container)
{
    // Eager, like the runner below: both work by subscribing in Inject, so they have to exist
    // before anything asks for them.
    container.Bind<PushNotificationListener>().To<PushNotificationListener>().Eager();
    container.Bind<PushNotificationScheduler>().To<PushNotificationScheduler>();
    container.Bind<CommandManager>().To<CommandManager>();
    BindDataHolder<NotificationsDataHolder, NotificationData>(container);
    container.Bind<INotificationAdapter>().To<AndroidNotificationAdapter>();
    // The ICommand bindings together supply the list that CommandManager takes. A new command
    // needs a binding here and a name of its own, or that constructor throws.
    container.Bind<ICommand>().To<OpenWindowCommand>();
    container.Bind<ICommand>().To<StartGameCommand>();
    container.Bind<IPublisher<>, ICommand>().To<ShowOfferCommand>();
    container.Bind<NotificationsRunnerMono>().To<NotificationsRunnerMono>().Eager();
}
