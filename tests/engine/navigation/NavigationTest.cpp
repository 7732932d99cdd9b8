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
}
