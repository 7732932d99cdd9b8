/*
 * Learns from the service how many seconds the device's clock is off, and keeps that in a record
 * that is saved by itself. Inject starts the polling loop in CheckTime, and each change of the
 * connection cancels the running loop before another may start. Every answer goes through Apply,
 * which updates the record and then raises OnUpdateActualTime. UtcNow adds the remembered
 * difference to the device's clock, so it also works offline, from the last answer.
 */
#include "game/core/time/ActualTime.h"

#include "game/core/constants/BuildSettings.h"
#include "game/core/constants/OnlineServices.h"
#include "game/core/time/TimeHelper.h"
#include "game/core/time/WebRequestExtensions.h"

namespace
{
    struct TimeData
    {
        std::int64_t unixtime = 0;
        std::string utc_offset;
    };
    BOOST_DESCRIBE_STRUCT(TimeData, (), (unixtime, utc_offset))

    constexpr std::int64_t secondsBetweenZones = 24 * 3600;
    constexpr std::int64_t latestTime = 253402300799; // the last second of the year 9999
    constexpr std::size_t largestAnswer = 64 << 10;
    constexpr double timeoutSeconds = 20;

    // "+05:30" gives 5, "-03:30" gives -3; anything else 0.
    int WholeHours(const std::string& offset)
    {
        // The size test below comes first and short-circuits, so no index can run past the text.
        const auto isDigit = [&](std::size_t i) { return offset[i] >= '0' && offset[i] <= '9'; };
        if (offset.size() != 6 || (offset[0] != '+' && offset[0] != '-') || offset[3] != ':' || !isDigit(1)
            || !isDigit(2) || !isDigit(4) || !isDigit(5))
            return 0;
        // The minutes only help to check the range: "+05:30" is 330 minutes and gives 5, "+14:00"
        // is exactly 840 and gives 14, "+14:30" is 870 and gives 0.
        const int hours = (offset[1] - '0') * 10 + offset[2] - '0', minutes = (offset[4] - '0') * 10 + offset[5] - '0';
        return minutes > 59 || hours * 60 + minutes > 14 * 60 ? 0 : offset[0] == '-' ? -hours : hours;
    }
}

ActualTime::ActualTime(
    IInternetStatus& internetStatus, ILocaleHolder& localeHolder, ActualTimeDataHolder& actualTimeDataHolder)
    : _internetStatus(internetStatus)
    , _localeHolder(localeHolder)
    , _actualTimeDataHolder(actualTimeDataHolder)
{
}

void ActualTime::Inject()
{
    if (OnlineServices::Get().timeService.empty())
        return;
    _internetStatus.OnInternetStatusChange.Add(this, &ActualTime::OnChangeInternetStatus);
    if (_internetStatus.HasInternet())
        CheckTime();
}

int ActualTime::OffsetTimeZone()
{
    return OnlineServices::Get().timeService.empty() ? TimeHelper::DeviceZoneHours()
                                                     : _actualTimeDataHolder.Data().offsetTimeZone;
}

std::int64_t ActualTime::UtcNow() { return TimeHelper::DeviceMilliseconds() / 1000 + OffsetUnixTime(); }

// Only asks the loop to end: a request already under way still finishes, and its answer is still
// applied.
void ActualTime::StopCheckTime()
{
    if (_cancellationCheckerTime.has_value())
        _cancellationCheckerTime->Cancel();
}

void ActualTime::OnChangeInternetStatus(bool isOnline)
{
    StopCheckTime();
    if (isOnline && _amountFailsRequest < MaxFailRequest)
        CheckTime();
}

Task<> ActualTime::CheckTime()
{
    // Each loop holds its own cancellation and the member refers to the newest, so a loop that was
    // stopped stays stopped after another has started.
    const Cancellation cancellation;
    _cancellationCheckerTime = cancellation;
    // The zone's name becomes part of the address below, so no request can be built before it is
    // known. If the wait is cancelled, the loop's condition ends the task.
    co_await Until([this] { return !_localeHolder.TimeZone().value_or("").empty(); }).Unless(cancellation);
    while (_internetStatus.HasInternet() && !cancellation.IsCancelled() && _amountFailsRequest <= MaxFailRequest)
    {
        const auto request = std::make_unique<WebRequest>(
            OnlineServices::Get().timeService + "/api/timezone/" + *_localeHolder.TimeZone(), timeoutSeconds,
            largestAnswer);
        co_await request->Send(); // to its end, also when the polling stops meanwhile
        Apply(*request);
        co_await Seconds(IntervalRequest).Unless(cancellation);
    }
}

void ActualTime::Apply(const WebRequest& request)
{
    // Counts only requests that ended in an error; one that succeeded with unusable text leaves
    // the count alone.
    if (WebRequestExtensions::HasCompletedWithError(&request))
        ++_amountFailsRequest;
    TimeData time;
    if (!WebRequestExtensions::TryGetJson(&request, time) || time.unixtime < BuildSettings::Get().time
        || time.unixtime > latestTime)
        return; // no clock runs before the game was built
    // Data also schedules a save for the next frame, so the changes below need no call to Save.
    ActualTimeData& data = _actualTimeDataHolder.Data();
    // With 0 remembered, the first answer sets the zone. Later ones do so only after 86400
    // seconds, in either direction.
    if (std::abs(UtcNow() - data.lastUpdateOffsetTimeZone) >= secondsBetweenZones)
    {
        data.offsetTimeZone = WholeHours(time.utc_offset);
        data.lastUpdateOffsetTimeZone = UtcNow();
    }
    // A service 100 s ahead of the device gives 100, and UtcNow then agrees with the service.
    data.offsetUnixTime = time.unixtime - TimeHelper::DeviceMilliseconds() / 1000;
    OnUpdateActualTime.Raise();
}
