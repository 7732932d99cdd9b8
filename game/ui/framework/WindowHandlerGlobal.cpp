/*
 * Passes requests to the current scene's handler and bridges the time between two scenes. Request
 * hands over directly while there is a current handler and otherwise queues; Replay then waits for
 * the next handler to be initialized and empties the queue into it. Add and Forget switch the
 * handler, and its events are passed on through this object's own signals. Weak references to
 * requests under way let IsOpenOrOpening answer before a window is on the stack.
 */
#include "game/ui/framework/WindowHandlerGlobal.h"

#include "game/ui/framework/WindowHandler.h"

WindowHandlerGlobal::WindowHandlerGlobal(ISceneController& sceneController)
{
    sceneController.LoadSceneEvent.Add(this, &WindowHandlerGlobal::HandleLoadScene);
}

void WindowHandlerGlobal::Add(WindowHandler& sceneHandler)
{
    // Must come before the assignment: it disposes of the old handler, whose Forget clears
    // _current and the signals.
    HandleLoadScene();
    _current = sceneHandler;
    sceneHandler.OpenWindowEvent.Add(this, &WindowHandlerGlobal::HandleOpened);
    sceneHandler.CloseWindowEvent.Add(this, &WindowHandlerGlobal::HandleClosed);
}

void WindowHandlerGlobal::HandleLoadScene()
{
    if (_current)
        _current->Dispose();
}

void WindowHandlerGlobal::Forget(const WindowHandler& sceneHandler)
{
    // A handler that ends after another has taken its place must not clear the new one.
    if (_current != &sceneHandler)
        return;
    _current = nullptr;
    // Listeners go with the scene; whoever wants the next scene's events has to subscribe again.
    _openWindowEvent = {};
    _closeWindowEvent = {};
}

bool WindowHandlerGlobal::IsOpen(WindowType type) const { return _current && _current->IsOpen(type); }

bool WindowHandlerGlobal::IsOpenOrOpening(WindowType type) const
{
    return IsOpen(type) || (_current && _current->IsDeferred(type))
        || std::any_of(_underway.begin(), _underway.end(),
            [&](const std::weak_ptr<WindowRequest>& each)
            {
                const WindowRequestPointer request = each.lock();
                // A request without an outcome is still waiting, being checked or being built.
                return request != nullptr && request->type == type && !request->outcome->has_value();
            });
}

void WindowHandlerGlobal::OpenWindow(WindowType type, std::any openData) { OpenWindowAsync(type, std::move(openData)); }

Task<> WindowHandlerGlobal::OpenWindowAsync(WindowType type, std::any openData)
{
    return Request(std::make_shared<WindowRequest>(type, std::move(openData)));
}

Task<bool> WindowHandlerGlobal::OpenWindowAndWait(WindowType type, std::any openData)
{
    auto request = std::make_shared<WindowRequest>(type, std::move(openData));
    // Held apart from the request, which is moved away next. Waiting on the outcome alone doesn't
    // keep the request alive.
    const auto outcome = request->outcome;
    Request(std::move(request));
    if (!outcome->has_value())
        co_await Until([outcome] { return outcome->has_value(); });
    co_return **outcome;
}

Task<> WindowHandlerGlobal::Request(WindowRequestPointer request)
{
    // The list doesn't own its requests, so the dead ones are swept out here before it grows.
    std::erase_if(_underway, [](const std::weak_ptr<WindowRequest>& each) { return each.expired(); });
    _underway.push_back(request);
    if (_current)
    {
        co_await _current->OpenWindow(std::move(request));
        co_return;
    }
    _windowQueue.push_back(std::move(request));
    // A replay that already runs will take this request too; the task then ends at once, with the
    // request merely queued.
    if (!_isReplaying)
        co_await Replay();
}

Task<> WindowHandlerGlobal::Replay()
{
    _isReplaying = true;
    while (!_windowQueue.empty())
    {
        // Asked anew for each request, as the scene may change again while an earlier one is being
        // opened.
        co_await Until([this] { return _current && _current->IsInitialized(); });
        WindowRequestPointer request = std::move(_windowQueue.front());
        _windowQueue.pop_front();
        // The new scene has no such window, so the request is dropped.
        if (!_current->Contains(request->type))
            continue;
        try
        {
            co_await _current->OpenWindow(std::move(request));
        }
        catch (...) // failed, or its scene has ended: the others still have their turn
        {
            Log::Exception(std::current_exception());
        }
    }
    _isReplaying = false;
}

void WindowHandlerGlobal::CloseWindow(WindowType type)
{
    if (_current)
        _current->CloseWindow(type);
}

void WindowHandlerGlobal::HandleOpened(WindowType type)
{
    _openWindowEvent.RaiseEach([](const auto& call) { Log::Guard(call); }, type);
}

void WindowHandlerGlobal::HandleClosed(WindowType type)
{
    _closeWindowEvent.RaiseEach([](const auto& call) { Log::Guard(call); }, type);
}

IWindowController* WindowHandlerGlobal::GetTopWindow() const { return _current ? _current->GetTopWindow() : nullptr; }
