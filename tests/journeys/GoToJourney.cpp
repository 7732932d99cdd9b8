#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // From place to place on foot: round the wall, up the stairs, through doors.
    TEST(GoTo, FindsTheWayThroughTheMechanicsHouse)
    {
        PlayerJourney journey("MechanicsScene");
        journey.Get<NpcLevelSpawner>().Ridazizu()->SetIgnorePlayer(true);
        journey.Find("player").SetPosition({0, 0, 15});
        for (const Vector3& point : {Vector3{0, 0, 9}, Vector3{-11, 0, 14}, Vector3{10, 0, -6}})
        {
            journey.GoTo(point);
            EXPECT_LT(Distance(journey.GetPosition(), point), 1.5f);
        }
    }
}
