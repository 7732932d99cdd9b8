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
    void LogEvent(const std::string& name, const std::vector<Parameter>& parameters = {})
    {
        logged.RaiseEach([](const auto& listener) { Log::Guard(listener); }, name, parameters);
    }
    void LogEvent(const std::string& name, const std::string& parameter, const std::string& value)
    {
        LogEvent(name, {{parameter, value}});
    }

    Signal<const std::string&, const std::vector<Parameter>&> logged;
};
