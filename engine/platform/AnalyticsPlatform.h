#pragma once

#include "engine/base/Log.h"
#include "engine/base/Signal.h"

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

// The analytics service. There is none on this machine: events end with whoever listens here, and nobody else is
// bothered with what happens to them.
class AnalyticsPlatform : public Object
{
public:
    struct Parameter
    {
        std::string name;
        std::variant<std::string, std::int64_t, double> value;
    };
    static AnalyticsPlatform& Current()
    {
        static AnalyticsPlatform platform;
        return platform;
    }
    // Runs what makes a report. When it fails the player loses nothing: an error in the log, no exception, of which he
    // would be told.
    template <class Callback>
    static void Guard(const Callback& callback)
    {
        try
        {
            callback();
        }
        catch (const std::exception& error)
        {
            Log::Error(std::string("a report to analytics failed: ") + error.what());
        }
    }
    void LogEvent(const std::string& name, const std::vector<Parameter>& parameters = {})
    {
        logged.RaiseEach([](const auto& listener) { Guard(listener); }, name, parameters);
    }
    void LogEvent(const std::string& name, const std::string& parameter, const std::string& value)
    {
        LogEvent(name, {{parameter, value}});
    }

    Signal<const std::string&, const std::vector<Parameter>&> logged;
};
