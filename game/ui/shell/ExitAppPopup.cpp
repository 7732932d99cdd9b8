#include "game/ui/shell/ExitAppPopup.h"

#include "engine/platform/Application.h"
#include "engine/ui/Controls.h"

using ExitAppPopupEvents::BtnType;

REGISTER_COMPONENT(ExitAppPopupView)

Task<> ExitAppPopupView::Initialize()
{
    OnClick(closeBtn, [this] { Event1(BtnType::Close); });
    OnClick(noBtn, [this] { Event1(BtnType::Close); });
    OnClick(okBtn, [this] { Event1(BtnType::Exit); });
    co_return;
}

ExitAppPopup::ExitAppPopup(ExitAppPopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
{
}

void ExitAppPopup::Open(const std::any&) { Opening.Pause(_timeManager); }

void ExitAppPopup::OnEvent(EventTag<ExitAppPopupEvents::IBtnClick>, BtnType button)
{
    if (button == BtnType::Exit)
        Application::Current()->Quit();
    else
        Close();
}
