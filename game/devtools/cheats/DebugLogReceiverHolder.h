#pragma once

#include "engine/base/Implements.h"
#include "engine/base/Log.h"
#include "engine/container/Container.h"

enum class LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4
};

// One message with the colour of its kind, as tags.
struct LogItem
{
    LogType Type = LogType::Log;
    std::string LogString, StackTrace;
    std::string GetText(bool withStackTrace) const
    {
        return withStackTrace ? LogString + "\n" + StackTrace : LogString;
    }
};

// Keeps what is logged from now on. A full list begins anew.
class DebugLogReceiverHolder : public Implements<IDisposable>
{
public:
    static constexpr std::size_t MaxLogs = 2048;
    static constexpr const char* NoTag = "\u200B"; // without width; behind a "<" that begins no tag

    DebugLogReceiverHolder();
    void Dispose() override;
    std::vector<LogItem>& Logs() { return _logs; } // the oldest first
    void LogMessageReceived(const std::string& message, const std::string& stackTrace, LogType type);

private:
    void Receive(const Log::Message& message);
    std::vector<LogItem> _logs;
};
