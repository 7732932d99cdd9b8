/*
 * Registers the views and gives one window a countdown that closes it as failed. Start runs
 * CountDown as a task of the opening and keeps its outcome, through which Stop can end it; each
 * frame in between refreshes the label.
 */
#include "game/minigames/pipes/MinigameWiresWindows.h"

#include "game/data/difficulty/DifficultyDataHolder.h"

#include <fmt/format.h>

REGISTER_COMPONENT(MinigameWiresWindowRazadView)
REGISTER_COMPONENT(MinigameWiresWindowRovereView)
REGISTER_COMPONENT(MinigameWiresWindowCamerasView)

MinigameWiresWindowCameras::MinigameWiresWindowCameras(MinigameWiresWindowCamerasView& view,
    IWindowHandler& windowHandler, IAudioSystem& audioSystem, TimeManager& timeManager,
    DifficultyDataHolder& difficultyDataHolder)
    : MinigameWiresWindow(view, windowHandler, audioSystem, timeManager)
    , _time(std::max(1.f, difficultyDataHolder.GetCurrentDifficultySettings().minigameWiresCameraSettings.time))
{
}

void MinigameWiresWindowCameras::Start()
{
    // The same window can open again after a failure.
    _isTimerEnded = false;
    const Task<> countDown = CountDown();
    _countDown = countDown.GetOutcome();
    Opening.Run(countDown);
}

Task<> MinigameWiresWindowCameras::CountDown()
{
    const Clock& clock = FrameLoop::Current().GetClock(); // game time stands still
    const double end = clock.realTime + _time;
    while (clock.realTime < end)
    {
        OnTimerTicked(end - clock.realTime);
        co_await NextFrame();
    }
    OnTimerTicked(0);
    // Set before closing, because OnClose asks HasFailed.
    _isTimerEnded = true;
    CloseWindow();
}

void MinigameWiresWindowCameras::OnTimerTicked(double left)
{
    // Of 60 seconds, the label is green down to 30, yellow down to 12, then red.
    const double part = left / _time;
    const Color green{0, 1, 0, 1}, yellow{1, 0.92156863f, 0.015686275f, 1}, red{1, 0, 0, 1};
    Text& label = ConcreteView.TimerLabel();
    label.SetColor(part >= 0.5 ? green : part >= 0.2 ? yellow : red);
    // Seconds and hundredths, cut off rather than rounded: 12.345 gives 1234 and reads 12:34.
    const int hundredths = int(left * 100);
    label.SetText(fmt::format("{:02}:{:02}", hundredths / 100, hundredths % 100));
}
