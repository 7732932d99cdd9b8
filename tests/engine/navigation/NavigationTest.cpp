#include "engine/base/Random.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace
{
    // Two rooms with a wall between them, a doorway in it, and a ledge beside them that only a link reaches.
    struct Rooms
    {
        FrameLoop loop;
        Scene scene{nullptr};
        SceneObject* door = nullptr;

        SceneObject& Box(const std::string& name, const Vector3& position, const Vector3& size)
        {
            SceneObject& object = scene.Add(name);
            object.SetPosition(position);
            object.Add<BoxCollider>().SetSize(size);
            return object;
        }
        Rooms()
        {
            Box("floor", {0, -0.5f, 0}, {20, 1, 10});
            Box("wall", {0, 1, -3}, {0.3f, 2, 4});
            Box("wall", {0, 1, 3}, {0.3f, 2, 4});
            Box("table", {5, 0.5f, 0}, {2, 1, 2});
            Box("ledge", {-15, 1, 0}, {6, 1, 6});
            door = &Box("door", {0, 1, 0}, {0.3f, 2, 2});
            door->Add<NavigationObstacle>().size = {0.6f, 2, 2};
            door->SetActive(false);
            SceneObject& link = scene.Add("link");
            link.SetPosition({-9, 0, 0});
            SceneObject& end = scene.Add("end");
            end.SetPosition({-13, 1.5f, 0});
            link.Add<NavigationLink>().SetEnd(end);
            scene.Add("surface").Add<NavigationSurface>();
            scene.Open();
        }
        ~Rooms() { scene.Close(); }
        void Step(int frames)
        {
            for (int i = 0; i < frames; ++i)
                loop.Step(0.02);
        }
        NavigationAgent& Agent(const Vector3& at)
        {
            SceneObject& object = scene.Add("agent");
            object.SetPosition(at);
            return object.Add<NavigationAgent>();
        }
    };

    TEST(Navigation, AgentsGoRoundThingsAndTrulyArrive)
    {
        Rooms rooms;
        NavigationAgent& agent = rooms.Agent({-8, 0, 3});
        ASSERT_TRUE(agent.IsOnMesh());
        const Vector3 goal{8, 0, 0};
        ASSERT_TRUE(agent.SetDestination(goal));
        EXPECT_TRUE(agent.IsPathPending());
        for (int i = 0; i < 600; ++i)
        {
            rooms.Step(1);
            const Vector3& at = agent.GetTransform().GetPosition();
            ASSERT_FALSE(at.x > 4 && at.x < 6 && std::abs(at.z) < 1) << "through the table";
        }
        Vector3 left = agent.GetTransform().GetPosition() - goal;
        left.y = 0;
        EXPECT_LT(left.Length(), 0.05f);
        EXPECT_EQ(agent.GetVelocity().Length(), 0);
        EXPECT_FALSE(agent.SetDestination({100, 0, 0}));
    }

    TEST(Navigation, FeetStayOnTheGroundWhereASlopeBegins)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        const auto add = [&](const Vector3& position, const Vector3& size, float slope = 0)
        {
            SceneObject& object = scene.Add("ground");
            object.SetPosition(position);
            object.SetEulerAngles({0, 0, slope});
            object.Add<BoxCollider>().SetSize(size);
        };
        add({-10, -0.1f, 0}, {20, 0.2f, 6});
        add({3, 1.5f - 0.1f, 0}, {6.708f, 0.2f, 6}, 26.565f);
        add({16, 2.9f, 0}, {20, 0.2f, 6});
        scene.Add("surface").Add<NavigationSurface>();
        scene.Open();
        SceneObject& walker = scene.Add("agent");
        walker.SetPosition({-8, 0, 0});
        ASSERT_TRUE(walker.Add<NavigationAgent>().SetDestination({14, 3, 0}));
        for (int i = 0; i < 600; ++i)
        {
            loop.Step(0.02);
            const Vector3& feet = walker.GetPosition();
            ASSERT_NEAR(feet.y, Physics::Raycast(feet + Vector3::up, {0, -1, 0}).point.y, 0.16f) << feet.x;
        }
        EXPECT_NEAR(walker.GetPosition().x, 14, 0.1f);
        scene.Close();
    }

    TEST(Navigation, DoorsCarve)
    {
        Rooms rooms;
        const Vector3 a{-5, 0, 0}, b{3, 0, 0};
        const float open = Navigation::CalculatePath(a, b).GetLength();
        EXPECT_NEAR(open, 8, 0.5f);
        rooms.door->SetActive(true);
        rooms.Step(5);
        EXPECT_EQ(Navigation::CalculatePath(a, b).status, PathStatus::Partial);
        rooms.door->SetActive(false);
        rooms.Step(5);
        EXPECT_NEAR(Navigation::CalculatePath(a, b).GetLength(), open, 0.1f);
    }

    TEST(Navigation, WhoStandsOnFurnitureIsNotLookedForUpstairs)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        const auto box = [&](const Vector3& position, const Vector3& size)
        {
            SceneObject& object = scene.Add("box");
            object.SetPosition(position);
            object.Add<BoxCollider>().SetSize(size);
            return &object;
        };
        box({0, -0.5f, 0}, {12, 1, 12});
        box({0, 2.5f, 0}, {12, 0.2f, 12});
        box({0, 0.6f, 0}, {1.6f, 1.2f, 1.6f})->Add<NavigationRoof>();
        scene.Add("surface").Add<NavigationSurface>();
        scene.Open();
        EXPECT_NEAR(Navigation::SamplePosition({0, 1.2f, 0}, 2).position.y, 0, 0.1f);
        EXPECT_NEAR(Navigation::SamplePosition({0, 2.5f, 0}, 2).position.y, 2.6f, 0.1f);
        scene.Close();
    }

    TEST(Navigation, WhatMovesBarsTheWayAndCarvesNothing)
    {
        Rooms rooms;
        rooms.door->SetActive(true);
        NavigationAgent& agent = rooms.Agent({-2, 0, 0});
        const auto move = [&](int frames)
        {
            for (int i = 0; i < frames; ++i)
            {
                rooms.door->SetPosition({0.01f * float(i % 2), 1, 0});
                rooms.Step(1);
                ASSERT_EQ(Navigation::CalculatePath({-5, 0, 0}, {3, 0, 0}).status, PathStatus::Complete) << i;
            }
        };
        agent.SetDestination({3, 0, 0});
        move(150);
        EXPECT_NEAR(agent.GetTransform().GetPosition().x, -0.3f - agent.radius, 0.1f);
        rooms.door->SetActive(false);
        rooms.Step(300);
        EXPECT_NEAR(agent.GetTransform().GetPosition().x, 3, 0.05f);
    }

    TEST(Navigation, DoorsStayShutWhenTheMeshIsBuiltAnew)
    {
        Rooms rooms;
        SceneObject& other = rooms.Box("other", {7, 0.5f, 4}, Vector3::one);
        other.Add<NavigationObstacle>();
        rooms.door->SetActive(true); // after the other, but before it in the scene
        rooms.scene.Find<NavigationSurface>()->Build();
        rooms.Step(5);
        EXPECT_EQ(Navigation::CalculatePath({-5, 0, 0}, {3, 0, 0}).status, PathStatus::Partial);
    }

    TEST(Navigation, LinksSurviveCarvingAndCanBeCrossedByHand)
    {
        Rooms rooms;
        rooms.door->SetActive(true);
        rooms.Step(5);
        rooms.door->SetActive(false);
        rooms.Step(5);
        NavigationAgent& agent = rooms.Agent({-7, 0, 0});
        agent.autoTraverseLinks = false;
        ASSERT_TRUE(agent.SetDestination({-15, 1.5f, 0}));
        rooms.Step(300);
        ASSERT_TRUE(agent.IsOnLink());
        EXPECT_EQ(agent.GetLink().area, Navigation::FindArea("Jump"));
        EXPECT_LT(Distance(agent.GetLink().end, {-13, 1.5f, 0}), 0.2f);
        agent.CompleteLink();
        rooms.Step(200);
        EXPECT_LT(std::abs(agent.GetTransform().GetPosition().x + 15), 0.05f);
    }

    TEST(Navigation, ARunnerRoundsCornersStepByStep)
    {
        Rooms rooms;
        NavigationAgent& agent = rooms.Agent({-1, 0, 4});
        agent.speed = 5;
        agent.SetDestination({1, 0, 4}); // round the end of the wall
        Vector3 before = agent.GetTransform().GetPosition();
        for (int i = 0; i < 200; ++i)
        {
            rooms.Step(1);
            const Vector3 at = agent.GetTransform().GetPosition();
            ASSERT_LT(Distance(at, before), 5 * 0.02f * 1.3f) << at.x << " " << at.z;
            before = at;
        }
        EXPECT_LT(agent.GetRemainingDistance(), 0.05f);
    }

    TEST(Navigation, ALinkMayBeginWhereOneStands)
    {
        Rooms rooms;
        NavigationAgent& agent = rooms.Agent({-9, 0, 0});
        agent.autoTraverseLinks = false;
        agent.SetDestination({-15, 1.5f, 0});
        rooms.Step(5);
        EXPECT_TRUE(agent.IsOnLink());
    }

    TEST(Navigation, AgentsPassEachOther)
    {
        Rooms rooms;
        NavigationAgent& first = rooms.Agent({-6, 0, 0});
        NavigationAgent& second = rooms.Agent({3, 0, 0});
        first.SetDestination({3, 0, 0});
        second.SetDestination({-6, 0, 0});
        float nearest = 100;
        for (int i = 0; i < 500; ++i)
        {
            rooms.Step(1);
            nearest
                = std::min(nearest, Distance(first.GetTransform().GetPosition(), second.GetTransform().GetPosition()));
        }
        EXPECT_GT(nearest, 0.4f);
        EXPECT_LT(first.GetRemainingDistance(), 0.05f);
        EXPECT_LT(second.GetRemainingDistance(), 0.05f);
    }

    TEST(Navigation, PeopleWaitAwayFromAShutDoor)
    {
        Rooms rooms;
        rooms.door->SetActive(true);
        rooms.Step(5);
        NavigationAgent& agent = rooms.Agent({-5, 0, 0});
        ASSERT_TRUE(agent.SetDestination({3, 0, 0}));
        rooms.Step(200);
        EXPECT_EQ(agent.GetPathStatus(), PathStatus::Partial);
        const Vector3 at = agent.GetTransform().GetPosition();
        EXPECT_LT(at.x, -0.3f - agent.radius + 0.05f);
        EXPECT_GT(at.x, -1.2f);
        EXPECT_NEAR(at.y, 0, 0.01f) << "feet on the floor";
    }

    TEST(Navigation, WhoeverADoorCatchesStepsAside)
    {
        Rooms rooms;
        NavigationAgent& agent = rooms.Agent({0.1f, 0, 0});
        rooms.Step(1);
        rooms.door->SetActive(true);
        Vector3 before = agent.GetTransform().GetPosition();
        for (int i = 0; i < 60; ++i)
        {
            rooms.Step(1);
            const Vector3 at = agent.GetTransform().GetPosition();
            ASSERT_LT(Distance(at, before), 0.05f) << "no leap";
            before = at;
        }
        EXPECT_GT(std::abs(before.x), 0.6f);
        rooms.door->Translate({0, 0, 6}); // the leaf slides away, switched on
        rooms.Step(1);
        EXPECT_EQ(Navigation::CalculatePath({-5, 0, 0}, {3, 0, 0}).status, PathStatus::Partial);
        rooms.Step(10);
        EXPECT_EQ(Navigation::CalculatePath({-5, 0, 0}, {3, 0, 0}).status, PathStatus::Complete);
    }

    TEST(Navigation, LinksOpenAndClose)
    {
        Rooms rooms;
        const Vector3 from{-5, 0, 0}, ledge{-15, 1.5f, 0};
        auto* link = rooms.scene.Find<NavigationLink>();
        for (const bool isOpen : {true, false, true})
        {
            link->SetEnabled(isOpen);
            EXPECT_EQ(
                Navigation::CalculatePath(from, ledge).status, isOpen ? PathStatus::Complete : PathStatus::Partial);
        }
        link->GetTransform().SetPosition({-9, 0, 3});
        link->SetEnabled(false);
        link->SetEnabled(true);
        const NavigationPath path = Navigation::CalculatePath(from, ledge);
        EXPECT_EQ(path.status, PathStatus::Complete);
        EXPECT_TRUE(std::any_of(path.corners.begin(), path.corners.end(),
            [](const Vector3& each) {
                return Distance(each, {-9, 0, 3}) < 0.2f;
            }));
    }

    TEST(Navigation, ADisabledAgentStaysWhereItIs)
    {
        Rooms rooms;
        NavigationAgent& agent = rooms.Agent({-5, 0, 0});
        agent.SetEnabled(false);
        agent.GetTransform().SetPosition({0, 7, 0});
        agent.Move({1, 0, 0});
        agent.CompleteLink();
        agent.ResetPath();
        EXPECT_FALSE(agent.Warp({3, 0, 0}));
        EXPECT_FALSE(agent.SetDestination({3, 0, 0}));
        EXPECT_EQ(agent.GetTransform().GetPosition(), (Vector3{0, 7, 0}));
    }

    // After somebody who hardly moves, through yards full of things: of two ways round one he has to stick to his.
    TEST(Navigation, AHunterGoesRoundThingsOnce)
    {
        struct Hunt
        {
            std::uint64_t yard;
            Vector3 from, to;
        };
        for (const Hunt& hunt : {Hunt{12, {13.1f, 0, -25.3f}, {-17, 0, -8.8f}},
                 {12, {24.2f, 0, -2.4f}, {-5.5f, 0, -25.3f}}, {19, {-31.6f, 0, 4.8f}, {3.1f, 0, -32.5f}}})
        {
            FrameLoop loop;
            Scene scene{nullptr};
            const auto box = [&](const Vector3& position, const Vector3& size, float turn)
            {
                SceneObject& object = scene.Add("thing");
                object.SetPosition(position);
                object.SetEulerAngles({0, turn, 0});
                object.Add<BoxCollider>().SetSize(size);
            };
            box({0, -0.5f, 0}, {70, 1, 70}, 0);
            Random::SetSeed(hunt.yard);
            for (int i = 0; i < 70; ++i)
            {
                const Vector3 position{Random::Range(-32.0f, 32.0f), 1, Random::Range(-32.0f, 32.0f)};
                const Vector3 size{Random::Range(0.5f, 7.0f), 2, Random::Range(0.5f, 4.0f)};
                box(position, size, i % 3 == 0 ? Random::Range(0.0f, 90.0f) : 0);
            }
            scene.Add("surface").Add<NavigationSurface>();
            scene.Open();
            SceneObject& hunter = scene.Add("hunter");
            hunter.SetPosition(hunt.from);
            auto& agent = hunter.Add<NavigationAgent>();
            const float way = Navigation::CalculatePath(hunt.from, hunt.to).GetLength();
            float walked = 0;
            while (Distance(hunter.GetPosition(), hunt.to) > 0.5f && walked < way * 1.2f)
            {
                const Vector3 before = hunter.GetPosition();
                agent.SetDestination(hunt.to + Vector3::right * (walked - std::floor(walked)) * 0.01f);
                loop.Step(0.02);
                const float step = Distance(hunter.GetPosition(), before);
                ASSERT_LT(step, 0.1f) << "a leap at " << before.x << " " << before.z;
                walked += step;
            }
            EXPECT_LT(walked, way * 1.2f) << "in yard " << hunt.yard;
            scene.Close();
        }
    }

    TEST(Navigation, SurvivesEverythingThatIsDoneToIt)
    {
        Random::SetSeed(5);
        Rooms rooms;
        std::vector<Ref<SceneObject>> things;
        const auto anywhere = [] {
            return Vector3{Random::Range(-16.0f, 11.0f), Random::Range(-1.0f, 2.0f), Random::Range(-5.0f, 5.0f)};
        };
        for (int i = 0; i < 1500; ++i)
        {
            if (i % 3 == 0)
                rooms.Step(1);
            std::erase_if(things, [](const auto& each) { return !each; });
            SceneObject* thing
                = things.empty() ? nullptr : things[std::size_t(Random::Range(0, int(things.size())))].Get();
            auto* agent = thing == nullptr ? nullptr : thing->Find<NavigationAgent>();
            switch (thing == nullptr || things.size() < 12 ? Random::Range(0, 3) : Random::Range(3, 11))
            {
                case 0:
                    things.emplace_back(rooms.Agent(anywhere()).GetObject());
                    break;
                case 1:
                    things.emplace_back(rooms.scene.Add("link"));
                    things.back()->SetPosition(anywhere());
                    things.back()->Add<NavigationLink>().SetEnd(rooms.Box("end", anywhere(), {1, 0.1f, 1}));
                    break;
                case 2:
                    things.emplace_back(rooms.Box("thing", anywhere(), Vector3::one));
                    things.back()->Add<NavigationObstacle>();
                    break;
                case 3:
                    thing->Destroy();
                    break;
                case 4:
                case 5:
                    thing->SetActive(!thing->IsActiveSelf());
                    break;
                case 6:
                    thing->SetPosition(anywhere());
                    break;
                case 7:
                    if (Random::Range(0, 20) == 0)
                        rooms.scene.Find<NavigationSurface>()->Build();
                    break;
                default:
                    if (agent == nullptr)
                        break;
                    agent->autoTraverseLinks = Random::Range(0, 2) == 0;
                    agent->SetDestination(anywhere());
                    if (Random::Range(0, 5) == 0)
                        agent->CompleteLink();
            }
            for (const auto& each : things)
                if (const Vector3 at = each ? each->GetPosition() : Vector3(); !(at.Length() < 100))
                    FAIL() << "lost after " << i;
        }
    }
}
