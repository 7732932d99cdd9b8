#include "engine/scene/Scene.h"
#include "tests/Story.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>

namespace
{
    thread_local long allocations = 0;
    void CountAllocation(const volatile void*, std::size_t) { ++allocations; }
    void IgnoreRelease(const volatile void*) {}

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
        [[maybe_unused]] static const int isCounting
            = __sanitizer_install_malloc_and_free_hooks(CountAllocation, IgnoreRelease);
        FrameLoop loop;
        Container project;
        Scene scene(&project);
        for (int i = 0; i < 20; ++i)
            scene.Add("idler").Add<Idler>().neighbour = scene.Add("neighbour");
        scene.Open();
        for (int i = 0; i < 20; ++i)
            loop.Step(1.0 / 60);
        const long before = allocations;
        ASSERT_GT(before, 0);
        for (int i = 0; i < 100; ++i)
            loop.Step(1.0 / 60);
        EXPECT_EQ(allocations - before, 0);
    }
}
#endif
