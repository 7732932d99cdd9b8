#pragma once

#include <any>

enum class WindowType : int;

// One wish for a window on its way through checks and queues. Whoever waits for it learns how it ended, also when it
// got lost on the way.
class WindowRequest
{
public:
    WindowRequest(WindowType type, std::any openData)
        : type(type)
        , openData(std::move(openData))
    {
    }
    ~WindowRequest() { End(false); }
    void End(bool isOpen)
    {
        if (!outcome->has_value())
            *outcome = isOpen;
    }

    const WindowType type;
    const std::any openData;
    const std::shared_ptr<std::optional<bool>> outcome = std::make_shared<std::optional<bool>>();
};
using WindowRequestPointer = std::shared_ptr<WindowRequest>;
