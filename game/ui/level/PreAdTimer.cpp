/*
 * Counts down the seconds before an advert and then calls the callback it was opened with. Open
 * takes the delay from the configuration and either runs StartTimer or, with no delay, goes
 * straight to Completed, so both paths end alike.
 */
#include "game/ui/level/PreAdTimer.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/data/configuration/ConfigHolder.h"

REGISTER_COMPONENT(PreAdTimerView)

PreAdTimer::PreAdTimer(
    PreAdTimerView& view, ::IWindowHandler& windowHandler, GameScripts::Configs::IConfigHolder& configHolder)
    : Extends(view, windowHandler)
    , _configHolder(configHolder)
{
}

void PreAdTimer::Open(const std::any& openData)
{
    const auto* callback = std::any_cast<std::function<void()>>(&openData);
    _closeCallback = callback == nullptr ? nullptr : *callback;
    const float seconds = _configHolder.AdsConfig().preAdDelay;
    if (seconds > 0)
        Opening.Run(StartTimer(seconds));
    else
        Completed();
}

Task<> PreAdTimer::StartTimer(float seconds)
{
    for (int left = int(std::ceil(seconds)); left > 0; --left)
    {
        const std::string number = Localisation::Format(ConcreteView.TimerValueFormatter(), {left});
        ConcreteView.SetTime(Localisation::Format(LocalizationTerms::POP_TEXT_START_ADS2(), {number}));
        // The first wait takes the fraction, the others a whole second. A delay of 2.5 shows 3 for
        // 0.5 seconds, then 2 and 1 for a second each.
        co_await Seconds(seconds - float(left - 1));
        seconds = float(left - 1);
    }
    Completed();
}

void PreAdTimer::Completed()
{
    // Taken out before Close and called after it, so the window is already told to close when the
    // callback runs, and a new Open from there keeps its own callback.
    const auto callback = std::exchange(_closeCallback, nullptr);
    Close();
    if (callback)
        callback();
}
