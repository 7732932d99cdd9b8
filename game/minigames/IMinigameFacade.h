#pragma once

#include "engine/frame/Frame.h"
#include "game/minigames/FacadeMinigame.h"

enum class EndGameReason
{
    None = 0,
    Win = 1,
    Lose = 2,
    Close = 3 // the player left the game
};
BOOST_DESCRIBE_ENUM(EndGameReason, None, Win, Lose, Close)

// A mini-game that is played in the level itself. Bound under this contract, quests can start it.
struct IMinigameFacade
{
    virtual ~IMinigameFacade() = default;
    virtual FacadeMinigame Type() const = 0;
    virtual Task<bool> StartGame() = 0; // does a game run now? False also when it refused: the player is caught …

    Signal<EndGameReason> EndGameEvent;
};
