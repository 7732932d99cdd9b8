/*
 * Keeps the endings of a window while it is open and runs them, newest first, when it closes.
 */
#include "game/ui/framework/WindowOpening.h"

#include "engine/base/Log.h"
#include "game/core/pause/TimeManager.h"

void WindowOpening::Pause(TimeManager& timeManager)
{
    if (!IsOpen())
        return;
    timeManager.PauseGame(this);
    AtEnd([this, &timeManager] { timeManager.ResumeGame(this); });
}

void WindowOpening::AtEnd(std::function<void()> ending)
{
    if (IsOpen())
        _endings.push_back(std::move(ending));
    else
        ending();
}

void WindowOpening::Begin()
{
    End(); // shown again while it was open
    _listener = std::make_unique<Object>();
}

void WindowOpening::End()
{
    _listener.reset();
    // The list is emptied before the endings run: IsOpen() is false by now, so an AtEnd called
    // from an ending runs at once.
    const auto endings = std::exchange(_endings, {});
    for (auto ending = endings.rbegin(); ending != endings.rend(); ++ending)
        Log::Guard(*ending);
}
