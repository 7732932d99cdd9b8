/*
 * Runs the moving platforms of the test scene through simulated time and checks where they, and
 * the player riding them, end up. Each test builds its own stage, finds a prop by its path or
 * writes one with Author, sets the player on it where a rider matters, and lets time pass with
 * Seconds or Within. Within waits for a state and is asserted where the lines after it build on
 * that state.
 */
#include "game/level/hazards/ElectricFloorController.h"
#include "game/level/platforms/CustomMovingPlatform.h"
#include "game/level/platforms/Elevetor.h"
#include "game/level/platforms/LavitatePlatform.h"
#include "game/level/platforms/PlatformsScript.h"
#include "tests/game/level/Placing.h"

namespace
{
    struct Platforms : Stage
    {
        Platforms()
            : Stage("MechanicsScene", 1)
        {
        }
        // Sets the player down, releases him and gives him 0.3 seconds to settle. Callers pass a
        // point 0.1 to 0.2 above a platform, so he has to drop onto it before anything is
        // measured.
        void FreePlayer(const Vector3& at)
        {
            PlacePlayer(at);
            player->UnStopPlayer();
            Seconds(0.3);
        }
    };

    TEST(CustomMovingPlatform, CarriesItsRiderToTheOtherSideAndRests)
    {
        Platforms stage;
        SceneObject& platform = stage.Find("hazards/ferry/platform");
        const auto z = [&] { return platform.GetLocalPosition().z; };
        // The player boards only when the ferry is exactly at its start, so the whole crossing is
        // still ahead of him.
        ASSERT_TRUE(stage.Within(15, [&] { return z() == 0; }));
        stage.FreePlayer(platform.GetPosition() + Vector3::up * 0.12f);
        ASSERT_TRUE(stage.Within(6, [&] { return z() > 2.29f; }));
        EXPECT_NEAR(stage.GetPosition().z, platform.GetPosition().z, 0.1f);
        stage.Seconds(1.8);
        EXPECT_GT(z(), 2.29f) << "it rests";
        ASSERT_TRUE(stage.Within(6, [&] { return z() < 0.01f; }));
        EXPECT_NEAR(stage.GetPosition().z, platform.GetPosition().z, 0.15f);
    }

    TEST(MovingProps, GoOnWhenTheyAreSwitchedOnAgain)
    {
        Platforms stage;
        SceneObject& ferry = stage.Find("hazards/ferry/platform");
        SceneObject& gear = stage.Find("hazards/gear");
        SceneObject& floor = stage.Find("hazards/floor");
        const auto& current = *floor.Find<ElectricFloorController>();
        for (SceneObject* each : {&ferry, &gear, &floor})
            each->SetActive(false);
        stage.Seconds(8); // what had begun is over
        for (SceneObject* each : {&ferry, &gear, &floor})
            each->SetActive(true);
        // Takes a reading at once and waits up to 8 seconds for a different one. The inner lambda
        // keeps the first reading as its own copy in before; using nothing but == lets floats and
        // bools share the helper.
        const auto changes = [&](const auto& value)
        { return stage.Within(8, [&, before = value()] { return !(value() == before); }); };
        EXPECT_TRUE(changes([&] { return ferry.GetLocalPosition().z; }));
        EXPECT_TRUE(changes([&] { return gear.GetEulerAngles().z; }));
        EXPECT_TRUE(changes([&] { return current.IsActive(); }));
    }

    TEST(CustomMovingPlatform, OpensOnlyWhileItTouchesItsZone)
    {
        Platforms stage;
        // The door finds its zone by id. The zone's box is 3 high and starts 10 above the place's
        // origin, too far away to touch the door, and movementMode none leaves the zone as the
        // only thing that can move the platform.
        SceneObject& place = Author(stage, R"({"position": [0, 20, 0], "children": [
            {"id": "zone", "name": "Zone", "position": [0, 10, 0], "components": [{"BoxCollider": {"isTrigger": true, "size": [3, 3, 6]}}]},
            {"template": "SlidingPlatform", "name": "Door", "parts": {"platform": {"components": [
                {"CustomMovingPlatform": {"movementMode": "none", "openInTriggerZone": true, "triggerZone": "zone"}}]}}}]})");
        SceneObject& zone = *place.FindChild("Zone");
        const SceneObject& platform = *place.FindChild("Door/Platform");
        stage.Seconds(3);
        EXPECT_EQ(platform.GetLocalPosition().z, 0);
        // Now the zone lies at the place's origin, over the door, and the platform must be past
        // 0.5 a second later.
        zone.SetLocalPosition({});
        stage.Seconds(1);
        const float half = platform.GetLocalPosition().z;
        EXPECT_GT(half, 0.5f);
        zone.SetActive(false); // physics doesn't tell of that
        stage.Seconds(0.5);
        // The platform has to be on its way back within half a second although no exit was
        // reported, so the zone's own state must be looked at as well.
        EXPECT_LT(platform.GetLocalPosition().z, half);
        ASSERT_TRUE(stage.Within(3, [&] { return platform.GetLocalPosition().z == 0; }));
    }

    TEST(Elevetor, RidesWithThePlayerAndRefusesUseMeanwhile)
    {
        Platforms stage;
        SceneObject& car = stage.Find("hazards/lift/car");
        auto& inside = *stage.Find("hazards/lift/inside").Find<Elevetor>();
        auto& outside = *stage.Find("hazards/lift/outside").Find<Elevetor>();
        const float low = car.GetPosition().y;
        stage.FreePlayer(car.GetPosition() + Vector3{-0.2f, 0.1f, 0.2f});
        inside.Interact();
        stage.Seconds(3);
        outside.Interact(); // no second ride
        // The use of the outside switch 3 seconds into the ride must not turn the car round: it
        // still reaches low + 3, where 2.999 leaves room for rounding.
        ASSERT_TRUE(stage.Within(5, [&] { return car.GetPosition().y > low + 2.999f; }));
        stage.Seconds(0.1);
        EXPECT_NEAR(stage.GetPosition().y, low + 3, 0.1f);
        // After the arrival the same switch is accepted again and sends the car down.
        outside.Interact();
        ASSERT_TRUE(stage.Within(7, [&] { return car.GetPosition().y < low + 0.001f; }));
        stage.Seconds(0.1);
        EXPECT_NEAR(stage.GetPosition().y, low, 0.1f);
    }

    TEST(PlatformsScript, LiftsForEverAndNeverLosesAPlatform)
    {
        Platforms stage;
        SceneObject& place = stage.Find("hazards/paternoster");
        SceneObject& platforms = *place.FindChild("Platforms");
        SceneObject& first = platforms.GetChild(0);
        // Waits until this platform is at the low end, so that the player boards with the way up
        // before him.
        ASSERT_TRUE(stage.Within(8, [&] { return first.GetPosition().y < 0; }));
        stage.FreePlayer(first.GetPosition() + Vector3::up * 0.1f);
        stage.Seconds(3);
        EXPECT_NEAR(stage.GetPosition().y, first.GetPosition().y + 0.08f, 0.15f) << "he rides along";
        stage.HidePlayer();
        // Looks at each platform once a second for 20 seconds. A height between -0.5 and 4.1 every
        // time means that a platform at the top is brought back to the bottom instead of rising
        // on.
        for (int i = 0; i < 20; ++i)
        {
            stage.Seconds(1);
            for (std::size_t child = 0; child < platforms.GetChildCount(); ++child)
            {
                const float height = platforms.GetChild(child).GetPosition().y;
                EXPECT_TRUE(height > -0.5f && height < 4.1f) << height;
            }
        }
    }

    TEST(LavitatePlatform, FloatsBetweenItsMarksWithItsRider)
    {
        Platforms stage;
        SceneObject& place = stage.Find("hazards/disc");
        SceneObject& disc = stage.Find("hazards/disc/platform");
        stage.FreePlayer(disc.GetPosition() + Vector3::up * 0.2f);
        // The largest distance over 20 looks of half a second is kept, because at a single look
        // the disc may just be passing near its place.
        float farthest = 0;
        for (int i = 0; i < 20; ++i)
        {
            stage.Seconds(0.5);
            farthest = std::max(farthest, Distance(disc.GetPosition(), place.GetPosition()));
            EXPECT_LT(Distance(stage.GetPosition(), disc.GetPosition()), 0.7f);
        }
        EXPECT_GT(farthest, 1);
        auto& platform = *disc.Find<LavitatePlatform>();
        platform.SetAvailableToMove(false);
        // Two steps go by before the resting position is read, so that a movement still under way
        // isn't counted; after that the position must stay exactly equal.
        stage.Step(2);
        const Vector3 rest = disc.GetPosition();
        stage.Seconds(1);
        EXPECT_EQ(disc.GetPosition(), rest);
    }
}
