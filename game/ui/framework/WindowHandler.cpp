/*
 * Runs the openings of one scene one by one and keeps the stack of what is open. OpenWindow queues
 * a request, RunOpenings takes them in turn, and Show builds the window, puts it on the stack,
 * blocks what lies below a modal one and opens it. A window's Closed signal leads to
 * RemoveWindowInternal, which undoes this and raises the events. Dispose ends the stack and the
 * queue with the scene.
 */
#include "game/ui/framework/WindowHandler.h"

#include "game/ui/framework/WindowHandlerGlobal.h"

namespace
{
    constexpr int mostOfOneType = 10; // of those that can be open several times
    constexpr double patience = 10; // seconds

    bool IsModal(const IWindowController& window)
    {
        return Contains(window.View().Attributes(), WindowAttribute::Modal);
    }
}

WindowHandler::WindowHandler(WindowBuilder& windowBuilder, WindowHandlerGlobal& windowHandlerGlobal)
    : _windowBuilder(windowBuilder)
    , _windowHandlerGlobal(windowHandlerGlobal)
{
    // Ends the handler of the scene before, if it still runs, and subscribes the global one to
    // this handler's events.
    windowHandlerGlobal.Add(*this);
}

Task<> WindowHandler::OpenWindow(WindowRequestPointer request)
{
    if (_isDisposed || IsFull(request->type))
        co_return;
    _actions.push_back(std::move(request));
    // One loop serves the whole queue; a request that comes meanwhile is picked up by it. The loop
    // isn't awaited, so the caller doesn't wait for the window.
    if (!_isOpening)
        RunOpenings();
}

bool WindowHandler::IsFull(WindowType type) const
{
    // Windows without AsTransient aren't counted, so the limit doesn't touch them. With ten
    // transient ones of a type open, the next request is refused; requests still in the queue
    // don't count.
    const auto counts = [type](const OpenWindowEntry& each)
    { return each.Answers(type) && ::Contains(each.window->View().Attributes(), WindowAttribute::AsTransient); };
    return std::count_if(WindowCtrls.begin(), WindowCtrls.end(), counts) >= mostOfOneType;
}

Task<> WindowHandler::RunOpenings()
{
    _isOpening = true;
    while (!_actions.empty())
    {
        WindowRequestPointer request = std::move(_actions.front());
        // Taken off before the wait below, during which the queue may grow or be cleared.
        _actions.pop_front();
        const WindowType type = request->type;
        // Runs beside the opening and is dropped once Show ends, either way. It logs a slow
        // opening but doesn't cancel it.
        const Task<> watch = TellWhenStuck(type);
        try
        {
            co_await Show(std::move(request));
        }
        catch (const std::exception& error)
        {
            const std::string text = "the window " + _windowBuilder.Describe(type) + " doesn't open: " + error.what();
            Log::Exception(std::make_exception_ptr(std::runtime_error(text)));
        }
        catch (...) // a dropped one, too: the others still have their turn
        {
            Log::Exception(std::current_exception());
        }
        watch.Drop();
    }
    _isOpening = false;
}

Task<> WindowHandler::TellWhenStuck(WindowType type)
{
    co_await RealSeconds(patience);
    Log::Error("the window " + _windowBuilder.Describe(type) + " is still not open, and others wait for it");
}

Task<> WindowHandler::Show(WindowRequestPointer request)
{
    // The top order is read when this opening's turn comes, so it reckons with the windows opened
    // before it.
    IWindowController* controller = co_await _windowBuilder.Create(request->type, GetTopOrder());
    // The scene may have ended while the window was being built.
    if (controller == nullptr || _isDisposed)
        co_return;
    // On the stack before Open is called, so that a window which closes itself while it opens is
    // found and removed.
    WindowCtrls.push_back({controller, request});
    controller->Closed.Add(this, &WindowHandler::RemoveWindowInternal);
    try
    {
        OnShown(*controller);
        if (IsModal(*controller))
            BlockBelow(WindowCtrls.size() - 1);
        controller->Open(request->openData);
    }
    catch (...)
    {
        // The outcome is settled before Close, so the removal that Close sets off raises neither
        // an opened nor a closed event.
        request->End(false);
        controller->Close();
        throw;
    }
    ReportOpening(*request);
}

// Before its closing, also when it closes itself while it opens.
void WindowHandler::ReportOpening(WindowRequest& request)
{
    // Already settled: the window closed itself within Open, and its removal has reported the
    // opening.
    if (request.outcome->has_value())
        return;
    request.End(true);
    OpenWindowEvent.RaiseEach([](const auto& call) { Log::Guard(call); }, request.type);
}

void WindowHandler::EndOpening(IWindowController& window)
{
    // Guarded, so that an exception in OnClose doesn't keep Opening from being ended.
    Log::Guard([&] { window.OnClose(); });
    window.View().Opening.End();
}

void WindowHandler::BlockBelow(std::size_t index)
{
    const Ref<IWindowController> above = WindowCtrls[index].window;
    // Goes down to the next modal window and includes it. In a stack A, B (modal), C, a new modal
    // D blocks C and B; A was blocked when B opened.
    while (index-- > 0)
    {
        IWindowController& window = *WindowCtrls[index].window;
        if (above == &window) // it lies in the stack twice
            continue;
        window.Block();
        window.View().Block();
        if (IsModal(window))
            return;
    }
}

void WindowHandler::UnblockFromTop(const IWindowController& closed)
{
    // The mirror of BlockBelow: from the top down to the first modal window, itself unblocked too.
    // What lies below that one stays blocked by it.
    for (std::size_t index = WindowCtrls.size(); index-- > 0;)
    {
        IWindowController& window = *WindowCtrls[index].window;
        if (&window == &closed) // it lies in the stack twice, and goes twice
            continue;
        window.Unblock();
        window.View().Unblock();
        if (IsModal(window))
            return;
    }
}

void WindowHandler::RemoveWindowInternal(IWindowController& controller)
{
    const auto found = std::find_if(WindowCtrls.begin(), WindowCtrls.end(),
        [&](const OpenWindowEntry& each) { return each.window == &controller; });
    if (found == WindowCtrls.end())
        return;
    // Copied out, because erasing the entry drops its hold on the request, and the events below
    // still need it.
    const WindowRequestPointer request = found->request;
    WindowCtrls.erase(found);
    controller.Closed.Remove(this, &WindowHandler::RemoveWindowInternal);
    EndOpening(controller);
    if (IsModal(controller))
        UnblockFromTop(controller); // first: whoever hears of the closing may open the next window
    // For a window that closes while it opens, this puts the opened event before the closed one.
    ReportOpening(*request);
    if (**request->outcome)
        CloseWindowEvent.RaiseEach([](const auto& call) { Log::Guard(call); }, request->type);
}

void WindowHandler::CloseWindow(WindowType type)
{
    if (IWindowController* window = Find(type))
        window->Close();
}

IWindowController* WindowHandler::Find(WindowType type) const
{
    const auto found = std::find_if(
        WindowCtrls.rbegin(), WindowCtrls.rend(), [&](const OpenWindowEntry& each) { return each.Answers(type); });
    return found == WindowCtrls.rend() ? nullptr : found->window.Get();
}

IWindowController* WindowHandler::GetTopWindow() const
{
    const auto top = std::find_if(WindowCtrls.rbegin(), WindowCtrls.rend(),
        [](const OpenWindowEntry& each)
        { return !::Contains(each.window->View().Attributes(), WindowAttribute::Aside); });
    return top == WindowCtrls.rend() ? nullptr : top->window.Get();
}

int WindowHandler::GetTopOrder() const
{
    // An empty stack gives 0, and so does one whose windows have IgnoreSort.
    int top = 0;
    for (const OpenWindowEntry& each : WindowCtrls)
        if (!::Contains(each.window->View().Attributes(), WindowAttribute::IgnoreSort))
            top = std::max(top, each.window->View().GetCanvas().GetSortingOrder());
    return top;
}

void WindowHandler::Dispose()
{
    // The end can be announced from several sides; the second call does nothing.
    if (std::exchange(_isDisposed, true))
        return;
    _windowHandlerGlobal.Forget(*this); // what the windows open from now on is for the next scene
    // A copy, since OnPush and OnClose may lead to changes of the stack during the loop.
    const auto windows = WindowCtrls;
    for (const OpenWindowEntry& each : windows)
        if (each.window)
        {
            Log::Guard([&] { each.window->View().OnPush(); });
            EndOpening(*each.window);
        }
    _windowBuilder.Dispose();
    _actions.clear();
}
