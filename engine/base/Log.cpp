#include "engine/base/Log.h"

#include "engine/base/Signal.h"

#include <cstdio>
#include <mutex>
#include <thread>
#include <utility>

namespace
{
    const std::thread::id mainThread = std::this_thread::get_id();
    std::mutex mutex;
    std::vector<std::string> problems;
    bool isRaising = false; // a listener that logs isn't told of its own message
}

Signal<const Log::Message&>& Log::Written()
{
    static Signal<const Message&> signal;
    return signal;
}

void Log::Write(Message message)
{
    static const char* const names[] = {"", "warning: ", "error: ", "exception: "};
    std::fprintf(stderr, "%s%s\n", names[int(message.level)], message.text.c_str());
    if (message.level != Level::Information)
    {
        const std::lock_guard lock(mutex);
        if (problems.size() >= 100)
            problems.erase(problems.begin());
        problems.push_back(message.text);
    }
    if (isRaising || std::this_thread::get_id() != mainThread)
        return;
    isRaising = true;
    try
    {
        Written().Raise(message);
    }
    catch (...)
    {
        std::fputs("error: a listener of the log failed\n", stderr);
    }
    isRaising = false;
}

void Log::Exception(const std::exception_ptr& error)
{
    try
    {
        std::rethrow_exception(error);
    }
    catch (const Dropped&)
    {
    }
    catch (const std::exception& exception)
    {
        Write({Level::Exception, exception.what(), typeid(exception).name()});
    }
    catch (...)
    {
        Write({Level::Exception, "unknown", {}});
    }
}

std::vector<std::string> Log::TakeProblems()
{
    const std::lock_guard lock(mutex);
    return std::exchange(problems, {});
}
