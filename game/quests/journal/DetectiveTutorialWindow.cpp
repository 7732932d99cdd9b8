/*
 * Opens a window that ends by a background click or by its own timer, and blocks prompts while it
 * is open.
 */
#include "game/quests/journal/DetectiveTutorialWindow.h"

#include "game/ui/framework/OpenWindowValidators.h"

REGISTER_COMPONENT(DetectiveTutorialWindowView)

Task<> DetectiveTutorialWindowView::Initialize()
{
    co_await ScenarioView::Initialize();
    background->clicked.Add(this, [this] { Event1(); });
}

DetectiveTutorialWindow::DetectiveTutorialWindow(PromptMessageWindowValidator& promptMessageWindowValidator,
    DetectiveTutorialWindowView& view, ::IWindowHandler& windowHandler)
    : Extends(view, windowHandler)
    , _promptMessageWindowValidator(promptMessageWindowValidator)
{
}

void DetectiveTutorialWindow::Open(const std::any&)
{
    _promptMessageWindowValidator.Block(this);
    // Tied to the end of the opening, so the block is lifted whichever way the window closes.
    Opening.AtEnd([this] { _promptMessageWindowValidator.Unblock(this); });
    Opening.Run(AutoClose());
}

Task<> DetectiveTutorialWindow::AutoClose()
{
    // 6000 gives 6 seconds; dividing by a double keeps fractions, so 1500 would give 1.5.
    co_await Seconds(_disablingTimeMilliseconds / 1000.0);
    Close();
}
