#include "engine/animation/Humanoid.h"

#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace
{
    TEST(Humanoid, HandsReachForTheirGoals)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& man = scene.Add("man");
        man.SetPosition({5, 0, 5});
        man.SetEulerAngles({0, 70, 0});
        SceneObject& upper = man.AddChild("LeftUpperArm");
        upper.SetLocalPosition({-0.2f, 1.4f, 0});
        SceneObject& lower = upper.AddChild("LeftLowerArm");
        lower.SetLocalPosition({0, -0.3f, 0});
        SceneObject& hand = lower.AddChild("LeftHand");
        hand.SetLocalPosition({0, -0.25f, 0});
        Humanoid& humanoid = man.Add<Humanoid>();
        scene.Open();
        const Vector3 shoulder = upper.GetPosition();

        const auto reach = [&](const Vector3& local, float weight)
        {
            const Vector3 goal = man.TransformPoint(local);
            const Quaternion turn = Quaternion::Euler(10, 20, 30);
            humanoid.placingHands.Add(&humanoid,
                [&humanoid, goal, turn, weight]
                {
                    humanoid.SetHandPosition(HumanHand::Left, goal, weight);
                    humanoid.SetHandRotation(HumanHand::Left, turn);
                });
            loop.Step(0.02);
            EXPECT_EQ(hand.GetRotation(), turn);
            EXPECT_EQ(upper.GetPosition(), shoulder);
            EXPECT_NEAR(Distance(lower.GetPosition(), shoulder), 0.3f, 1e-4f);
            EXPECT_NEAR(Distance(hand.GetPosition(), lower.GetPosition()), 0.25f, 1e-4f);
            return Distance(hand.GetPosition(), goal);
        };
        EXPECT_NEAR(reach({-0.1f, 1.3f, 0.35f}, 1), 0, 1e-3f);
        EXPECT_LT(lower.GetPosition().y, shoulder.y) << "the elbow hangs";
        EXPECT_NEAR(reach({-0.2f, 1.4f, 2}, 1), 1.45f, 1e-3f) << "as far as the arm is long";
        EXPECT_GT(reach({-0.2f, 1.2f, 0.2f}, 0.5f), 0.1f) << "half the way";
        EXPECT_EQ(humanoid.GetBone(HumanBone::LeftLowerArm), &lower);
        EXPECT_EQ(humanoid.GetBone(HumanBone::RightHand), nullptr);
    }
}
