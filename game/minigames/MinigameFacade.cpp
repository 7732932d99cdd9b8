/*
 * Leads one game at a time from None through Starting, InProgress and Ending back to None, with
 * _phase deciding what a call may do. StartGame takes the Helper, awaits Prepare and calls Begin;
 * EndGame settles the reason and shows the result; FinishLater waits, and Finish cleans up and
 * raises EndGameEvent. An end that comes during loading is only noted in _reason, and StartGame
 * acts on it once Prepare returns.
 */
#include "game/minigames/MinigameFacade.h"

#include "engine/base/Records.h"

MinigameFacade::MinigameFacade(FacadeMinigame type, MinigameHelper& helper)
    : Helper(helper)
    , _type(type)
{
    Helper.LevelEnding.Add(this, &MinigameFacade::LeaveLevel);
}

Task<bool> MinigameFacade::StartGame()
{
    // A second caller waits out the first one's loading: it gets true if that game stands, and
    // makes its own attempt if the phase fell back to None.
    co_await Until([this] { return _phase != Phase::Starting; });
    if (_phase != Phase::None)
        co_return true;
    if (!Helper.Take())
        co_return false;
    ++_games;
    _phase = Phase::Starting;
    _reason = EndGameReason::None;
    bool isReady = false;
    try
    {
        isReady = co_await Prepare();
    }
    catch (...)
    {
        Log::Exception(std::current_exception());
    }
    if (!isReady || _reason != EndGameReason::None) // closed while it was loading
    {
        Undo();
        _phase = Phase::None;
        co_return false;
    }
    _phase = Phase::InProgress;
    Helper.ResetTimer();
    try
    {
        Begin();
    }
    catch (...)
    {
        Log::Exception(std::current_exception());
        // StartGame still answers true after this: the game stood, and EndGameEvent tells its end.
        EndGame(EndGameReason::Close);
    }
    co_return true;
}

void MinigameFacade::EndGame(EndGameReason reason)
{
    if (_phase == Phase::Starting)
        _reason = reason;
    else if (_phase == Phase::InProgress)
    {
        _phase = Phase::Ending;
        _reason = reason;
        if (reason == EndGameReason::Win)
            Helper.SetWon();
        Log::Guard([this] { ShowResult(_reason); });
        FinishLater();
    }
    else if (_phase == Phase::Ending && reason == EndGameReason::Close)
        Finish();
}

void MinigameFacade::Overturn(EndGameReason reason)
{
    if (_phase != Phase::Ending || _reason != EndGameReason::Lose)
        return;
    ++_games; // the first wait ends without a word
    _phase = Phase::InProgress;
    EndGame(reason);
}

Task<> MinigameFacade::FinishLater()
{
    // Overturn raises _games, say from 1 to 2, so the wait that began with 1 finds another number
    // and leaves the finish to the newer wait.
    const int game = _games;
    co_await (_reason == EndGameReason::Close ? NextFrame() : Seconds(ResultTime(_reason)));
    if (_phase == Phase::Ending && game == _games)
        Finish();
}

void MinigameFacade::Undo()
{
    Log::Guard([this] { Clear(); });
    Helper.Release();
}

void MinigameFacade::Finish()
{
    const EndGameReason reason = _reason;
    const bool isRestarting = !_isLevelEnding && RestartsLevel(reason);
    _phase = Phase::None;
    Helper.HideBanner();
    // A restart keeps the Helper taken, so Take refuses other games until the level goes.
    if (!_isLevelEnding && !isRestarting)
        Undo();
    constexpr FacadeMinigame told[]
        = {FacadeMinigame::FindItem, FacadeMinigame::Eavesdropping, FacadeMinigame::Crane, FacadeMinigame::Conveyor};
    if (reason == EndGameReason::Win && std::find(std::begin(told), std::end(told), _type) != std::end(told))
        Helper.PublishWin(Records::EnumToText(_type));
    EndGameEvent.Raise(reason);
    if (isRestarting)
        Helper.RestartLevel();
}

void MinigameFacade::LeaveLevel()
{
    // Set before EndGame, because Finish reads it to skip both Undo and a restart.
    _isLevelEnding = true;
    EndGame(EndGameReason::Close);
    if (_phase == Phase::Ending)
        Finish();
}
