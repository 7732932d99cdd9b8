/*
 * Turns a configured notification into one that Android can schedule, and reads the command back
 * from the one that opened the game. CreateNotification picks a text, works out the local time,
 * shifts it by the zone and attaches the command as text. RequestPermissions has to succeed first,
 * as it registers the channel that each note names.
 */
#include "game/menu/notifications/NotificationAdapter.h"

#include "engine/base/Random.h"
#include "engine/platform/NotificationPlatform.h"
#include "engine/texts/Localisation.h"
#include "game/core/country/JiraTimeDurationParser.h"

namespace
{
    constexpr const char* channelId = "zanthor2.android.notifications";
    constexpr int lastLevelWithoutPermission = 32;
}

DateTime NotificationAdapterExtensions::CalculateNotificationTime(
    const Notification& notification, const std::string& allowedStart, const std::string& allowedEnd)
{
    using namespace JiraTimeStringExtensions;
    using std::chrono::days;
    using std::chrono::floor;
    // Calendar units, not working ones: "1d 2h 30m" is 26.5 hours.
    constexpr int daysPerWeek = 7, hoursPerDay = 24;
    const TimeSpan first = ParseActualTime(allowedStart), last = ParseActualTime(allowedEnd);
    const DateTime time = TimeHelper::DeviceDateTime() + ParseJiraTime(notification.delay, daysPerWeek, hoursPerDay);
    const DateTime midnight = floor<days>(time);
    // Fractions of a second are dropped, so 22:00:00.5 still counts as 22:00:00 and stays within a
    // limit of 22:00.
    const TimeSpan ofDay = floor<std::chrono::seconds>(time - midnight);
    // An exact time wins over the allowed hours, and the delay then only chooses the day.
    if (!notification.exactTime.empty())
        return midnight + ParseActualTime(notification.exactTime);
    // The offset from midnight is kept, which spreads early notes out: with a start of 10:00,
    // 03:00 becomes 13:00.
    if (ofDay < first)
        return midnight + first + ofDay;
    // Late notes keep their distance from the end: with 10:00 to 22:00, 23:30 becomes 11:30 the
    // next day.
    return ofDay > last ? midnight + days(1) + (ofDay - last) + first : time;
}

std::pair<std::string, std::string> NotificationAdapterExtensions::CreateNotificationHeader(
    const Notification& notification)
{
    if (notification.contents.empty())
        return {"Zanthor title", "Zanthor text"};
    const auto& content = notification.contents[std::size_t(Random::Range(0, int(notification.contents.size())))];
    return {Localisation::Get(content.title), Localisation::Get(content.description)};
}

Task<bool> AndroidNotificationAdapter::RequestPermissions()
{
    NotificationPlatform& platform = NotificationPlatform::Current();
    // The player is asked only above level 32, where Android made notifications a run-time
    // permission.
    if (!platform.HasPermission() && platform.platformLevel > lastLevelWithoutPermission
        && co_await platform.AskPermission() != ServiceAnswer::Success)
        co_return false;
    platform.RegisterChannel({channelId, "Zanthor notifications channel", "Generic notifications"});
    co_return true;
}

void AndroidNotificationAdapter::CreateNotification(
    const Notification& notification, const std::string& allowedStart, const std::string& allowedEnd)
{
    auto [title, text] = NotificationAdapterExtensions::CreateNotificationHeader(notification);
    // The calculation is in local time; subtracting the zone gives UTC, so 18:30 at two hours
    // ahead becomes 16:30.
    const DateTime time
        = NotificationAdapterExtensions::CalculateNotificationTime(notification, allowedStart, allowedEnd)
        - TimeHelper::DeviceZone();
    NotificationPlatform::Current().Schedule(notification.ID,
        {std::move(title), std::move(text), "small_icon", "large_icon", Records::ToText(notification.command), time,
            channelId});
}

void AndroidNotificationAdapter::ClearScheduledNotification(int id) { NotificationPlatform::Current().Cancel(id); }

std::optional<Command> AndroidNotificationAdapter::GetReceivedNotificationCommand()
{
    const auto& data = NotificationPlatform::Current().GetOpeningData();
    Command command;
    // An empty result from FromText means that it found nothing wrong.
    if (!data || !Records::FromText(*data, command).empty())
        return {};
    return command;
}
