#pragma once

#include "engine/base/Implements.h"
#include "game/minigames/IMinigameFacade.h"
#include "game/minigames/MinigameHelper.h"

// Base of the mini-games that are played in the level itself. It keeps what quests rely on: StartGame answers once the
// game stands, a start that breaks off is undone, a game ends once and with its first reason, and whoever leaves the
// level leaves the game first. A game says what is its own:
//
//     class HopscotchFacade : public Extends<MinigameFacade>
//     {
//         Task<bool> Prepare() override // false: something that it needs is missing
//         {
//             Helper.DisablePlayer(); // comes back by itself
//             _court = co_await _viewPool.PopAsync<CourtView>("HopscotchCourt");
//             _windowHandler.OpenWindow(WindowType::Hopscotch);
//             co_return _court != nullptr;
//         }
//         void Clear() override … // what Prepare has made, as far as it came
//     };
//
// Its rules call EndGame(EndGameReason::Win); its window's close button EndGame(EndGameReason::Close).
class MinigameFacade : public Implements<IMinigameFacade>
{
public:
    static constexpr double ResultSeconds = 2; // of game time, in which the result shows

    MinigameFacade(FacadeMinigame type, MinigameHelper& helper);
    FacadeMinigame Type() const final { return _type; }
    Task<bool> StartGame() final; // a game that runs already goes on
    // The first reason stands; to close the game afterwards only cuts the wait short.
    void EndGame(EndGameReason reason);

    bool IsInProgress() const { return _phase == Phase::InProgress; } // it stands, and nothing is decided
    bool IsEnding() const { return _phase == Phase::Ending; }

protected:
    virtual Task<bool> Prepare() = 0;
    virtual void Begin() {} // it stands: the rules hold from now on
    virtual void ShowResult(EndGameReason) {} // it is decided: they end
    virtual void Clear() = 0;
    // True: the level starts again, and until then everything stays as it is, without Clear.
    virtual bool RestartsLevel(EndGameReason) const { return false; }
    virtual double ResultTime(EndGameReason) const { return ResultSeconds; }
    // The one way round the first reason: what was under way when the time ran out still wins.
    void Overturn(EndGameReason reason);

    MinigameHelper& Helper;

private:
    enum class Phase
    {
        None,
        Starting,
        InProgress,
        Ending
    };
    void Undo();
    Task<> FinishLater();
    void Finish();
    void LeaveLevel();

    const FacadeMinigame _type;
    Phase _phase = Phase::None;
    EndGameReason _reason = EndGameReason::None;
    bool _isLevelEnding = false;
    int _games = 0;
};
