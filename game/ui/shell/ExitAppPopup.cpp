/*
 * Asks for confirmation before the application quits, and says whether some play would be lost.
 * While the window is open the game is paused and a banner is shown. The close and no buttons send
 * the same value, so the controller has just two cases.
 */
#include "game/ui/shell/ExitAppPopup.h"

#include "engine/platform/Application.h"
#include "engine/ui/Controls.h"
#include "game/services/ads/IAdvertisementHandler.h"

using ExitAppPopupEvents::BtnType;

REGISTER_COMPONENT(ExitAppPopupView)

Task<> ExitAppPopupView::Initialize()
{
    OnClick(closeBtn, [this] { Event1(BtnType::Close); });
    OnClick(noBtn, [this] { Event1(BtnType::Close); });
    OnClick(okBtn, [this] { Event1(BtnType::Exit); });
    co_return;
}

ExitAppPopup::ExitAppPopup(ExitAppPopupView& view, ::IWindowHandler& windowHandler, TimeManager& timeManager,
    IAdvertisementHandler& advertisementHandler, std::vector<IUnsavedPlay*> unsaved)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
    , _advertisementHandler(advertisementHandler)
    , _unsaved(std::move(unsaved))
{
}

void ExitAppPopup::Open(const std::any&)
{
    // One unsaved play is enough for the warning. With an empty list none_of is true, and the text
    // says that all is saved.
    ConcreteView.TellWhatIsSaved(
        std::none_of(_unsaved.begin(), _unsaved.end(), [](const IUnsavedPlay* each) { return each->IsUnsaved(); }));
    Opening.Pause(_timeManager);
    _advertisementHandler.ShowBanner(AdPlacement::exitPopup, AdPosition::Bottom);
    // Tied to the end of this opening, so the banner goes however the window is closed.
    Opening.AtEnd([this] { _advertisementHandler.HideBanner(); });
}

void ExitAppPopup::OnEvent(EventTag<ExitAppPopupEvents::IBtnClick>, BtnType button)
{
    if (button == BtnType::Exit)
        Application::Current()->Quit();
    else
        Close();
}
