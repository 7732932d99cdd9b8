/*
 * Opens the HUD's windows one after another as a start-up process, spreading the work over frames,
 * and records those that fail to open. The constructor registers the object with
 * ProcessController, whose run of Process then starts the openings.
 */
#include "game/ui/hud/HudLoader.h"

#include "game/core/constants/Const.h"
#include "game/ui/framework/WindowType.h"

HudLoaderBase::HudLoaderBase(IWindowHandler& windowHandler, ProcessController& processController)
    : _windowHandler(windowHandler)
{
    processController.AddProcess(*this);
}

Task<> HudLoaderBase::Process()
{
    TimeBudget slice(GlobalConst::MaxDeltaTime);
    for (const WindowType type : Windows())
    {
        // The task isn't awaited, so a slow window doesn't hold up the next, and Process can
        // finish while windows are still opening.
        Open(type);
        if (slice.IsSpent())
        {
            co_await NextFrame();
            slice = TimeBudget(GlobalConst::MaxDeltaTime);
        }
    }
}

Task<> HudLoaderBase::Open(WindowType type)
{
    if (co_await _windowHandler.OpenWindowAndWait(type))
        co_return;
    // Recorded before the signal is raised, so a listener that asks HasFailed already gets true.
    _failed.push_back(type);
    OnWindowFailed.Raise(type);
}

bool HudLoaderBase::HasFailed(WindowType type) const
{
    return std::find(_failed.begin(), _failed.end(), type) != _failed.end();
}

std::vector<WindowType> HudLoaderBase::Windows() const
{
    return {WindowType::HudCenterBar, WindowType::TouchPad, WindowType::HudMinimapBar, WindowType::HudTopBar,
        WindowType::HudSettingsBar, WindowType::HudControlBar, WindowType::BeltView};
}
