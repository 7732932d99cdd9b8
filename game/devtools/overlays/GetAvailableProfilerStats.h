#pragma once

#include "engine/platform/Files.h"
#include "engine/platform/Profiler.h"

// For whoever wants another figure on the screen: lists what can be measured.
class GetAvailableProfilerStats
{
public:
    struct StatInfo
    {
        Profiler::Category Cat;
        std::string Name;
        Profiler::Unit Unit;
    };
    // Into "AvailableStats.txt" in the folder of DeveloperSettings, and into the log.
    static void EnumerateProfilerStats();
};
