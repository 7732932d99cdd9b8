#include "engine/scene/Scene.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

namespace
{
    struct Idler : Component
    {
        Ref<SceneObject> neighbour;
        void OnWake() override
        {
            StartRoutine(Breathe());
            Wait();
        }
        void OnFixedStep() override {}
        void OnFrame() override { GetObject().Rotate({0, 1, 0}); }
        void OnLate() override { GetObject().GetPosition(); }
        Routine Breathe()
        {
            for (;;)
            {
                co_await NextFrame();
                co_await EndOfFrame();
            }
        }
        Task<> Wait()
        {
            const Cancellation never;
            for (;;)
            {
                co_await Until([this] { return neighbour != nullptr; });
                co_await Seconds(0.05).Unless(never);
            }
        }
    };

    TEST(Frames, AnIdleFrameAllocatesNothing)
    {
        if (!Allocations::CanCount())
            GTEST_SKIP();
        FrameLoop loop;
        Container project;
        Scene scene(&project);
        for (int i = 0; i < 20; ++i)
            scene.Add("idler").Add<Idler>().neighbour = scene.Add("neighbour");
        scene.Open();
        for (int i = 0; i < 20; ++i)
            loop.Step(1.0 / 60);
        const long before = Allocations::GetCount();
        ASSERT_GT(before, 0);
        for (int i = 0; i < 100; ++i)
            loop.Step(1.0 / 60);
        EXPECT_EQ(Allocations::GetCount() - before, 0);
    }
}
