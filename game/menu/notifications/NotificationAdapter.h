#pragma once

#include "engine/base/Implements.h"
#include "engine/frame/Frame.h"
#include "game/core/time/TimeHelper.h"
#include "game/menu/notifications/NotificationsConfig.h"

// The phone's own notes, as the game uses them. What is malformed in a notification throws.
struct INotificationAdapter
{
    virtual ~INotificationAdapter() = default;
    virtual Task<bool> RequestPermissions() = 0; // may never answer
    virtual void CreateNotification(
        const Notification& notification, const std::string& allowedStart, const std::string& allowedEnd)
        = 0;
    virtual void ClearScheduledNotification(int id) = 0;
    virtual std::optional<Command> GetReceivedNotificationCommand() = 0; // of the note that opened the game
};

namespace NotificationAdapterExtensions
{
    // In the device's own zone: after the delay, at its exact time or moved into the allowed hours.
    DateTime CalculateNotificationTime(
        const Notification& notification, const std::string& allowedStart, const std::string& allowedEnd);
    std::pair<std::string, std::string> CreateNotificationHeader(const Notification& notification); // title, text
}

class AndroidNotificationAdapter : public Implements<INotificationAdapter>
{
public:
    Task<bool> RequestPermissions() override;
    void CreateNotification(
        const Notification& notification, const std::string& allowedStart, const std::string& allowedEnd) override;
    void ClearScheduledNotification(int id) override;
    std::optional<Command> GetReceivedNotificationCommand() override;
};
