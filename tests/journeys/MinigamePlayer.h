#pragma once

#include "tests/journeys/PlayerJourney.h"

// Plays the mini-games with eyes and fingers as a person has them. How often he wins, tools/games.sh tells.
namespace MinigamePlayer
{
    // The pipes of the open window, one turn after the other. How many turns it took.
    int JoinWires(PlayerJourney& game, double secondsPerTurn = 0.5);

    // Five taps a second; sees everything 0.3 s late, and lets go of the lever as well as he can judge the lamps. Sure,
    // he is quicker and right each time.
    bool PumpLever(PlayerJourney& game, bool isSure = true);

    // Keeps the magnet as high as he can judge it, and grabs 0.3 s after he could.
    bool SteerCrane(PlayerJourney& game, bool isSure = true);

    // Turns to whoever talks with the keys, 0.3 s after he has seen his picture; unsure, he has to look for him first.
    bool Listen(PlayerJourney& game, bool isSure = true);

    // Creeps to the right thing and out of the room. Unsure, he takes one thing after the other till he has it, aims up
    // to 2 degrees off, and turns up to 0.3 s late.
    bool Search(PlayerJourney& game, bool isSure = true);
}
