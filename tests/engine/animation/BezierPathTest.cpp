#include "engine/animation/BezierPath.h"

#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace
{
    TEST(BezierPath, LengthPointAndRotationAtADistance)
    {
        const VertexPath path(BezierCurve::Through({{0, 0, 0}, {0, 0, 4}, {0, 0, 10}}));
        EXPECT_NEAR(path.GetLength(), 10, 1e-3f);
        struct Case
        {
            float distance;
            PathEnd end;
            float z;
        };
        for (const Case& each : {Case{3, PathEnd::Stop, 3}, {-1, PathEnd::Stop, 0}, {99, PathEnd::Stop, 10},
                 {12, PathEnd::Loop, 2}, {-1, PathEnd::Loop, 9}, {12, PathEnd::PingPong, 8}, {-3, PathEnd::PingPong, 3},
                 {23, PathEnd::PingPong, 3}})
            EXPECT_NEAR(path.GetPointAtDistance(each.distance, each.end).z, each.z, 1e-3f) << each.distance;
        EXPECT_EQ(path.GetPointAtDistance(1e6f), path.GetPoint(path.GetPointCount() - 1));
        EXPECT_EQ(path.GetRotationAtDistance(5), Quaternion());
    }

    TEST(BezierPath, ACircleIsRoundAndUpright)
    {
        const VertexPath path(BezierCurve::Through({{5, 0, 0}, {0, 0, 5}, {-5, 0, 0}, {0, 0, -5}}, true));
        EXPECT_NEAR(path.GetLength(), 31.4f, 0.7f);
        for (float distance = 0; distance < path.GetLength(); distance += 1)
        {
            EXPECT_NEAR(path.GetPointAtDistance(distance).Length(), 5, 0.15f);
            const Quaternion rotation = path.GetRotationAtDistance(distance);
            EXPECT_NEAR((rotation * Vector3::up).y, 1, 1e-3f);
            EXPECT_NEAR(Dot(rotation * Vector3::forward, path.GetPointAtDistance(distance)), 0, 0.8f);
        }
    }

    TEST(BezierPath, ControlPointsStayInLine)
    {
        BezierCurve curve{{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0}, {4, 0, 0}, {5, 0, 0}, {6, 0, 0}}};
        EXPECT_EQ(curve.GetAnchorCount(), 3u);
        curve.SetPoint(4, {3, 2, 0});
        EXPECT_EQ(curve.points[2], Vector3(3, -1, 0));
        curve.SetPoint(3, {3, 1, 0});
        EXPECT_EQ(curve.points[2], Vector3(3, 0, 0));
        EXPECT_EQ(curve.points[4], Vector3(3, 3, 0));
        curve.SetPoint(0, {-1, 0, 0});
        EXPECT_EQ(curve.points[1], Vector3(0, 0, 0));
    }

    TEST(BezierPath, AMoverFollowsAPathThatMoves)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& rail = scene.Add("rail");
        BezierPath& path = rail.Add<BezierPath>();
        path.SetCurve(BezierCurve::Through({{0, 0, 0}, {0, 0, 10}}));
        SceneObject& cart = scene.Add("cart");
        PathMover& mover = cart.Add<PathMover>();
        mover.path = path;
        mover.speed = 20;
        mover.end = PathEnd::PingPong;
        scene.Open();
        loop.Step(0.1);
        EXPECT_NEAR(cart.GetPosition().z, 2, 1e-3f);
        rail.SetPosition({7, 0, 0});
        loop.Step(0.1);
        EXPECT_EQ(cart.GetPosition(), Vector3(7, 0, 4));
        for (int i = 0; i < 4; ++i)
            loop.Step(0.1);
        EXPECT_NEAR(cart.GetPosition().z, 8, 1e-3f);
    }
}
