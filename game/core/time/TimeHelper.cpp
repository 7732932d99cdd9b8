/*
 * Supplies the device's clock and zone, combines them with the corrections held by ActualTime, and
 * parses dates. In a scripted run the frame loop stands in for the system clock and the zone is
 * zero, so results don't depend on the machine. Updates of ActualTime are passed on through
 * OnUpdateTime.
 */
#include "game/core/time/TimeHelper.h"

#include "game/core/constants/BuildSettings.h"

TimeHelper::TimeHelper(ActualTime& actualTime)
    : _actualTime(actualTime)
{
    _actualTime.OnUpdateActualTime.Add(this, &TimeHelper::HandleUpdate);
}

std::int64_t TimeHelper::DeviceMilliseconds()
{
    if (const FrameLoop* loop = FrameLoop::Find(); loop != nullptr && loop->isScripted)
        return BuildSettings::Get().time * 1000 + std::int64_t(loop->GetClock().realTime * 1000);
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

std::chrono::seconds TimeHelper::DeviceZone()
{
    if (const FrameLoop* loop = FrameLoop::Find(); loop != nullptr && loop->isScripted)
        return {};
    const std::time_t now = std::time(nullptr);
    std::tm local = {};
    return std::chrono::seconds(localtime_r(&now, &local) == nullptr ? 0 : local.tm_gmtoff);
}

std::int64_t TimeHelper::NowMilliseconds()
{
    // The zone is already added, so this is local time and not UTC: 100 s of correction in zone 3
    // add 100000 + 10800000 ms.
    return DeviceMilliseconds() + _actualTime.OffsetUnixTime() * 1000 + HoursToMilli(_actualTime.OffsetTimeZone());
}

bool TimeHelper::TryParse(const std::string& text, DateTime& time)
{
    const std::string shape = text.size() == 10 ? "00.00.0000" : "00.00.0000 00:00";
    if (text.size() != shape.size())
        return false;
    // Once every character has matched, std::stoi below can't throw.
    for (std::size_t i = 0; i < text.size(); ++i)
        if (shape[i] == '0' ? text[i] < '0' || text[i] > '9' : text[i] != shape[i])
            return false;
    const auto number
        = [&](std::size_t from, std::size_t count) { return unsigned(std::stoi(text.substr(from, count))); };
    const std::chrono::year_month_day date{
        std::chrono::year(int(number(6, 4))), std::chrono::month(number(3, 2)), std::chrono::day(number(0, 2))};
    const unsigned hours = text.size() > 10 ? number(11, 2) : 0, minutes = text.size() > 10 ? number(14, 2) : 0;
    // ok() refuses days such as 31.02. On failure the caller's time stays untouched.
    if (!date.ok() || number(6, 4) == 0 || hours > 23 || minutes > 59)
        return false;
    time = std::chrono::sys_days(date) + std::chrono::hours(hours) + std::chrono::minutes(minutes);
    return true;
}
