#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(CityLift, TakesAlongWhoStandsJustInsideTheDoor)
    {
        LevelJourney game("ZuzeRuze");
        game.LeaveInPeace();
        const Vector3 cabin = game.Find("cityLift/lift").GetPosition();
        game.GoTo(cabin - Vector3{0, 0, 3});
        game.LookAt(cabin + Vector3{0, 1.5f, 0});
        while (game.GetPosition().z < cabin.z - 0.8f)
            game.Key("W");
        game.LookAt(game.Find("cityLift/cabinUp/button").GetPosition());
        game.Step(10);
        game.Press("Action");
        game.Until(
            "he is up", [&] { return game.GetPosition().y > 5.9f; }, 900);
    }
}
