#pragma once

#include "engine/base/Log.h"
#include "game/minigames/IMinigameFacade.h"

// Stands for a mini-game that isn't there yet: it is won as soon as it starts, so that the story goes on.
// Whoever builds one strikes it off the list here, or off MinigamesMediator's, and binds it in its level's installer.
class MissingMinigame : public Implements<IMinigameFacade>
{
public:
    static constexpr FacadeMinigame All[]
        = {FacadeMinigame::Lever, FacadeMinigame::Crane, FacadeMinigame::Eavesdropping, FacadeMinigame::FindItem};

    explicit MissingMinigame(FacadeMinigame type)
        : _type(type)
    {
    }
    FacadeMinigame Type() const override { return _type; }
    Task<bool> StartGame() override
    {
        Log::Information(
            "The mini-game " + std::string(boost::describe::enum_to_string(_type, "")) + " isn't there yet: won");
        Win();
        co_return true;
    }

private:
    Task<> Win()
    {
        co_await NextFrame(); // who starts it may listen a moment later
        EndGameEvent.Raise(EndGameReason::Win);
    }
    FacadeMinigame _type;
};
