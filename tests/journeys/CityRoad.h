#pragma once

#include "tests/journeys/LevelJourney.h"

// Ways of the first steps in the city.
namespace CityRoad
{
    inline void Arrive(LevelJourney& game) // up to the first apple
    {
        game.LeaveInPeace();
        game.GoTo({4.4f, 0, -14});
        game.Use(game.Find("luzu"));
        game.Step(60);
        game.Key("C", 3);
        game.Step(60);
        game.Key("C", 3);
        game.Pick("CityApple1");
    }
    inline void GoToCrane(LevelJourney& game)
    {
        game.GoTo({-9, 6, 4});
        game.Use(game.Find("craneConsole"));
    }
    inline void GoToTalk(LevelJourney& game)
    {
        game.GoTo({11.8f, 0, -13}); // round those who whisper
        game.LookAt({11.8f, 1.5f, -22.6f});
        game.Key("W", 150); // until he is near enough
    }
}
