#pragma once

#include "engine/frame/Frame.h"
#include "game/ui/framework/WindowTypeName.h"

#include <any>

struct IWindowController;

// Opens and closes every window of the game, by type. The open data goes to the window unchanged; each window's header
// says what it takes (an object travels as a pointer).
struct IWindowHandler
{
    virtual ~IWindowHandler() = default;
    virtual bool IsOpen(WindowType type) const = 0;
    // Also while the window is still being built or waits for its turn: ask this before opening one.
    virtual bool IsOpenOrOpening(WindowType type) const = 0;
    virtual void OpenWindow(WindowType type, std::any openData = {}) = 0;
    // Done when the opening has started, was queued or refused.
    virtual Task<> OpenWindowAsync(WindowType type, std::any openData = {}) = 0;
    // Done when the window is open; false when it was refused, deferred, dropped or failed.
    virtual Task<bool> OpenWindowAndWait(WindowType type, std::any openData = {}) = 0;
    virtual void CloseWindow(WindowType type) = 0; // the one opened last, of several
    virtual IWindowController* GetTopWindow() const = 0;

    // Of the current scene's windows only: subscribe again in each scene.
    virtual Signal<WindowType>& OpenWindowEvent() = 0;
    virtual Signal<WindowType>& CloseWindowEvent() = 0;
};
