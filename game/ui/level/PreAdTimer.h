/*
 * Declares the timer window before an advert. The view has no events, as the player has nothing to
 * press; the controller drives it by setting the text for each second.
 */
#pragma once

#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class PreAdTimer;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

class PreAdTimerView : public ViewUi<PreAdTimer>
{
public:
    void SetTime(const std::string& text) { timerText->SetText(text); }
    // The pattern for the number alone: with the default {0}, 3 stays 3. The result is then put
    // into the localised sentence.
    const std::string& TimerValueFormatter() const { return timerValueFormatter; }

private:
    Ref<Text> timerText;
    std::string timerValueFormatter = "{0}";
    BOOST_DESCRIBE_CLASS(PreAdTimerView, (ScenarioView), (), (), (timerText, timerValueFormatter))
};

// Counts down to an advert, in game time. It opens with a std::function<void()> that shows the advert.
class PreAdTimer : public Extends<Controller<PreAdTimerView>>
{
public:
    PreAdTimer(
        PreAdTimerView& view, ::IWindowHandler& windowHandler, GameScripts::Configs::IConfigHolder& configHolder);
    void Open(const std::any& openData) override;

private:
    Task<> StartTimer(float seconds);
    void Completed();

    GameScripts::Configs::IConfigHolder& _configHolder;
    // Held for one opening; Completed empties it, so it is called at most once.
    std::function<void()> _closeCallback;
};
