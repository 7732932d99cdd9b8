#include "game/devtools/TestLevel.h"
#include "tests/Allocations.h"
#include "tests/journeys/Journey.h"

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
