#include "engine/graph/Graph.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace
{
    constexpr const char* seekGraph = R"({"variables": {"end": ""},
        "nodes": {"start": {"GraphStartNode": {}}, "seek": {"ImprovedSeek": {"target": "$goal", "speed": 8}},
            "done": {"SetVariableNode": {"Name": "end", "Value": "there"}},
            "lost": {"SetVariableNode": {"Name": "end", "Value": "lost"}}},
        "flows": ["start > seek", "seek.Success > done", "seek.Failure > lost"], "values": []})";

    TEST(ImprovedSeek, GoesToTheNearestGroundOfWhatStandsBesideIt)
    {
        for (const auto& [distance, end] : {std::pair(6.0f, "there"), std::pair(9.0f, "lost")})
        {
            FrameLoop loop;
            Scene scene(nullptr);
            SceneObject& floor = scene.Add("floor");
            floor.SetPosition({0, -0.5f, 0});
            floor.Add<BoxCollider>().SetSize({20, 1, 10});
            SceneObject& goal = scene.Add("goal");
            goal.SetPosition({10 + distance, 0, 0});
            SceneObject& seeker = scene.Add("seeker");
            seeker.Add<NavigationAgent>();
            auto& runner = seeker.Add<GraphRunner>();
            auto asset = std::make_shared<GraphAsset>();
            JsonReading reading;
            asset->document = JsonDocument::Parse(seekGraph, reading);
            runner.SetGraph(asset);
            runner.variables.Set("goal", Ref<SceneObject>(goal));
            runner.variables.Set("end", std::string());
            scene.Add("surface").Add<NavigationSurface>();
            scene.Open();
            for (int i = 0; i < 200; ++i)
                loop.Step(0.02);
            std::string reached;
            runner.variables.Get("end", reached);
            EXPECT_EQ(reached, end);
            scene.Close();
        }
    }
}
