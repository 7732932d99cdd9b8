/*
 * Wires two windows whose only input is being closed. Each view turns its clicks into an event
 * without arguments; the quest window reports the click before closing, and the portal window
 * pauses the game when it opens.
 */
#include "game/ui/level/PictureWindows.h"

#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(QuestArcCompleteDummyWindowView)
REGISTER_COMPONENT(SchemaPortalActivationView)

Task<> QuestArcCompleteDummyWindowView::Initialize()
{
    co_await ScenarioView::Initialize();
    // The background and the close button raise the same event, so a tap on either closes the
    // window.
    OnClick(background, [this] { Event1(); });
    OnClick(close, [this] { Event1(); });
}

QuestArcCompleteDummyWindow::QuestArcCompleteDummyWindow(
    QuestArcCompleteDummyWindowView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void QuestArcCompleteDummyWindow::OnEvent(EventTag<QuestArcCompleteEvents::ICloseClick>)
{
    // Reported as Close even when the background was tapped, since the event doesn't tell them
    // apart.
    TellButton(_analyticProvider, Type(), ButtonId::Close);
    Close();
}

Task<> SchemaPortalActivationView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_closeButton, [this] { Event1(); });
}

SchemaPortalActivation::SchemaPortalActivation(
    SchemaPortalActivationView& view, ::IWindowHandler& windowHandler, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
{
}

// Needs no open data. The pause is requested through Opening, and nothing in this class lifts it.
void SchemaPortalActivation::Open(const std::any&) { Opening.Pause(_timeManager); }
