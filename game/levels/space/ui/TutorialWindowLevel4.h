/*
 * Pauses the game while a window with a single button is open. The view raises IBtnClick when
 * okButton is pressed, and the controller answers by closing itself.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

class TimeManager;
class TutorialWindowLevel4;

namespace TutorialWindowLevel4Events
{
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class TutorialWindowLevel4View : public ViewUi<TutorialWindowLevel4, TutorialWindowLevel4Events::IBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> okButton;
    BOOST_DESCRIBE_CLASS(TutorialWindowLevel4View, (ScenarioView), (), (), (okButton))
};

// How to fly. The game waits until the player has read it.
class TutorialWindowLevel4 : public Extends<Controller<TutorialWindowLevel4View>, TutorialWindowLevel4Events::IBtnClick>
{
public:
    TutorialWindowLevel4(TutorialWindowLevel4View& view, IWindowHandler& windowHandler, TimeManager& timeManager)
        : Extends(view, windowHandler)
        , _timeManager(timeManager)
    {
    }
    void Open(const std::any&) override { Opening.Pause(_timeManager); }
    // Nothing is unpaused by hand: the pause was taken through Opening, so it ends with the
    // window.
    void OnEvent(EventTag<TutorialWindowLevel4Events::IBtnClick>) override { Close(); }

private:
    TimeManager& _timeManager;
};
