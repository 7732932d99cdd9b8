/*
 * Holds the state of the crane game and the height of its shaft, and signals writes to both. The
 * facade and the tutorial code write the state, while the tick handler writes the height. Values
 * are stored before the signal goes out, so a listener that reads back sees the new ones.
 */
#pragma once

#include "engine/base/Signal.h"
#include "game/data/DataHolder.h"
#include "game/minigames/IMinigameFacade.h"

namespace MinigameCrane
{
    struct GameStateDto
    {
        enum class GameState
        {
            None = 0,
            Start = 1, // the tutorial may be open
            InProgress = 2,
            Ending = 3,
            Ended = 4
        };
        GameState State = GameState::None;
        EndGameReason Reason = EndGameReason::None;
    };
    struct TutorialData // saved
    {
        bool IsComplete = false;
        bool operator==(const TutorialData&) const = default;
    };
    BOOST_DESCRIBE_STRUCT(TutorialData, (), (IsComplete))
}
using MinigameCraneTutorialDataHolder = DataHolder<MinigameCrane::TutorialData>;

// What the crane's handlers share. Every write is told, also a repeated one.
class MinigameCraneDataHolder : public Object
{
public:
    using GameStateDto = MinigameCrane::GameStateDto;

    const GameStateDto& State() const { return _state; }
    // The reason belongs to this one write: leaving it out resets it to None instead of keeping
    // the earlier one.
    void SetState(GameStateDto::GameState state, EndGameReason reason = EndGameReason::None)
    {
        _state = {state, reason};
        GameStateChangeEvent.Raise(_state);
    }
    float ShaftHeight() const { return _shaftHeight; } // -1 to 1; the next game goes on from there
    // Stores the height as given; the tick handler clamps it to the range before the call.
    void SetShaftHeight(float height) { ShaftHeightChangeEvent.Raise(_shaftHeight = height); }

    Signal<GameStateDto> GameStateChangeEvent;
    Signal<float> ShaftHeightChangeEvent;

private:
    GameStateDto _state;
    float _shaftHeight = 0;
};
