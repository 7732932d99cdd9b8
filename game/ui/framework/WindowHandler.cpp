#include "game/ui/framework/WindowHandler.h"

#include "game/ui/framework/WindowHandlerGlobal.h"

namespace
{
    constexpr int mostOfOneType = 10;

    bool IsModal(const IWindowController& window)
    {
        return Contains(window.View().Attributes(), WindowAttribute::Modal);
    }
}

WindowHandler::WindowHandler(WindowBuilder& windowBuilder, WindowHandlerGlobal& windowHandlerGlobal)
    : _windowBuilder(windowBuilder)
{
    windowHandlerGlobal.Add(*this);
}

Task<> WindowHandler::OpenWindow(WindowRequestPointer request)
{
    const auto isSame = [&](const OpenWindowEntry& each) { return each.Answers(request->type); };
    if (_isDisposed || std::count_if(WindowCtrls.begin(), WindowCtrls.end(), isSame) >= mostOfOneType)
        co_return;
    _actions.push_back(std::move(request));
    if (!_isOpening)
        RunOpenings();
}

Task<> WindowHandler::RunOpenings()
{
    _isOpening = true;
    while (!_actions.empty())
    {
        WindowRequestPointer request = std::move(_actions.front());
        _actions.pop_front();
        try
        {
            co_await Show(std::move(request));
        }
        catch (...) // a dropped one, too: the others still have their turn
        {
            Log::Exception(std::current_exception());
        }
    }
    _isOpening = false;
}

Task<> WindowHandler::Show(WindowRequestPointer request)
{
    IWindowController* controller = co_await _windowBuilder.Create(request->type, GetTopOrder());
    if (controller == nullptr || _isDisposed)
        co_return;
    WindowCtrls.push_back({controller, request->type});
    controller->Closed.Add(this, &WindowHandler::RemoveWindowInternal);
    OnShown(*controller);
    if (IsModal(*controller))
        BlockBelow(WindowCtrls.size() - 1);
    controller->Open(request->openData);
    request->End(true);
    OpenWindowEvent.Raise(request->type);
}

void WindowHandler::BlockBelow(std::size_t index)
{
    const Ref<IWindowController> above = WindowCtrls[index].window;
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
    const WindowType type = found->requested;
    WindowCtrls.erase(found);
    controller.Closed.Remove(this, &WindowHandler::RemoveWindowInternal);
    controller.OnClose();
    CloseWindowEvent.Raise(type);
    if (IsModal(controller))
        UnblockFromTop(controller);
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
    return WindowCtrls.empty() ? nullptr : WindowCtrls.back().window.Get();
}

int WindowHandler::GetTopOrder() const
{
    int top = 0;
    for (const OpenWindowEntry& each : WindowCtrls)
        if (!::Contains(each.window->View().Attributes(), WindowAttribute::IgnoreSort))
            top = std::max(top, each.window->View().GetCanvas().GetSortingOrder());
    return top;
}

void WindowHandler::Dispose()
{
    if (std::exchange(_isDisposed, true))
        return;
    const auto windows = WindowCtrls;
    for (const OpenWindowEntry& each : windows)
        if (each.window)
        {
            each.window->View().OnPush();
            each.window->OnClose();
        }
    _windowBuilder.Dispose();
    _actions.clear();
}
