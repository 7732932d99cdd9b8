#pragma once

#include <chrono>
#include <cstdint>
#include <string>

using TimeSpan = std::chrono::seconds;

// Reads duration texts like "2d 4h 30m": weeks, days, hours, minutes, seconds, each optional, in this order.
// What is malformed or out of range throws std::out_of_range naming it.
class JiraTimeDurationParser
{
public:
    JiraTimeDurationParser(std::uint16_t daysPerWeek, std::uint16_t hoursPerDay);

    std::uint16_t DaysPerWeek() const { return _daysPerWeek; }
    std::uint16_t HoursPerDay() const { return _hoursPerDay; }
    void SetDaysPerWeek(std::uint16_t value); // 1 to 7
    void SetHoursPerDay(std::uint16_t value); // 1 to 24

    TimeSpan Parse(const std::string& text) const;

private:
    std::uint16_t _daysPerWeek = 0, _hoursPerDay = 0;
};

namespace JiraTimeStringExtensions
{
    TimeSpan ParseJiraTime(const std::string& text, std::uint16_t daysPerWeek, std::uint16_t hoursPerDay);
    TimeSpan ParseActualTime(const std::string& text); // "09:30"
}
