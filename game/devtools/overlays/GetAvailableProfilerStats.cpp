/*
 * Copies the profiler's counters into a list, sorts it and writes it as one text to a file and the
 * log.
 */
#include "game/devtools/overlays/GetAvailableProfilerStats.h"

#include "engine/base/Log.h"
#include "game/devtools/DeveloperSettings.h"

#include <tuple>

void GetAvailableProfilerStats::EnumerateProfilerStats()
{
    std::vector<StatInfo> stats;
    for (const Profiler::Counter& each : Profiler::GetCounters())
        stats.push_back({each.category, each.name, each.unit});
    // Tuples compare by category name first and by counter name within it, so the order is
    // alphabetical and not that of the enum.
    std::sort(stats.begin(), stats.end(),
        [](const StatInfo& a, const StatInfo& b)
        { return std::tuple(NameOf(a.Cat), a.Name) < std::tuple(NameOf(b.Cat), b.Name); });
    std::string text = "Available stats:\n";
    for (const StatInfo& each : stats)
        text += NameOf(each.Cat) + "\t\t - " + each.Name + "\t\t - " + NameOf(each.Unit) + "\n";
    Files::Write(DeveloperSettings::GetFolder() / DeveloperSettings::Get().statsFile, text);
    Log::Information(text);
}
