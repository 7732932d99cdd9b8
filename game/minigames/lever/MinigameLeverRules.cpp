/*
 * Holds the rules of the lever game as handlers that share a data holder. The base turns each
 * state into a virtual call; the derived handlers start coroutines during the game and stop them
 * at Ending. The clock begins earlier, when the facade raises Stands, and it is the one that sets
 * InProgress.
 */
#include "game/minigames/lever/MinigameLeverRules.h"

#include "game/data/difficulty/DifficultyDataHolder.h"

using GameState = MinigameLever::GameStateDto::GameState;

static LeverMinigameConfig Bounded(LeverMinigameConfig config)
{
    config.timeLimit = std::max(1.f, config.timeLimit);
    // A negative delay becomes exactly 0, the value that the safety handler tests for; the lever
    // then stays safe for the whole game.
    config.dangerDelay = std::max(0.f, config.dangerDelay);
    return config;
}

MinigameLeverHandler::MinigameLeverHandler(
    MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder)
    : DataHolder(dataHolder)
    , _difficultyDataHolder(difficultyDataHolder)
{
    DataHolder.OnGameStateChanged.Add(this, &MinigameLeverHandler::OnGameStateChange);
}

void MinigameLeverHandler::OnGameStateChange(MinigameLever::GameStateDto state)
{
    if (state.State == GameState::Starting)
    {
        // Read before OnStarting, so that each handler has the numbers of this game from its first
        // call on.
        Config = Bounded(_difficultyDataHolder.GetCurrentDifficultySettings().leverMinigameSettings);
        OnStarting();
    }
    else if (state.State == GameState::InProgress)
        OnInProgress();
    else if (state.State == GameState::Ending)
        OnEnding(state.Reason);
    else if (state.State == GameState::Ended)
        OnEnded(state.Reason);
}

MinigameLeverTimeHandler::MinigameLeverTimeHandler(
    MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, MinigameLeverFacade& facade)
    : MinigameLeverHandler(dataHolder, difficultyDataHolder)
    , _facade(facade)
{
    _facade.Stands.Add(this, &MinigameLeverTimeHandler::Start);
}

Task<> MinigameLeverTimeHandler::CountDown()
{
    co_await Seconds(StartDelay);
    DataHolder.SetState(GameState::InProgress);
    co_await Seconds(Config.timeLimit);
    // Reached when the game hasn't ended before: an earlier end stops the clock at Ending.
    _facade.EndGame(EndGameReason::Lose);
}

MinigameLeverProgressHandler::MinigameLeverProgressHandler(
    MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, MinigameLeverFacade& facade)
    : MinigameLeverHandler(dataHolder, difficultyDataHolder)
    , _facade(facade)
{
    _facade.OnButtonPressed.Add(this, &MinigameLeverProgressHandler::OnButtonPressed);
}

void MinigameLeverProgressHandler::OnButtonPressed()
{
    if (DataHolder.State().State != GameState::InProgress || !DataHolder.IsLeverSafe() || DataHolder.IsPlayerShocked())
        return;
    // With 0.9 and an increment of 0.25 the sum is cut to 1. The test below asks for a little
    // less, since added floats can fall just short of 1.
    DataHolder.SetProgress(std::clamp(DataHolder.Progress() + Config.incrementPerButton, 0.f, 1.f));
    if (DataHolder.Progress() > 0.99f)
        _facade.EndGame(EndGameReason::Win);
}

Task<> MinigameLeverProgressHandler::Sink()
{
    for (;;)
    {
        const float loss = Config.decrementPerSecond * float(FrameLoop::Current().GetClock().step);
        // Written every frame, even at 0: the view averages the latest writes, and its pose would
        // stand still between presses without them.
        DataHolder.SetProgress(std::clamp(DataHolder.Progress() - loss, 0.f, 1.f));
        co_await NextFrame();
    }
}

void MinigameLeverSafetyHandler::OnInProgress()
{
    if (Config.dangerDelay == 0)
        DataHolder.SetLeverSafe(true);
    else
        _changing.Run(Change());
}

Task<> MinigameLeverSafetyHandler::Change()
{
    for (;;)
    {
        // With a delay of 5 and a duration of 2 the lever is live from 5 to 7 seconds, then from
        // 12 to 14.
        co_await Seconds(Config.dangerDelay);
        DataHolder.SetLeverSafe(false);
        co_await Seconds(Config.dangerDuration);
        DataHolder.SetLeverSafe(true);
    }
}

MinigameLeverPlayerShockHandler::MinigameLeverPlayerShockHandler(
    MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, MinigameLeverFacade& facade)
    : MinigameLeverHandler(dataHolder, difficultyDataHolder)
{
    facade.OnButtonPressed.Add(this, &MinigameLeverPlayerShockHandler::OnButtonPressed);
}

void MinigameLeverPlayerShockHandler::OnButtonPressed()
{
    // Progress needs a safe lever and a shock a live one, so one press can't do both; during a
    // shock it does neither.
    if (DataHolder.State().State == GameState::InProgress && !DataHolder.IsLeverSafe() && !DataHolder.IsPlayerShocked())
        _shock.Run(Shock());
}

Task<> MinigameLeverPlayerShockHandler::Shock()
{
    DataHolder.SetPlayerShocked(true);
    co_await Seconds(Config.shockDuration);
    DataHolder.SetPlayerShocked(false);
}
