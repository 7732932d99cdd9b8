/*
 * Keeps channels and waiting notes in maps by id: Schedule takes a note only for a registered
 * channel, and Open moves a waiting note's data to where GetOpeningData finds it.
 */
#include "engine/platform/NotificationPlatform.h"

NotificationPlatform& NotificationPlatform::Current()
{
    static NotificationPlatform platform;
    return platform;
}

Task<ServiceAnswer> NotificationPlatform::AskPermission()
{
    co_await Frames(framesToAnswer);
    if (permission == ServiceAnswer::Never)
        co_await Until([] { return false; });
    _hasPermission = permission == ServiceAnswer::Success;
    co_return permission;
}

void NotificationPlatform::RegisterChannel(NotificationChannel channel)
{
    // Copied first, so that the key doesn't depend on a channel that is being moved from.
    const std::string id = channel.id;
    _channels[id] = std::move(channel);
}

bool NotificationPlatform::Schedule(int id, LocalNotification notification)
{
    if (_channels.count(notification.channel) == 0)
        return false;
    _waiting[id] = std::move(notification);
    return true;
}

void NotificationPlatform::Open(int id)
{
    if (const auto found = _waiting.find(id); found != _waiting.end())
    {
        _openingData = found->second.data;
        _waiting.erase(found);
    }
}
