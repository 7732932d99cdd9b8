#include "engine/animation/Animator.h"
#include "engine/animation/Humanoid.h"
#include "engine/scene/Template.h"
#include "tests/Story.h"

namespace
{
    struct ReleaseListener : Component
    {
        void ThrowEvent() { Tell("release"); }
        void OnMiddleCarryInteractAnimation() { Tell("middle"); }
        BOOST_DESCRIBE_CLASS(ReleaseListener, (), (), (), (ThrowEvent, OnMiddleCarryInteractAnimation))
    };
    REGISTER_COMPONENT(ReleaseListener)

    struct StandInWorld
    {
        FrameLoop loop;
        Scene scene{nullptr};
        Animator* Add(SceneObject& object, const char* controller)
        {
            auto* animator = object.Find<Animator>();
            animator = animator == nullptr ? &object.Add<Animator>() : animator;
            animator->SetController(Assets::Load<AnimatorController>(controller));
            return animator;
        }
        void Step(float seconds)
        {
            for (float time = 0; time < seconds; time += 0.05f)
                loop.Step(0.05);
        }
    };

    TEST(StandIns, EveryTriggerOfACharacterShowsSomething)
    {
        for (const char* name : {"Ridazizu", "Policeman"})
        {
            StandInWorld world;
            world.scene.Open();
            Animator* animator = world.Add(Assets::Load<Template>("Humanoid")->Instantiate(world.scene), name);
            for (const AnimatorParameter& parameter : animator->GetParameters())
                if (parameter.kind == AnimatorParameter::Kind::Trigger)
                {
                    animator->SetTrigger(parameter.name);
                    world.Step(0.05f);
                    EXPECT_TRUE(animator->GetNextState()) << parameter.name;
                    EXPECT_GT(animator->GetNextState().length, 0.1f) << parameter.name;
                    EXPECT_FALSE(animator->GetBool(parameter.name)) << parameter.name;
                }
            animator->Play("JumpIntoPool");
            world.Step(1.3f);
            EXPECT_NEAR(animator->GetFloat("ForwardMovement"), 1, 0.01f);
            EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
        }
    }

    TEST(StandIns, ThePlayersHandsTakeCarryUseAndThrow)
    {
        StandInWorld world;
        SceneObject& player = world.scene.Add("player");
        SceneObject& held = player.AddChild("Camera").AddChild("HeldItems");
        player.Add<ReleaseListener>();
        world.scene.Open();
        Animator& hands = *world.Add(player, "PlayerItem");
        world.Step(0.1f);
        const float hidden = held.GetLocalPosition().y;
        hands.SetTrigger("Take");
        hands.SetBool("Carry", true);
        world.Step(1);
        EXPECT_TRUE(hands.GetState().IsName("Carry"));
        EXPECT_GT(held.GetLocalPosition().y, hidden + 0.3f);
        for (const char* trigger : {"ForceCarry", "CarryInteract", "MagnetInteract"})
            hands.SetTrigger(trigger);
        world.Step(2);
        EXPECT_EQ(Story(), "middle");
        EXPECT_TRUE(hands.GetState().IsName("Carry"));
        hands.SetTrigger("Throw");
        world.Step(0.5f);
        EXPECT_EQ(Story(), "release");
        hands.SetBool("Carry", false);
        world.Step(1);
        EXPECT_TRUE(hands.GetState().IsName("None"));
        EXPECT_EQ(Story(), "");
    }

    TEST(StandIns, ThePlayersBodyCrouchesJumpsAndTakesTheTablet)
    {
        StandInWorld world;
        world.scene.Open();
        SceneObject& man = Assets::Load<Template>("Humanoid")->Instantiate(world.scene);
        Animator& body = *world.Add(man, "Player");
        const SceneObject& head = *man.Find<Humanoid>()->GetBone(HumanBone::Head);
        world.Step(0.5f);
        const float height = head.GetPosition().y;
        body.SetBool("Sit", true);
        world.Step(0.5f);
        EXPECT_LT(head.GetPosition().y, height - 0.2f);
        body.SetTrigger("Jump");
        body.SetBool("Sit", false);
        world.Step(0.3f);
        EXPECT_TRUE(body.GetState().IsName("Jump"));
        world.Step(1.5f);
        EXPECT_TRUE(body.GetState().IsName("Move"));
        EXPECT_NEAR(head.GetPosition().y, height, 0.03f);
        body.SetTrigger("TakeTablet");
        world.Step(1.5f);
        EXPECT_TRUE(body.GetState(1).IsName("TakeTablet"));
        body.SetTrigger("HideTablet");
        world.Step(0.4f);
        EXPECT_TRUE(body.GetState(1).IsName("HideTablet"));
        world.Step(2.5f);
        EXPECT_TRUE(body.GetState(1).IsName("Free"));
    }
}
