#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Template.h"

#include <benchmark/benchmark.h>

namespace
{
    // A frame of people who walk, each with fingers: 52 bones.
    void AnimatedPeople(benchmark::State& state)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        scene.Open();
        const auto human = Assets::Load<Template>("Humanoid");
        for (int i = 0; i < int(state.range(0)); ++i)
            human->Instantiate(scene).Find<Animator>()->SetTrigger("walk");
        for (int i = 0; i < 30; ++i)
            loop.Step(0.02);
        for (auto _ : state)
            loop.Step(0.016);
    }
    BENCHMARK(AnimatedPeople)->Arg(10)->Arg(30)->Unit(benchmark::kMicrosecond);

    void RunningTweens(benchmark::State& state)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        scene.Open();
        for (int i = 0; i < int(state.range(0)); ++i)
            Tween::Move(scene.Add("thing"), {1, 2, 3}, 1e6f);
        for (auto _ : state)
            loop.Step(0.016);
    }
    BENCHMARK(RunningTweens)->Arg(200)->Unit(benchmark::kMicrosecond);
}
