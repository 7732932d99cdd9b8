/*
 * Declares two pairs of view and controller that work alike: the view raises an event, and the
 * controller answers by closing.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

// Windows that show a picture of their templates until they are closed.

class AnalyticProvider;
// Both controllers are named as template arguments of their views before they are defined.
class QuestArcCompleteDummyWindow;
class SchemaPortalActivation;
class TimeManager;

namespace QuestArcCompleteEvents
{
    // Carries no button, as closing is the only thing it can mean.
    struct ICloseClick : IEvent<ICloseClick>
    {
    };
}

class QuestArcCompleteDummyWindowView : public ViewUi<QuestArcCompleteDummyWindow, QuestArcCompleteEvents::ICloseClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> background, close;
    BOOST_DESCRIBE_CLASS(QuestArcCompleteDummyWindowView, (ScenarioView), (), (), (background, close))
};

// The end of an arc of quests, opened from a quest's graph.
class QuestArcCompleteDummyWindow
    : public Extends<Controller<QuestArcCompleteDummyWindowView>, QuestArcCompleteEvents::ICloseClick>
{
public:
    // Takes the analytics provider only to report the closing click; it has no Open of its own and
    // so doesn't pause the game.
    QuestArcCompleteDummyWindow(
        QuestArcCompleteDummyWindowView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    void OnEvent(EventTag<QuestArcCompleteEvents::ICloseClick>) override;

private:
    AnalyticProvider& _analyticProvider;
};

namespace SchemaPortalEvents
{
    // A separate type from the quest window's event, though equally empty, so each controller
    // handles just its own.
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class SchemaPortalActivationView : public ViewUi<SchemaPortalActivation, SchemaPortalEvents::IBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> _closeButton;
    BOOST_DESCRIBE_CLASS(SchemaPortalActivationView, (ScenarioView), (), (), (_closeButton))
};

// How the basement's portal wakes. The game waits.
class SchemaPortalActivation : public Extends<Controller<SchemaPortalActivationView>, SchemaPortalEvents::IBtnClick>
{
public:
    SchemaPortalActivation(SchemaPortalActivationView& view, IWindowHandler& windowHandler, TimeManager& timeManager);
    // Overridden only to pause the game; the data is ignored.
    void Open(const std::any&) override;
    void OnEvent(EventTag<SchemaPortalEvents::IBtnClick>) override { Close(); }

private:
    // Must outlive the window, as it is kept by reference.
    TimeManager& _timeManager;
};
