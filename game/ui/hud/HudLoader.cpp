#include "game/ui/hud/HudLoader.h"

#include "game/core/constants/Const.h"

HudLoaderBase::HudLoaderBase(IWindowHandler& windowHandler, ProcessController& processController)
    : _windowHandler(windowHandler)
{
    processController.AddProcess(*this);
}

Task<> HudLoaderBase::Process()
{
    std::optional<TimeBudget> slice(GlobalConst::MaxDeltaTime);
    for (std::size_t i = 0; i < Windows().size(); ++i)
    {
        _windowHandler.OpenWindow(Windows()[i]);
        if (slice->IsSpent())
        {
            co_await NextFrame();
            slice.emplace(GlobalConst::MaxDeltaTime);
        }
    }
}

std::vector<WindowType> HudLoaderBase::Windows() const
{
    return {WindowType::HudCenterBar, WindowType::TouchPad, WindowType::HudControlBar, WindowType::HudSettingsBar,
        WindowType::BeltView};
}
