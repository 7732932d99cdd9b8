/*
 * Keeps the track's settings, counts the watched videos and tells how long the next one has to
 * wait; a validator beside it holds back reminders for a finished track. UpdateSettings has to run
 * before the settings are there. WatchedVideos stores count and time together, and both the new
 * day and the wait are judged by that stored time.
 */
#include "game/menu/tv/QuillonTvDataHolder.h"

#include "engine/base/Random.h"
#include "game/core/constants/Const.h"
#include "game/data/configuration/ConfigHolder.h"

using std::chrono::days;
using std::chrono::floor;

QuillonTvDataHolder::QuillonTvDataHolder(GameScripts::Configs::IConfigHolder& configHolder,
    ILocalDataProvider& localDataProvider, TimeHelper& timeHelper, RegistryHolder& registryHolder)
    : Extends(localDataProvider, registryHolder)
    , _configHolder(configHolder)
    , _timeHelper(timeHelper)
{
}

Task<> QuillonTvDataHolder::UpdateSettings()
{
    co_await Until([this] { return _configHolder.QuillonTvSettings().correctParseMarker; });
    // Subscribed for later changes; the settings that are already there are then applied by hand.
    _configHolder.QuillonTvSettingsEvent.Add(this, &QuillonTvDataHolder::OnQuillonTvSettingsChanged);
    OnQuillonTvSettingsChanged(_configHolder.QuillonTvSettings());
}

void QuillonTvDataHolder::OnQuillonTvSettingsChanged(const QuillonTvSettings& settings)
{
    _settings = settings;
    // A random trap is drawn here, once per change of settings, so the step that is shown is also
    // the one paid.
    for (ItemData& item : _settings.items)
        if (item.id == Const::RndTrap)
            item.id = Const::LIST_TRAPS[std::size_t(Random::Range(0, int(Const::LIST_TRAPS.size())))];
    QuillonTvSettingsChanged.Raise();
}

bool QuillonTvDataHolder::IsNewDay()
{
    const DateTime last{std::chrono::milliseconds(Data().lastWatchedVideoAds)};
    // Calendar days are compared, not hours: 23:59 and 00:01 are two days.
    return floor<days>(last) != floor<days>(_timeHelper.NowDateTime());
}

int QuillonTvDataHolder::TimeToEnable()
{
    const int wait = _configHolder.AdsConfig().adsWatchCountDownSec;
    // Counted in whole seconds: with a wait of 60 and 15.9 seconds passed, 45 remain.
    const std::int64_t passed = (_timeHelper.NowMilliseconds() - Data().lastWatchedVideoAds) / 1000;
    return IsNewDay() || passed < 0 ? 0 : int(std::max<std::int64_t>(wait - passed, 0)); // the clock has run ahead once
}

void QuillonTvDataHolder::WatchedVideos()
{
    Data() = {AmountWatchedVideos() + 1, _timeHelper.NowMilliseconds()};
    QuillonTvDataChanged.Raise();
}

QuillonTvNotificationValidator::QuillonTvNotificationValidator(
    QuillonTvDataHolder& quillonTvDataHolder, ZelkGroup::Configs::IConfigHolder& configHolder)
    : _quillonTvDataHolder(quillonTvDataHolder)
    , _configHolder(configHolder)
{
}

bool QuillonTvNotificationValidator::ValidateNotification(const Notification& notification)
{
    const Command& command = notification.command;
    // Only a reminder for this window is held back, and only once the track is finished: one due
    // today is refused, one due tomorrow passes. The test for empty must come before front.
    if (command.name != "OpenWindow" || command.arguments.empty() || command.arguments.front() != "QuillonTV"
        || !_quillonTvDataHolder.IsMaxAmountRewards())
        return true;
    NotificationsConfig config;
    _configHolder.Get(config);
    const DateTime time = NotificationAdapterExtensions::CalculateNotificationTime(
        notification, config.allowedTimeSpanStart, config.allowedTimeSpanEnd);
    return floor<days>(time) != floor<days>(TimeHelper::DeviceDateTime());
}
