#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace
{
    void ExpectNear(const Vector3& is, const Vector3& wanted)
    {
        EXPECT_LT(Distance(is, wanted), 1e-3f) << is.x << " " << is.y << " " << is.z;
    }

    TEST(Transform, LeftHandedAxesAndEulerOrder)
    {
        ExpectNear(Quaternion::Euler(0, 90, 0) * Vector3::forward, Vector3::right);
        ExpectNear(Quaternion::Euler(90, 0, 0) * Vector3::forward, -Vector3::up);
        ExpectNear(Quaternion::Euler(0, 0, 90) * Vector3::right, Vector3::up);
        for (const Vector3 degrees : {Vector3{30, 40, 50}, {350, 200, 10}, {90, 30, 0}, {270, 30, 0}, {0, 359, 1}})
        {
            ExpectNear(Quaternion::Euler(degrees).EulerAngles(), degrees);
            const Quaternion turn = Quaternion::Euler(degrees);
            ExpectNear(Quaternion::LookRotation(turn * Vector3::forward, turn * Vector3::up) * Vector3::right,
                turn * Vector3::right);
        }
    }

    TEST(Transform, ChildrenFollowAndReparentingKeepsTheWorldPose)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& parent = scene.Add("parent");
        SceneObject& child = parent.AddChild("child");
        parent.SetPosition({10, 0, 0});
        parent.SetEulerAngles({0, 90, 0});
        parent.SetLocalScale({2, 2, 2});
        child.SetLocalPosition({0, 1, 3});
        ExpectNear(child.GetPosition(), {16, 2, 0});
        ExpectNear(parent.InverseTransformPoint(child.GetPosition()), {0, 1, 3});
        const unsigned version = child.GetVersion();
        parent.SetPosition({0, 0, 0});
        EXPECT_NE(child.GetVersion(), version);
        ExpectNear(child.GetPosition(), {6, 2, 0});

        child.SetParent(nullptr);
        ExpectNear(child.GetPosition(), {6, 2, 0});
        ExpectNear(child.GetLocalScale(), {2, 2, 2});
        child.SetParent(&parent, false);
        ExpectNear(child.GetLocalPosition(), {6, 2, 0});
        EXPECT_THROW(parent.SetParent(&child), std::logic_error);

        parent.SetLocalScale({1, 1, 0}); // flat UI
        ExpectNear(parent.InverseTransformPoint({0, 1, 7}), {-7, 1, 0});
    }
}
