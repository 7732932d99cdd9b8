/*
 * Presses the lift's button twice: from the doorway, where a message refuses the ride, and from
 * further inside, where he is carried up.
 */
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(CityLift, TellsWhoPressesInItsDoorwayAndTakesAlongWhoIsInside)
    {
        LevelJourney game("ZuzeRuze");
        game.LeaveInPeace();
        const Vector3 cabin = game.Find("cityLift/lift").GetPosition();
        // Walks in along z until he is at the given offset from the cabin's middle, so -0.8 is a
        // quarter of a unit deeper than -1.05.
        const auto press = [&](float z)
        {
            game.LookAt(cabin + Vector3{0, 1.5f, 0.5f});
            while (game.GetPosition().z < cabin.z + z)
                game.Key("W");
            game.LookAt(game.Find("cityLift/cabinUp/button").GetPosition());
            game.Step(15);
            game.Press("Action");
            game.Step(20);
        };
        game.GoTo(cabin - Vector3{0, 0, 3});
        press(-1.05f);
        EXPECT_TRUE(game.Sees("Someone is standing in the lift's door"));
        press(-0.8f);
        game.Until(
            "he is up", [&] { return game.GetPosition().y > 5.9f; }, 900);
    }
}
