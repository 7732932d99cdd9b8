#pragma once

#include "tests/journeys/PlayerJourney.h"

// Plays the mini-games with eyes and fingers as a person has them.
namespace MinigamePlayer
{
    // The pipes of the open window, one turn after the other. How many turns it took.
    int JoinWires(PlayerJourney& game, double secondsPerTurn = 0.5);
}
