#pragma once

#include "game/core/time/ActualTime.h"

using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

// The game's clock: the device's time, corrected, in the player's zone.
class TimeHelper : public Object
{
public:
    explicit TimeHelper(ActualTime& actualTime);

    virtual std::int64_t NowMilliseconds();
    std::int64_t NowSeconds() { return NowMilliseconds() / 1000; }
    DateTime NowDateTime() { return DateTime(std::chrono::milliseconds(NowMilliseconds())); }

    static double MilliToSeconds(std::int64_t milliseconds) { return double(milliseconds) / 1000; }
    static std::int64_t SecondsToMilli(double seconds) { return std::int64_t(seconds * 1000); }
    static std::int64_t HoursToMilli(int hours) { return std::int64_t(hours) * 3600 * 1000; }
    static std::int64_t HoursToMilli(float hours) { return SecondsToMilli(hours * 3600); }

    // "dd.MM.yyyy" and "dd.MM.yyyy HH:mm", exactly.
    static bool TryParse(const std::string& text, DateTime& time);

    static std::int64_t DeviceMilliseconds(); // in a scripted run it advances with the frames
    static std::chrono::seconds DeviceZone(); // none in a scripted run
    static int DeviceZoneHours() { return int(DeviceZone() / std::chrono::hours(1)); } // whole ones
    static DateTime DeviceDateTime() // in its own zone
    {
        return DateTime(std::chrono::milliseconds(DeviceMilliseconds()) + DeviceZone());
    }

    Signal<> OnUpdateTime;

private:
    void HandleUpdate() { OnUpdateTime.Raise(); }
    ActualTime& _actualTime;
};
