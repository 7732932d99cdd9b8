#pragma once

#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowRequest.h"

class WindowHandlerGlobal;

// The stack of one scene's open windows, in the order of opening. Windows open one after another; a modal one blocks
// those below it.
class WindowHandler : public Implements<>
{
public:
    WindowHandler(WindowBuilder& windowBuilder, WindowHandlerGlobal& windowHandlerGlobal);

    virtual bool IsInitialized() const { return true; }
    // Done when the opening has started, was queued or refused.
    virtual Task<> OpenWindow(WindowRequestPointer request);
    void Dispose(); // the scene ends

    void CloseWindow(WindowType type);
    bool IsOpen(WindowType type) const { return Find(type) != nullptr; }
    virtual bool IsDeferred(WindowType) const { return false; } // it opens later, by itself
    IWindowController* GetTopWindow() const;
    bool Contains(WindowType type) const { return _windowBuilder.Contains(type); }

    Signal<WindowType> OpenWindowEvent, CloseWindowEvent;

protected:
    IWindowController* Find(WindowType type) const; // the one opened last
    virtual void OnShown(IWindowController&) {}

    // A window that stands in for another type answers to both; its events carry the one that was asked for.
    struct OpenWindowEntry
    {
        Ref<IWindowController> window;
        WindowRequestPointer request;
        bool Answers(WindowType type) const { return request->type == type || window->Type() == type; }
    };
    std::vector<OpenWindowEntry> WindowCtrls;
    WindowBuilder& _windowBuilder;
    WindowHandlerGlobal& _windowHandlerGlobal;

private:
    Task<> RunOpenings();
    Task<> Show(WindowRequestPointer request);
    Task<> TellWhenStuck(WindowType type);
    void ReportOpening(WindowRequest& request);
    static void EndOpening(IWindowController& window);
    bool IsFull(WindowType type) const;
    void BlockBelow(std::size_t index);
    void UnblockFromTop(const IWindowController& closed);
    void RemoveWindowInternal(IWindowController& controller);
    int GetTopOrder() const;

    std::deque<WindowRequestPointer> _actions;
    bool _isOpening = false, _isDisposed = false;
};
