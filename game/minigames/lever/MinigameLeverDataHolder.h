/*
 * Holds the state of a lever game and tells listeners when a setter is called. A setter stores its
 * value first and then raises its signal, so a listener that asks the holder finds the new value.
 * The rules write here, while HUD, view and sounds listen.
 */
#pragma once

#include "engine/base/Signal.h"
#include "game/minigames/IMinigameFacade.h"

namespace MinigameLever
{
    struct GameStateDto
    {
        enum class GameState
        {
            None = 0,
            Starting = 1,
            InProgress = 2,
            Ending = 3,
            Ended = 4
        };
        GameState State = GameState::None;
        EndGameReason Reason = EndGameReason::None;
    };
}

// What the lever's handlers share. Every write is told, also a repeated one.
class MinigameLeverDataHolder : public Object
{
public:
    using GameStateDto = MinigameLever::GameStateDto;

    const GameStateDto& State() const { return _state; }
    // Leaving out the reason also wipes the last one, so whoever sets Ended must pass it again.
    void SetState(GameStateDto::GameState state, EndGameReason reason = EndGameReason::None)
    {
        _state = {state, reason};
        OnGameStateChanged.Raise(_state);
    }
    float Progress() const { return _progress; } // 0 to 1
    void SetProgress(float progress) { OnProgressChanged.Raise(_progress = progress); }
    bool IsLeverSafe() const { return _isLeverSafe; }
    void SetLeverSafe(bool isSafe) { OnLeverSafetyChanged.Raise(_isLeverSafe = isSafe); }
    bool IsPlayerShocked() const { return _isPlayerShocked; }
    void SetPlayerShocked(bool isShocked) { OnPlayerShockedChanged.Raise(_isPlayerShocked = isShocked); }
    // Needed before each game: the end may stop a shock or a live phase half-way and leave its
    // flag as it was. _state is left alone.
    void Reset() // without a word
    {
        _progress = 0;
        _isLeverSafe = true;
        _isPlayerShocked = false;
    }

    Signal<GameStateDto> OnGameStateChanged;
    Signal<float> OnProgressChanged;
    Signal<bool> OnLeverSafetyChanged, OnPlayerShockedChanged;
    Signal<int> OnLampsChanged; // so many burn; with the last one the lever is dangerous

private:
    GameStateDto _state;
    float _progress = 0;
    bool _isLeverSafe = true, _isPlayerShocked = false;
};
