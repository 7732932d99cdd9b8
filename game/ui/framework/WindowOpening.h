#pragma once

#include "engine/base/Signal.h"

class TimeManager;
template <class T>
class Task;

// What lasts as long as one opening of a window, from the view's OnPop until after the controller's OnClose: whoever
// closes the window, also when its Open throws or its scene ends. What comes late, after the window has closed, ends at
// once: a journal that closed while it was filling doesn't pause the game afterwards.
class WindowOpening : public Object
{
public:
    void Pause(TimeManager& timeManager); // game time
    template <class... Arguments, class Listener, class Class>
    void Listen(Signal<Arguments...>& signal, Listener* listener, void (Class::*handler)(Arguments...))
    {
        Listen(signal,
            [listener, handler](Arguments... arguments)
            { (listener->*handler)(static_cast<Arguments>(arguments)...); });
    }
    template <class... Arguments, class Callable>
    void Listen(Signal<Arguments...>& signal, Callable callable)
    {
        if (_listener != nullptr)
            signal.Add(_listener.get(), std::move(callable));
    }
    template <class T>
    void Run(const Task<T>& task) // is dropped at its wait
    {
        AtEnd([task] { task.Drop(); });
    }
    void AtEnd(std::function<void()> ending); // the last one first

    bool IsOpen() const { return _listener != nullptr; }
    void Begin(); // by the window framework
    void End();

private:
    std::unique_ptr<Object> _listener; // subscriptions end with it
    std::vector<std::function<void()>> _endings;
};
