/*
 * Shows a page of text and runs a callback once it is closed. Open stores the callback and fills
 * the text, both buttons raise the same event, and the work of ending is kept in OnClose rather
 * than in the click.
 */
#include "game/ui/level/PopupNewsPaper.h"

#include "engine/texts/Localisation.h"
#include "game/player/AlienTabletController.h"
#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(PopupNewsPaperView)

Task<> PopupNewsPaperView::Initialize()
{
    OnClick(_closePanel, [this] { Event1(); });
    OnClick(_closeBtn, [this] { Event1(); });
    co_return;
}

PopupNewsPaper::PopupNewsPaper(PopupNewsPaperView& view, ::IWindowHandler& windowHandler,
    AnalyticProvider& analyticProvider, AlienTabletController* alienTabletController)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
    , _alienTabletController(alienTabletController)
{
}

void PopupNewsPaper::Open(const std::any& openData)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    // The cast needs this exact pair type; with anything else the old text stays and no callback
    // is kept.
    const auto* page = std::any_cast<std::pair<std::string, std::function<void()>>>(&openData);
    _newspaperClosed = page == nullptr ? nullptr : page->second;
    if (page != nullptr && !page->first.empty())
        ConcreteView.SetNewsPaperText(Localisation::Get(page->first));
}

void PopupNewsPaper::OnClose()
{
    if (_alienTabletController != nullptr)
        _alienTabletController->HideTablet();
    // Emptied before the call, so the callback runs once and may open the page again without its
    // new callback being lost.
    if (const auto closed = std::exchange(_newspaperClosed, nullptr))
        closed();
}
