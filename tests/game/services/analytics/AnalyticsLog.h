/*
 * Listens to the platform's log signal from construction on and writes each event down as a line
 * of text, in the order the events come, until Take fetches the lines.
 */
#pragma once

#include "engine/platform/AnalyticsPlatform.h"

#include <fmt/format.h>

// What the analytics service is told, a line an event: "TapButton WindowType=Shop ButtonId=Close".
struct AnalyticsLog : Object
{
    AnalyticsLog() { AnalyticsPlatform::Current().logged.Add(this, &AnalyticsLog::Add); }
    void Add(const std::string& name, const std::vector<AnalyticsPlatform::Parameter>& parameters)
    {
        std::string line = name;
        for (const AnalyticsPlatform::Parameter& each : parameters)
            std::visit([&](const auto& value) { line += fmt::format(" {}={}", each.name, value); }, each.value);
        lines.push_back(line);
    }
    // Leaves an empty list behind, so the next call returns just the events logged since this one.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }
    std::vector<std::string> lines;
};
