#include "engine/render/Camera.h"
#include "game/devtools/TestLevel.h"
#include "game/devtools/TestPuzzle.h"
#include "game/player/PlayerControllerNew.h"
#include "game/skins/RenderCharacterUi.h"
#include "game/ui/shell/widgets/ImageEffects.h"
#include "tests/Allocations.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    TEST(TestScene, EverythingIsAtWork)
    {
        Journey journey("TestScene");
        SceneObject& walker = journey.Find("walker1");
        SceneObject& rider = journey.Find("rider");
        const float low = rider.GetPosition().y;
        journey.Until("the lift has carried its crate up", [&] { return rider.GetPosition().y > low + 1.5f; });
        journey.Until(
            "the door is open", [&] { return journey.Find("door1").Find<TestDoor>()->IsOpen(); }, 600);
        journey.Until(
            "somebody has come through it", [&] { return walker.GetPosition().x > 1; }, 1800);
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST(TestScene, TheWindowOpensAndShuts)
    {
        Journey journey("TestScene");
        EXPECT_FALSE(journey.Sees("Every control"));
        journey.Press("Controls");
        journey.WaitFor("Every control");
        journey.Press("Play");
        journey.TakePicture("Controls");
        journey.Press("Controls");
        journey.WaitUntilGone("Every control");
    }

    TEST(TestScene, TheBoardShowsItsEffects)
    {
        PlayerJourney journey;
        auto& player = journey.Get<PlayerControllerNew>();
        for (int visit = 0; visit < 2; ++visit)
        {
            player.SetPositionAndRotation({2, 0.1f, -8.6f}, Quaternion::Euler(0, 180, 0));
            journey.Step(60);
            EXPECT_NE(journey.Find<RenderCharacterUi>().CurrentCharacterSkin(), nullptr);
            EXPECT_TRUE(journey.Find<DrunkEffect>().GetObject().IsActive());
            player.SetPositionAndRotation({-10, 0.1f, 0}, {});
            journey.Step(60);
            EXPECT_FALSE(journey.Find<DrunkEffect>().GetObject().IsActive());
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST(TestScene, ThePuzzleIsSolvedByTaps)
    {
        PlayerJourney journey;
        journey.Get<PlayerControllerNew>().SetPositionAndRotation({-13, 0.1f, 4.6f}, {});
        journey.Step(10);
        journey.LookAt(journey.Find("puzzle/tray").GetPosition() + Vector3{0, 0.3f, 0});
        const auto tap = [&](const std::string& id)
        {
            const Vector3 place = journey.Find("puzzle/" + id).GetPosition() + Vector3{0, 0.03f, 0};
            const Vector3 screen = Camera::Main()->WorldToScreen(place);
            journey.Tap({screen.x, screen.y});
            journey.Step(3);
        };
        auto& puzzle = *journey.Find("puzzle").Find<TestPuzzle>();
        const Vector3 home = journey.Find("puzzle/red").GetPosition();
        tap("red");
        EXPECT_FALSE(journey.Find("puzzle/red").Find<TestPiece>()->IsSelected()) << "the wire isn't joined";
        tap("wireButton");
        journey.Step(30);
        for (const auto& [piece, cup] :
            {std::pair("red", "blueCup"), {"red", "tray"}, {"red", "redCup"}, {"gold", "goldCup"}, {"blue", "blueCup"}})
        {
            tap(piece);
            tap(cup);
            if (cup == std::string("tray"))
            {
                EXPECT_LT(Distance(journey.Find("puzzle/red").GetPosition(), home), 0.01f);
            }
            EXPECT_EQ(puzzle.IsSolved(), piece == std::string("blue"));
        }
        journey.TakePicture("Puzzle");
        const float before = journey.Find("puzzle/wheel").GetEulerAngles().z;
        journey.Step(240);
        EXPECT_NEAR(std::remainder(journey.Find("puzzle/wheel").GetEulerAngles().z, 360.f), -90, 0.1f);
        EXPECT_GT(std::abs(std::remainder(before + 90, 360.f)), 1);
    }

    TEST(TestScene, AtRestItAllocatesNothing)
    {
        if (!Allocations::CanCount())
            GTEST_SKIP();
        Journey journey("TestScene");
        journey.Press("Controls");
        for (const char* id :
            {"door1", "door2", "walker1", "walker2", "lift", "ball", "ring", "fountain", "player", "hunt"})
            journey.Find(id).SetActive(false);
        journey.Step(200);
        const long before = Allocations::GetCount();
        journey.Step(100);
        EXPECT_EQ(Allocations::GetCount() - before, 0);
    }

    TEST(TestScene, SameScriptSameFrames)
    {
        const auto play = []
        {
            Journey journey("TestScene", 7);
            journey.Step(200);
            std::string poses;
            for (const Transform* each : {&journey.Find("walker1"), &journey.Find("walker2"), &journey.Find("rider")})
                poses += Records::ToText(each->GetPosition());
            return poses;
        };
        EXPECT_EQ(play(), play());
    }
}
