#pragma once

#include "engine/base/Signal.h"

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

// The analytics service. There is none on this machine: events end with whoever listens here.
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
        logged.Raise(name, parameters);
    }
    void LogEvent(const std::string& name, const std::string& parameter, const std::string& value)
    {
        LogEvent(name, {{parameter, value}});
    }

    Signal<const std::string&, const std::vector<Parameter>&> logged;
};
