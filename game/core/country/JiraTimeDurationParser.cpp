/*
 * Turns duration texts and clock times into whole seconds. Parse goes through the text once,
 * offering each number to the units w, d, h, m and s in turn, then adds them up with the parser's
 * own lengths of week and day. ParseJiraTime makes a parser for a single call, while
 * ParseActualTime does without one and splits the text at its colons.
 */
#include "game/core/country/JiraTimeDurationParser.h"

#include <charconv>
#include <limits>
#include <stdexcept>

namespace
{
    // Ten million such clocks make a second, which leaves about 922 billion seconds as the limit.
    constexpr TimeSpan longestSpan(std::numeric_limits<std::int64_t>::max() / 10'000'000); // as clocks of 100 ns count

    bool IsBlank(char letter) { return letter == ' ' || letter == '\t'; }

    // std::stoi stops at the first character that isn't a digit, so the rest is checked: "30 "
    // gives 30, "30x" throws.
    int ToWhole(const std::string& text)
    {
        std::size_t used = 0;
        const int value = std::stoi(text, &used);
        if (text.find_first_not_of(" \t", used) != text.npos)
            throw std::invalid_argument("no whole number: " + text);
        return value;
    }
}

// Goes through the setters, so that a length out of range throws here too.
JiraTimeDurationParser::JiraTimeDurationParser(std::uint16_t daysPerWeek, std::uint16_t hoursPerDay)
{
    SetDaysPerWeek(daysPerWeek);
    SetHoursPerDay(hoursPerDay);
}

void JiraTimeDurationParser::SetDaysPerWeek(std::uint16_t value)
{
    if (value < 1 || value > 7)
        throw std::out_of_range("DaysPerWeek");
    _daysPerWeek = value;
}

void JiraTimeDurationParser::SetHoursPerDay(std::uint16_t value)
{
    if (value < 1 || value > 24)
        throw std::out_of_range("HoursPerDay");
    _hoursPerDay = value;
}

TimeSpan JiraTimeDurationParser::Parse(const std::string& text) const
{
    std::int64_t values[5] = {};
    bool isAnyThere = false;
    const char* at = text.data();
    const char* const end = at + text.size();
    // Each unit is tried once. One that doesn't fit leaves the position alone, so in "2d 30m" the
    // w is passed over, d takes 2, h is passed over and m takes 30.
    for (int unit = 0; unit < 5; ++unit)
    {
        while (at != end && IsBlank(*at))
            ++at;
        const char* letter = at;
        while (letter != end && *letter >= '0' && *letter <= '9')
            ++letter;
        if (letter == at || letter == end || *letter != "wdhms"[unit])
            continue;
        std::int32_t value = 0;
        if (std::from_chars(at, letter, value).ec == std::errc())
        {
            values[unit] = value;
            isAnyThere = true;
        }
        at = letter + 1;
    }
    while (at != end && IsBlank(*at))
        ++at;
    // Text is left over when units are repeated, unknown or out of order, as in "30m 2d"; an empty
    // text has no unit at all.
    if (at != end || !isAnyThere)
        throw std::out_of_range("text");
    // With 5 days a week and 8 hours a day "1w 2d 4h" is 4 + (2 + 1 * 5) * 8 = 60 hours. The
    // 64-bit values keep the products from overflowing.
    const std::int64_t hours = values[2] + (values[1] + values[0] * _daysPerWeek) * _hoursPerDay;
    const TimeSpan span = std::chrono::hours(hours) + std::chrono::minutes(values[3]) + std::chrono::seconds(values[4]);
    if (span > longestSpan)
        throw std::out_of_range("text");
    return span;
}

TimeSpan JiraTimeStringExtensions::ParseJiraTime(
    const std::string& text, std::uint16_t daysPerWeek, std::uint16_t hoursPerDay)
{
    return JiraTimeDurationParser(daysPerWeek, hoursPerDay).Parse(text);
}

TimeSpan JiraTimeStringExtensions::ParseActualTime(const std::string& text)
{
    const auto colon = text.find(':');
    if (colon == text.npos)
        throw std::invalid_argument("no clock time: " + text);
    // Minutes end at a second colon or at the end of the text: "09:30" and "09:30:15" both give
    // 34200 seconds.
    return std::chrono::hours(ToWhole(text.substr(0, colon)))
        + std::chrono::minutes(ToWhole(text.substr(colon + 1, text.find(':', colon + 1) - colon - 1)));
}
