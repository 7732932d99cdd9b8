#include "engine/animation/Tween.h"
#include "engine/scene/Scene.h"
#include "tests/Story.h"

namespace
{
    struct TweenWorld
    {
        FrameLoop loop;
        Scene scene{nullptr};
        SceneObject& box = scene.Add("box");
        void Step(int frames = 1)
        {
            for (int i = 0; i < frames; ++i)
                loop.Step(0.1);
        }
    };

    TEST(Tween, EndsExactlyAndThenCompletes)
    {
        TweenWorld world;
        const Tween tween = Tween::Move(world.box, {1, 2, 3}, 0.25f)
                                .OnComplete(
                                    [&] {
                                        Tell(world.box.GetPosition() == Vector3{1, 2, 3} ? "there" : "not");
                                    });
        Tween::Scale(world.box, {0, 0, 0}, 0).OnComplete([] { Tell("zero"); });
        world.Step();
        EXPECT_EQ(Story(), "zero");
        EXPECT_GT(world.box.GetPosition().x, 0.3f) << "the default eases out";
        world.Step(2);
        EXPECT_EQ(Story(), "there");
        EXPECT_TRUE(tween.IsComplete());
        EXPECT_EQ(Tween::GetCount(), 0u);
    }

    TEST(Tween, PauseDelayLoopsAndClocks)
    {
        TweenWorld world;
        float level = 0;
        const auto rise = [&](float seconds)
        {
            return Tween::To<float>(
                world.box, [&] { return level; }, [&](float value) { level = value; }, 1, seconds);
        };
        rise(0.2f).SetEase(Ease::Linear).SetDelay(0.2f).SetLoops(2, LoopType::Yoyo);
        world.Step(3);
        EXPECT_NEAR(level, 0.5f, 1e-4f);
        world.loop.SetTimeScale(0);
        world.Step(5);
        EXPECT_NEAR(level, 0.5f, 1e-4f);
        world.loop.SetTimeScale(1);
        world.Step(3);
        EXPECT_NEAR(level, 0, 1e-4f);

        world.loop.SetTimeScale(0);
        rise(0.1f).SetClock(TweenClock::Real);
        world.Step();
        EXPECT_EQ(level, 1);
    }

    TEST(Tween, KillingStopsWhereItStandsAndWakesWhoWaits)
    {
        TweenWorld world;
        const auto wait = [](Object&, Tween tween) -> Task<>
        {
            co_await tween.GetTask();
            Tell("woken");
        };
        wait(world.scene, Tween::Move(world.box, {10, 0, 0}, 1).SetId("a").OnComplete([] { Tell("never"); }));
        world.Step(5);
        const Vector3 place = world.box.GetPosition();
        Tween::Kill("a");
        world.Step(3);
        EXPECT_EQ(Story(), "woken");
        EXPECT_EQ(world.box.GetPosition(), place);

        SceneObject& doomed = world.scene.Add("doomed");
        Tween::Move(doomed, {1, 0, 0}, 1).OnComplete([] { Tell("never"); });
        doomed.Destroy();
        world.Step(15);
        EXPECT_EQ(Story(), "");
    }

    TEST(Tween, ColoursPathsAndSpeeds)
    {
        TweenWorld world;
        Color color;
        Tween::To<Color>(
            world.box, [&] { return color; }, [&](const Color& now) { color = now; }, {0, 1, 1, 0}, 0.2f)
            .SetEase(Ease::Linear);
        world.Step();
        EXPECT_NEAR(color.r, 0.5f, 1e-4f);
        EXPECT_NEAR(color.a, 0.5f, 1e-4f);

        float level = 0;
        const Tween rise = Tween::To<float>(
            world.box, [&] { return level; }, [&](float now) { level = now; }, 10, 0);
        rise.SetSpeed(50).SetEase(Ease::Linear);
        world.Step();
        EXPECT_NEAR(level, 5, 1e-3f);

        SceneObject& parent = world.scene.Add("parent");
        parent.SetPosition({100, 0, 0});
        SceneObject& ball = parent.AddChild("ball");
        Tween::Path(ball, {{0, 2, 0}, {4, 2, 0}}, 0, true).SetSpeed(20).SetEase(Ease::Linear);
        world.Step(2);
        EXPECT_GT(ball.GetLocalPosition().y, 1.9f);
        world.Step(1);
        EXPECT_EQ(ball.GetPosition(), Vector3(104, 2, 0));
    }

    TEST(Tween, SequencesRunInOrderAndRepeat)
    {
        TweenWorld world;
        Sequence sequence(world.box);
        sequence.Append(Tween::Move(world.box, {1, 0, 0}, 0.2f).OnComplete([] { Tell("moved"); }))
            .Join(Tween::Scale(world.box, {2, 2, 2}, 0.05f).OnComplete([] { Tell("scaled"); }))
            .AppendInterval(0.1f)
            .AppendCallback([] { Tell("called"); })
            .Append(Tween::RotateBy(world.box, {0, 720, 0}, 0.1f));
        sequence.SetLoops(2).OnComplete([] { Tell("done"); });
        world.Step(2);
        EXPECT_EQ(Story(), "scaled moved");
        world.Step(7);
        EXPECT_EQ(Story(), "called scaled moved called done");
        EXPECT_EQ(world.box.GetPosition(), (Vector3{1, 0, 0}));
    }

    TEST(Tween, SequencesOutliveWhatTheyMove)
    {
        TweenWorld world;
        SceneObject& doomed = world.scene.Add("doomed");
        const auto wait = [](Object&, Tween tween) -> Task<>
        {
            co_await tween.GetTask();
            Tell("woken");
        };
        const Tween child = Tween::Move(doomed, {1, 0, 0}, 1);
        wait(world.scene, child);
        Sequence sequence(world.box);
        sequence.Append(child).Append(Tween::Move(world.box, {0, 1, 0}, 0.2f));
        sequence.OnComplete([] { Tell("done"); });
        world.Step(3);
        doomed.Destroy();
        world.Step(10);
        EXPECT_EQ(world.box.GetPosition(), (Vector3{0, 1, 0}));
        EXPECT_EQ(Story(), "done woken");

        Sequence brief(world.box);
        brief.Append(Tween::Move(world.box, {1, 0, 0}, 0.1f).OnComplete([&] { Tween::Kill(world.box); }))
            .Append(Tween::Move(world.box, {2, 0, 0}, 0.1f));
        brief.OnComplete([] { Tell("never"); }).OnKill([] { Tell("killed"); });
        world.Step(5);
        EXPECT_EQ(Story(), "killed") << "from inside";
    }
}
