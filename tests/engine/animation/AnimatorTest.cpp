#include "engine/animation/Animator.h"

#include "engine/scene/Scene.h"
#include "tests/Allocations.h"
#include "tests/ContentFolder.h"
#include "tests/Story.h"

namespace
{
    // Hears what clips call.
    struct ClipListener : Component
    {
        void Release() { Tell("release"); }
        void Say(std::string text) { Tell(text); }
        void Toggle(const CallValue& value) { Tell(value.text + std::to_string(int(value.number))); }
        void GoAway() { GetObject().Destroy(); }
        float brightness = 1;
        void OnAnimated() override { ++changes; }
        int changes = 0;
        BOOST_DESCRIBE_CLASS(ClipListener, (), (brightness), (), (Release, Say, Toggle, GoAway))
    };
    REGISTER_COMPONENT(ClipListener)

    // An arm whose x tells which clip poses it: Stand 0, Walk 1, Wave 5.
    struct AnimatorWorld
    {
        AnimatorWorld()
        {
            content.Write("clips/Stand.json",
                R"({"isLooping": true, "length": 1, "targets": {"Arm": {"position": [[0, 0, 0, 0]]}}})");
            content.Write(
                "clips/Walk.json", R"({"isLooping": true, "length": 1, "targets": {"Arm": {"position": [[0, 1, 0, 0]]}},
                "events": [{"time": 0.5, "call": "Say", "text": "step"}]})");
            content.Write("clips/Wave.json", R"({"length": 1, "targets": {"Arm": {"position": [[0, 5, 0, 0]]}},
                "parameters": {"lift": {"linear": [[0, 0], [1, 1]]}},
                "events": [{"time": 0, "call": "Toggle", "text": "hat", "number": 1}, {"time": 1, "call": "Release"}]})");
            content.Write("animators/Body.json", R"({
                "floats": {"speed": 0, "lift": 0}, "bools": {"isTired": false}, "triggers": ["wave", "stand"],
                "layers": [{"name": "Base", "states": [
                    {"name": "Move", "tag": "calm", "blendBy": "speed", "enter": "stand",
                     "clips": [{"at": 0, "clip": "Stand"}, {"at": 2, "clip": "Walk"}]},
                    {"name": "Wave", "clip": "Wave", "enter": "wave & !isTired", "seconds": 0.4,
                     "next": [{"state": "Move", "at": 1, "seconds": 0}]}]}]})");
            body.Add<ClipListener>();
            animator = &body.Add<Animator>();
            scene.Open();
            animator->SetController(Assets::Load<AnimatorController>("Body"));
        }
        void Step(int frames = 1)
        {
            for (int i = 0; i < frames; ++i)
                loop.Step(0.1);
        }
        float Arm() const { return arm.GetLocalPosition().x; }

        ContentFolder content;
        FrameLoop loop;
        Scene scene{nullptr};
        SceneObject& body = scene.Add("body");
        SceneObject& arm = body.AddChild("Shoulder").AddChild("Arm");
        Animator* animator = nullptr;
    };

    TEST(Animator, BlendsClipsByAParameterAndStatesOverTime)
    {
        AnimatorWorld world;
        world.Step();
        EXPECT_FLOAT_EQ(world.Arm(), 0);
        world.animator->SetFloat("speed", 0.5f);
        world.Step();
        EXPECT_FLOAT_EQ(world.Arm(), 0.25f);
        world.animator->SetFloat("speed", 0);
        world.animator->SetTrigger("wave");
        world.Step();
        EXPECT_TRUE(world.animator->GetNextState().IsName("Wave"));
        EXPECT_FLOAT_EQ(world.animator->GetNextState().length, 1);
        EXPECT_TRUE(world.animator->GetState().IsTag("calm"));
        EXPECT_EQ(world.animator->GetPlayingClips().size(), 2u);
        world.Step(2);
        EXPECT_NEAR(world.Arm(), 2.5f, 1e-4f);
        world.Step(2);
        EXPECT_FLOAT_EQ(world.Arm(), 5);
        EXPECT_TRUE(world.animator->GetState().IsName("Base.Wave"));
        EXPECT_FALSE(world.animator->GetNextState());
        EXPECT_EQ(world.animator->GetPlayingClips().size(), 1u);
        story.clear();
    }

    TEST(Animator, TriggersWaitForTheirTransition)
    {
        AnimatorWorld world;
        world.animator->SetBool("isTired", true);
        world.animator->SetTrigger("wave");
        world.Step(5);
        EXPECT_TRUE(world.animator->GetState().IsName("Move"));
        world.animator->SetBool("isTired", false);
        world.Step();
        EXPECT_TRUE(world.animator->GetNextState().IsName("Wave"));
        EXPECT_FALSE(world.animator->GetBool("wave"));

        world.animator->SetTrigger("wave");
        world.animator->SetTrigger("stand");
        world.animator->ResetTriggers();
        world.Step(5);
        EXPECT_TRUE(world.animator->GetState().IsName("Wave"));
        story.clear();
    }

    TEST(Animator, ABrokenOffBlendGoesOnFromWhereItStands)
    {
        AnimatorWorld world;
        world.animator->SetTrigger("wave");
        world.Step(3);
        const float half = world.Arm();
        EXPECT_NEAR(half, 2.5f, 0.01f);
        world.animator->SetTrigger("stand");
        world.Step();
        EXPECT_FLOAT_EQ(world.Arm(), half + 1.25f) << "the last moment of the old blend";
        EXPECT_TRUE(world.animator->GetNextState().IsName("Move"));
        world.Step();
        EXPECT_NEAR(world.Arm(), (half + 1.25f) / 2, 0.01f);
        world.Step();
        EXPECT_FLOAT_EQ(world.Arm(), 0);
        story.clear();
    }

    TEST(Animator, ClipEventsComeOncePerPassage)
    {
        AnimatorWorld world;
        world.animator->SetFloat("speed", 2);
        world.Step(21);
        EXPECT_EQ(Story(), "step step");
        world.animator->Play("Wave");
        world.Step(13);
        EXPECT_EQ(Story(), "hat1 release");
        EXPECT_TRUE(world.animator->GetState().IsName("Move"));
        EXPECT_FLOAT_EQ(world.animator->GetFloat("lift"), 1) << "the clip has driven it";

        world.content.Write(
            "clips/Last.json", R"({"events": [{"time": 0.1, "call": "GoAway"}, {"time": 0.1, "call": "Release"}]})");
        world.content.Write("animators/Last.json", R"({"layers": [{"states": [{"name": "Last", "clip": "Last"}]}]})");
        Assets::SetRoot(world.content.path);
        world.animator->SetController(Assets::Load<AnimatorController>("Last"));
        world.Step(3);
        EXPECT_EQ(Story(), "") << "the object destroyed itself";
    }

    TEST(Animator, DisabledItHoldsAndSwitchedOffItBeginsAnew)
    {
        AnimatorWorld world;
        world.animator->SetFloat("speed", 1);
        world.animator->Play("Wave");
        world.Step(2);
        const float time = world.animator->GetState().normalizedTime;
        world.animator->SetEnabled(false);
        world.animator->SetTrigger("stand");
        world.Step(3);
        EXPECT_FLOAT_EQ(world.Arm(), 5);
        EXPECT_FLOAT_EQ(world.animator->GetState().normalizedTime, time);
        world.animator->SetEnabled(true);
        world.Step();
        EXPECT_TRUE(world.animator->GetNextState().IsName("Move"));

        world.loop.SetTimeScale(0);
        world.Step(5);
        EXPECT_TRUE(world.animator->GetNextState().IsName("Move"));
        world.animator->clock = AnimationClock::Real;
        world.Step(5);
        EXPECT_TRUE(world.animator->GetState().IsName("Move"));

        world.animator->Play("Wave");
        world.body.SetActive(false);
        world.body.SetActive(true);
        EXPECT_TRUE(world.animator->GetState().IsName("Move"));
        EXPECT_EQ(world.animator->GetFloat("speed"), 0);
        story.clear();
    }

    TEST(Animator, AClipCanBeReplaced)
    {
        AnimatorWorld world;
        world.animator->SetClip("Stand", Assets::Load<AnimationClip>("Wave"));
        world.Step();
        EXPECT_FLOAT_EQ(world.Arm(), 5);
        world.animator->SetClip("Stand", nullptr);
        world.Step();
        EXPECT_FLOAT_EQ(world.Arm(), 0);
        world.animator->SetFloat("sped", 1);
        world.animator->SetFloat("sped", 1);
        world.animator->SetController(nullptr);
        world.animator->SetTrigger("wave");
        world.Step();
        EXPECT_EQ(Log::TakeProblems().size(), 1u) << "the wrong name, once";
        story.clear();
    }

    TEST(Animator, LayersMoveWhatTheirMaskAllows)
    {
        AnimatorWorld world;
        SceneObject& leg = world.body.AddChild("Leg");
        leg.SetLocalPosition({3, 0, 0});
        world.content.Write("clips/All.json", R"({"targets": {
            "Arm": {"offset": [[0, 4, 0, 0]], "rotation": [[0, 0, 90, 0]]}, "Leg": {"position": [[0, 9, 0, 0]]},
            "": {"ClipListener.brightness": [[0, 0.5]]}}})");
        world.content.Write("animators/Two.json", R"({"layers": [
            {"states": [{"name": "Stand", "clip": "Stand"}]},
            {"name": "Arms", "mask": ["Shoulder"], "weight": 0.5, "states": [{"name": "All", "clip": "All"}]},
            {"name": "Light", "mask": [""], "weight": 0, "states": [{"name": "All", "clip": "All"}]}]})");
        Assets::SetRoot(world.content.path);
        world.animator->SetController(Assets::Load<AnimatorController>("Two"));
        world.Step();
        EXPECT_FLOAT_EQ(world.Arm(), 2);
        EXPECT_NEAR(Angle(world.arm.GetLocalRotation(), Quaternion()), 45, 0.1f);
        EXPECT_FLOAT_EQ(leg.GetLocalPosition().x, 3);
        ClipListener& light = *world.body.Find<ClipListener>();
        EXPECT_EQ(light.brightness, 1);
        world.animator->SetLayerWeight(2, 1);
        world.Step(5);
        EXPECT_EQ(light.brightness, 0.5f);
        EXPECT_EQ(light.changes, 1);
        EXPECT_FLOAT_EQ(leg.GetLocalPosition().x, 9);
    }

    TEST(Animator, TravellingClipsTakeTheObjectAlong)
    {
        AnimatorWorld world;
        world.content.Write(
            "clips/Go.json", R"({"isLooping": true, "motion": {"linear": [[0, 0, 0, 0], [1, 0, 0, 2]]}})");
        world.content.Write("animators/Go.json", R"({"layers": [{"states": [{"name": "Go", "clip": "Go"}]}]})");
        Assets::SetRoot(world.content.path);
        world.body.SetEulerAngles({0, 90, 0});
        world.animator->SetController(Assets::Load<AnimatorController>("Go"));
        world.Step(3);
        EXPECT_EQ(world.body.GetPosition(), Vector3());
        world.animator->appliesMotion = true;
        world.animator->clock = AnimationClock::Fixed;
        world.Step(15);
        EXPECT_NEAR(world.body.GetPosition().x, 3, 1e-3f);
    }

    TEST(Animator, AtWorkItAllocatesNothing)
    {
        if (!Allocations::CanCount())
            GTEST_SKIP();
        AnimatorWorld world;
        world.animator->SetFloat("speed", 0.5f);
        world.Step(6); // past the event
        const long before = Allocations::GetCount();
        world.Step(3);
        EXPECT_EQ(Allocations::GetCount(), before);
        story.clear();
    }

    TEST(Animator, MistakesInControllersAndClipsAreReported)
    {
        const ContentFolder content;
        content.Write("clips/Bad.json",
            R"({"targets": {"Arm": {"Lihgt.intensity": [[0, 1]], "scale": [[0, 1]], "rotation": [[1, 0, 0, 0], [0, 0, 0, 0]]}}})");
        content.Write("animators/Bad.json", R"({"bools": {"isOpen": false}, "layers": [{"states": [
            {"name": "Shut", "enter": "!isOpne", "next": [{"state": "Ajar", "when": "isOpen = x"}]}]}]})");
        const auto check = []<class T>(std::type_identity<T>)
        {
            for (const Assets::Kind& kind : Assets::Kinds())
                if (kind.type == &typeId<T>)
                    return Assets::Check(kind, "Bad").size();
            return std::size_t(0);
        };
        EXPECT_EQ(check(std::type_identity<AnimationClip>()), 3u);
        EXPECT_EQ(check(std::type_identity<AnimatorController>()), 3u);
    }
}
