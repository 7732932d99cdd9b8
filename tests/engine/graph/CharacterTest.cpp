#include "engine/graph/CharacterNodes.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace
{
    // Walks between two posts until it sees the player, then goes to him.
    constexpr const char* guardGraph = R"({"variables": {"caught": false, "posts": null, "player": null},
        "nodes": {"start": {"GraphStartNode": {}}, "patrol": {"StateNode": {}}, "chase": {"StateNode": {}},
            "walk": {"PatrolTask": {"points": "$posts", "speed": 4}}, "rest": {"WaitNode": {"Seconds": 0.2}},
            "seen": {"UntilNode": {}}, "sees": {"CanSeeNode": {"target": "$player", "distance": 12, "angle": 60}},
            "run": {"MoveToObjectTask": {"target": "$player", "speed": 6, "keepDistance": 0.5}},
            "catch": {"SetVariableNode": {"Name": "caught", "Value": true}}},
        "flows": ["start > patrol", "patrol > walk", "walk.Success > rest > walk", "patrol > seen > chase > run",
            "run.Success > catch"],
        "values": ["sees > seen.Condition"]})";

    TEST(GraphCharacter, PatrolsUntilItSeesThePlayerThenCatchesHim)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        const auto add = [&](const char* name, const Vector3& position, const Vector3& size) -> SceneObject&
        {
            SceneObject& object = scene.Add(name);
            object.SetPosition(position);
            if (size.y > 0)
                object.Add<BoxCollider>().SetSize(size);
            return object;
        };
        add("floor", {0, -0.5f, 0}, {30, 1, 12});
        SceneObject& wall = add("wall", {3, 1.5f, 0}, {0.3f, 3, 6});
        const std::vector<Ref<SceneObject>> posts{add("post", {-8, 0, 0}, {}), add("post", {0, 0, 0}, {})};
        SceneObject& player = add("player", {8, 0, 0}, {});
        SceneObject& guard = add("guard", {-4, 0, 0}, {});
        auto& agent = guard.Add<NavigationAgent>();
        auto& runner = guard.Add<GraphRunner>();
        auto asset = std::make_shared<GraphAsset>();
        JsonReading reading;
        reading.isStrict = true;
        asset->document = JsonDocument::Parse(guardGraph, reading);
        Graph(*asset, reading);
        EXPECT_EQ(reading.problems, std::vector<std::string>());
        runner.SetGraph(asset);
        runner.variables.Set("posts", posts);
        runner.variables.Set("player", Ref<SceneObject>(player));
        scene.Add("surface").Add<NavigationSurface>();
        scene.Open();

        float west = 0, east = -10;
        for (int i = 0; i < 500; ++i)
        {
            loop.Step(0.02);
            west = std::min(west, guard.GetPosition().x);
            east = std::max(east, guard.GetPosition().x);
        }
        EXPECT_NEAR(west, -8, 0.3f);
        EXPECT_NEAR(east, 0, 0.3f) << "the wall hides the player";
        EXPECT_EQ(agent.speed, 4);

        wall.Destroy();
        bool isCaught = false;
        for (int i = 0; i < 500 && !isCaught; ++i)
        {
            loop.Step(0.02);
            runner.variables.Get("caught", isCaught);
        }
        EXPECT_TRUE(isCaught);
        EXPECT_LT(Distance(guard.GetPosition(), player.GetPosition()), 0.8f);
        scene.Close();
    }
}
