/*
 * Declares a window's view, its one click event and its controller. A click on the background
 * passes through the view's Event1 to OnEvent, which calls the same Close that AutoClose reaches
 * when its time is up.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

// The view's base names its controller, which is defined only further down.
class DetectiveTutorialWindow;
class PromptMessageWindowValidator;

namespace DetectiveTutorialWindowEvents
{
    struct IBackgroundClick : IEvent<IBackgroundClick>
    {
    };
}

class DetectiveTutorialWindowView
    : public ViewUi<DetectiveTutorialWindow, DetectiveTutorialWindowEvents::IBackgroundClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> background;
    BOOST_DESCRIBE_CLASS(DetectiveTutorialWindowView, (ScenarioView), (), (), (background))
};

// Points at the journal's icon for a few seconds. Prompts wait meanwhile.
class DetectiveTutorialWindow
    : public Extends<Controller<DetectiveTutorialWindowView>, DetectiveTutorialWindowEvents::IBackgroundClick>
{
public:
    DetectiveTutorialWindow(PromptMessageWindowValidator& promptMessageWindowValidator,
        DetectiveTutorialWindowView& view, ::IWindowHandler& windowHandler);
    void Open(const std::any&) override;
    void OnEvent(EventTag<DetectiveTutorialWindowEvents::IBackgroundClick>) override { Close(); }

private:
    Task<> AutoClose();

    // Held by reference, so the validator must outlive this window.
    PromptMessageWindowValidator& _promptMessageWindowValidator;
    int _disablingTimeMilliseconds = 6000; // game time
};
