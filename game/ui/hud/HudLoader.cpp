#include "game/ui/hud/HudLoader.h"

#include "game/core/constants/Const.h"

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
        _windowHandler.OpenWindow(type);
        if (slice.IsSpent())
        {
            co_await NextFrame();
            slice = TimeBudget(GlobalConst::MaxDeltaTime);
        }
    }
}

std::vector<WindowType> HudLoaderBase::Windows() const
{
    return {WindowType::HudCenterBar, WindowType::TouchPad, WindowType::HudControlBar, WindowType::HudSettingsBar,
        WindowType::BeltView};
}
