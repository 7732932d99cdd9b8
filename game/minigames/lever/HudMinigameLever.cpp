/*
 * Shows the state of a lever game and passes presses back. Open subscribes to the data holder's
 * signals and resets the widgets; from then on the signals drive button, overlay, lamps and end
 * panels. The clock shown here merely counts down by itself: the loss when time runs out is
 * decided by MinigameLeverTimeHandler.
 */
#include "game/minigames/lever/HudMinigameLever.h"

#include "engine/ui/Text.h"
#include "game/data/difficulty/DifficultyDataHolder.h"

#include <fmt/format.h>

REGISTER_COMPONENT(HudMinigameLeverView)

using GameState = MinigameLever::GameStateDto::GameState;

Task<> HudMinigameLeverView::Initialize()
{
    co_await ScenarioView::Initialize();
    // Both raise the same event. SetButtonActive disables just _buttonPress, so the rules check
    // for themselves whether a press counts.
    for (const auto& each : {_buttonPress, _buttonInvisible}) // when it is pressed, not when it is let go
        each->pressed.Add(this, [this] { Event1(); });
    _buttonClose->clicked.Add(this, [this] { Event2(); });
}

void HudMinigameLeverView::HideEndPanels()
{
    _winPanel->SetActive(false);
    _losePanel->SetActive(false);
}

void HudMinigameLeverView::SetLamps(int count)
{
    // Lamps burn from index 0 on: a count of 2 lights 0 and 1, a count of 0 none, and one above
    // the size lights the whole row.
    for (int i = 0; i < int(_lamps.size()); ++i)
        _lamps[std::size_t(i)]->SetActive(i < count);
}

void HudMinigameLeverView::SetTimerValue(float seconds)
{
    // Fractions are cut off: 75.9 shows as 01:15.
    const int whole = int(seconds);
    _timerText->SetText(fmt::format("{:02}:{:02}", whole / 60 % 60, whole % 60));
}

void HudMinigameLeverView::StartTimer(float seconds)
{
    _remainingTime = seconds;
    _isTimerRunning = true;
}

void HudMinigameLeverView::OnFrame()
{
    if (!_isTimerRunning)
        return;
    _remainingTime = std::max(0.f, _remainingTime - float(FrameLoop::Current().GetClock().step));
    SetTimerValue(_remainingTime);
}

HudMinigameLever::HudMinigameLever(MinigameLeverFacade& facade, MinigameLeverDataHolder& dataHolder,
    DifficultyDataHolder& difficultyDataHolder, HudMinigameLeverView& view, ::IWindowHandler& windowHandler)
    : Extends(view, windowHandler)
    , _facade(facade)
    , _dataHolder(dataHolder)
    , _config(difficultyDataHolder.GetCurrentDifficultySettings().leverMinigameSettings)
{
}

void HudMinigameLever::Open(const std::any&)
{
    Opening.Listen(_dataHolder.OnGameStateChanged, this, &HudMinigameLever::OnGameStateChanged);
    Opening.Listen(
        _dataHolder.OnPlayerShockedChanged, [this](bool isShocked) { ConcreteView.SetButtonActive(!isShocked); });
    Opening.Listen(_dataHolder.OnLeverSafetyChanged, [this](bool isSafe) { ConcreteView.SetOverlayActive(!isSafe); });
    Opening.Listen(_dataHolder.OnLampsChanged, [this](int lamps) { ConcreteView.SetLamps(lamps); });
    // Starting is raised before the window is asked to open, so the widgets are put in order here
    // and not by that state.
    ConcreteView.HideEndPanels();
    ConcreteView.SetOverlayActive(false);
    ConcreteView.SetButtonActive(true);
    ConcreteView.SetLamps(0);
    ConcreteView.StopTimer();
    ConcreteView.SetTimerValue(_config.timeLimit);
}

void HudMinigameLever::OnGameStateChanged(MinigameLever::GameStateDto state)
{
    if (state.State == GameState::Starting || state.State == GameState::Ending)
    {
        ConcreteView.SetButtonActive(false);
        ConcreteView.SetOverlayActive(false);
    }
    if (state.State == GameState::InProgress)
    {
        ConcreteView.SetButtonActive(true);
        ConcreteView.StartTimer(_config.timeLimit);
    }
    if (state.State != GameState::Ending)
        return;
    // A game ended with Close stops the clock but gets neither panel.
    ConcreteView.StopTimer();
    if (state.Reason == EndGameReason::Win)
        ConcreteView.ShowWinPanel();
    else if (state.Reason == EndGameReason::Lose)
        ConcreteView.ShowLosePanel();
}
