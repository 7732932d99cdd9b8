/*
 * Collects log messages as text already coloured for display. Receive turns the level of a written
 * message into a kind, and LogMessageReceived escapes and paints the message and its stack trace
 * before adding them to the list. The constructor begins to listen and Dispose ends it.
 */
#include "game/devtools/cheats/DebugLogReceiverHolder.h"

namespace
{
    LogType TypeOf(Log::Level level)
    {
        switch (level)
        {
            case Log::Level::Warning:
                return LogType::Warning;
            case Log::Level::Error:
                return LogType::Error;
            case Log::Level::Exception:
                return LogType::Exception;
            // Levels not named above count as plain messages.
            default:
                return LogType::Log;
        }
    }

    const char* ColorOf(LogType type)
    {
        switch (type)
        {
            case LogType::Error:
            case LogType::Exception:
                return "red";
            case LogType::Warning:
                return "yellow";
            case LogType::Log:
                return "black";
            // Reached by Assert; a null colour makes paint leave out the tags.
            default:
                return nullptr;
        }
    }

    // What looks like a tag is shown as it stands: nothing is seen of what parts it from its "<".
    std::string Show(const std::string& text)
    {
        std::string shown;
        // "<b>" becomes "<", the mark and "b>", so it is read as letters and not as a tag.
        for (const char letter : text)
            shown.append(1, letter).append(letter == '<' ? DebugLogReceiverHolder::NoTag : "");
        return shown;
    }
}

DebugLogReceiverHolder::DebugLogReceiverHolder() { Log::Written().Add(this, &DebugLogReceiverHolder::Receive); }

void DebugLogReceiverHolder::Dispose() { Log::Written().Remove(this, &DebugLogReceiverHolder::Receive); }

void DebugLogReceiverHolder::Receive(const Log::Message& message)
{
    LogMessageReceived(message.text, message.stack, TypeOf(message.level));
}

void DebugLogReceiverHolder::LogMessageReceived(const std::string& message, const std::string& stackTrace, LogType type)
{
    // Tested before adding: with 2048 items kept, the next message empties the list and becomes
    // its only item.
    if (_logs.size() >= MaxLogs)
        _logs.clear();
    const char* color = ColorOf(type);
    // Show works on the inner text alone, so the colour tags put around it remain real tags. An
    // empty stack trace gets its pair of tags too.
    const auto paint = [color](const std::string& text)
    { return color == nullptr ? Show(text) : std::string("<color=") + color + ">" + Show(text) + "</color>"; };
    _logs.push_back({type, paint(message), paint(stackTrace)});
}
