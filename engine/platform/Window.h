#pragma once

#include "engine/base/Signal.h"

#include <string>

// The window that shows the game. While it exists, the frame loop takes its events (Phase::Input) and draws into it
// (Phase::Draw); fingers, keys and text go to engine/input/Input.h, which also says whether the cursor is locked.
class Window : public Object
{
public:
    // Null, with a line in the log, where there is no display. F11 and Alt+Enter switch between full screen and a
    // window of 1280 × 720; it opens as the player left it, first in full screen.
    static std::unique_ptr<Window> Open(const std::string& title, bool mayFillScreen = true);
    static Window* Current(); // may be null

    virtual void TakeEvents() = 0; // the frame loop does; a suspended game has to
    virtual void SetTitle(const std::string& title) = 0;
    virtual void SetFullScreen(bool isFullScreen) = 0;
    virtual void SetResolution(int width, int height, bool isFullScreen) = 0; // in full screen the nearest there is

    Signal<> closed; // the player asks to quit
    Signal<bool> focused; // and lost
    Signal<bool> minimized; // and back
};
