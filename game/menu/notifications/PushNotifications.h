#pragma once

#include "game/data/DataHolder.h"
#include "game/data/configuration/CloudServicesFacade.h"
#include "game/menu/notifications/NotificationAdapter.h"

class CommandManager;
struct IAdvertisementHandler;
namespace ZelkGroup::Configs
{
    struct IConfigHolder;
}

// A feature that may hold its notification back.
struct INotificationValidator
{
    virtual ~INotificationValidator() = default;
    virtual bool ValidateNotification(const Notification& notification) = 0;
};

// Puts the configured notes on their way and calls them back. A malformed one is logged and left out.
class PushNotificationScheduler : public Object
{
public:
    PushNotificationScheduler(
        INotificationAdapter& notificationAdapter, std::vector<INotificationValidator*> validators);

    Task<> Initialize(NotificationsConfig config);
    bool IsInit() const { return _isInit; } // configured, and the player has allowed notes
    void ScheduleNotifications(NotificationSchedulePlace place);
    void ClearScheduledNotifications(NotificationSchedulePlace place);
    void ClearAllScheduledNotification();
    std::vector<Notification> GetNotifications(NotificationSchedulePlace place); // also those that are switched off
    void Schedule(const Notification& notification);

private:
    static bool Try(const Notification& notification, const std::function<bool()>& action); // false: it failed
    bool IsValid(const Notification& notification);

    INotificationAdapter& _notificationAdapter;
    std::vector<INotificationValidator*> _validators;
    NotificationsConfig _config;
    bool _isInit = false;
};

// This installation's address for messages from outside.
struct NotificationData
{
    std::string DeviceToken;
    bool operator==(const NotificationData&) const = default;
};
BOOST_DESCRIBE_STRUCT(NotificationData, (), (DeviceToken))

class NotificationsDataHolder : public Extends<DataHolder<NotificationData>>
{
public:
    using Extends::Extends;
};

// Keeps the last command that came from outside until somebody can run it: the menu, each time it is entered or the
// player comes back to it.
class PushNotificationListener : public Implements<ICloudServicesInitObserver>
{
public:
    PushNotificationListener(INotificationAdapter& notificationAdapter, CommandManager& commandManager,
        NotificationsDataHolder& notificationsDataHolder, CloudServicesFacade& cloudServicesFacade);
    void Inject() { _cloudServicesFacade.Attach(*this); }
    void OnCloudServicesInit(CloudPlatform& app) override;
    void ProcessReceivedNotification();

private:
    void OnTokenReceived(const std::string& token) { _notificationsDataHolder.Data().DeviceToken = token; }
    void OnMessageReceived(const std::map<std::string, std::string>& data);

    INotificationAdapter& _notificationAdapter;
    CommandManager& _commandManager;
    NotificationsDataHolder& _notificationsDataHolder;
    CloudServicesFacade& _cloudServicesFacade;
    Command _pushCommand;
};

// While the game is put aside, notes may call the player back.
class NotificationsRunnerMono : public Object
{
public:
    NotificationsRunnerMono(PushNotificationScheduler& pushNotificationScheduler,
        ZelkGroup::Configs::IConfigHolder& configHolder, IAdvertisementHandler& advertisementHandler);
    void Inject();

    Signal<bool> OnApplicationPaused; // not for an advert's sake

private:
    Task<> Start();
    void OnPause(bool isPaused);

    PushNotificationScheduler& _pushNotificationScheduler;
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    IAdvertisementHandler& _advertisementHandler;
};

// Notifications and their commands, for the whole run.
struct PushNotificationsInstaller : Object
{
    void Install(Container& container);
};
