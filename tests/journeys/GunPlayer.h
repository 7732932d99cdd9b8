#pragma once

#include "tests/journeys/PlayerJourney.h"

class GunGame;

// Plays the games with levers and guns as a person does: he reacts late, aims a little off, and walks to where he
// works.
namespace GunPlayer
{
    struct Skill
    {
        int reaction = 20; // frames until he moves
        float scatter = 1.2f; // degrees
    };

    void PackBottles(PlayerJourney& game, bool isSure = true); // until the line stands still
    void WinBottles(PlayerJourney& game); // from its button on, as often as it takes
    void SearchCameras(PlayerJourney& game, Skill skill = {0, 0}); // until it is decided
    void Shoot(PlayerJourney& game, const GunGame& gunGame, Skill skill = {}); // until it is decided
    void Win(PlayerJourney& game, const GunGame& gunGame); // by a steady hand, from its start until it has gone
}
