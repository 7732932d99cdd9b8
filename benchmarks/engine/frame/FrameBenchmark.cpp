#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

#include <benchmark/benchmark.h>

namespace
{
    struct Spinner : Component
    {
        float angle = 0;
        void OnFrame() override { GetObject().SetLocalRotation(Quaternion::Euler(0, ++angle, 0)); }
        Routine Breathe()
        {
            for (;;)
                co_await NextFrame();
        }
        Routine Blink()
        {
            for (;;)
                co_await Seconds(0.5);
        }
        Task<> Wait()
        {
            co_await Until([] { return false; });
        }
    };

    struct Wanderer : Component
    {
        void OnFrame() override
        {
            auto* agent = GetObject().Find<NavigationAgent>();
            if (figure != nullptr)
                figure->SetFloat("moveSpeed", agent->GetVelocity().Length() / 4);
            if (agent->HasPath() && agent->GetRemainingDistance() > 1)
                return;
            target = -target;
            agent->SetDestination(target);
        }
        Vector3 target;
        Animator* figure = nullptr;
    };

    // A busy level: 2,000 objects, 500 of them with a callback per frame, 300
    // bodies at rest and 50 moving, 30 walking agents, 200 tweens, 300 routines and
    // 100 waiting tasks; all that times the argument. The second argument: whether the agents are people, of 60
    // animated objects each.
    struct Level
    {
        Level(int times, bool hasPeople)
        {
            const float half = 30 * std::sqrt(float(times));
            SceneObject& floor = scene.Add("floor");
            floor.SetPosition({0, -0.5f, 0});
            floor.SetLocalScale({2 * half, 1, 2 * half});
            floor.Add<BoxCollider>();
            floor.Add<NavigationSurface>();
            auto place = [&, number = 0](float height) mutable
            {
                ++number;
                return Vector3(std::fmod(float(number) * 7.31f, 2 * half) - half, height,
                    std::fmod(float(number) * 3.77f, 2 * half) - half);
            };
            for (int i = 0; i < 500 * times; ++i)
                spinners.push_back(&scene.Add("spinner").Add<Spinner>());
            for (int i = 0; i < 350 * times; ++i)
            {
                SceneObject& body = scene.Add("body");
                body.SetPosition(place(i < 300 * times ? 0.1f : 1.0f));
                body.SetLocalScale({0.2f, 0.2f, 0.2f});
                body.Add<SphereCollider>();
                bodies.push_back(&body.Add<Rigidbody>());
            }
            for (int i = 0; i < 30 * times; ++i)
            {
                SceneObject& agent = scene.Add("agent");
                agent.SetPosition(place(0));
                agent.Add<NavigationAgent>();
                auto& wanderer = agent.Add<Wanderer>();
                wanderer.target = agent.GetPosition();
                if (!hasPeople)
                    continue;
                SceneObject& figure = Assets::Load<Template>("Humanoid")->Instantiate(scene, &agent);
                wanderer.figure = figure.Find<Animator>();
                wanderer.figure->SetController(Assets::Load<AnimatorController>("Player"));
            }
            for (int i = 0; i < (2000 - 880) * times; ++i)
                scene.Add("thing").SetPosition(place(0));
            scene.Open();
            for (int i = 0; i < 200 * times; ++i)
                Tween::LocalMove(spinners[i]->GetObject(), place(1), 2).SetLoops(-1, LoopType::Yoyo);
            for (int i = 0; i < 300 * times; ++i)
                spinners[i]->StartRoutine(i % 2 == 0 ? spinners[i]->Breathe() : spinners[i]->Blink());
            for (int i = 0; i < 100 * times; ++i)
                spinners[i]->Wait();
            for (int i = 0; i < 300; ++i)
                loop.Step(1.0 / 60); // until what rests has come to rest
        }
        void Step()
        {
            for (std::size_t i = bodies.size() * 6 / 7; i < bodies.size(); ++i)
                if (bodies[i]->GetVelocity().SquaredLength() < 1)
                    bodies[i]->SetVelocity({0, 4, 0});
            loop.Step(1.0 / 60);
        }

        FrameLoop loop;
        Scene scene{nullptr};
        std::vector<Spinner*> spinners;
        std::vector<Rigidbody*> bodies;
    };

    void FrameOfBusyLevel(benchmark::State& state)
    {
        Level level(int(state.range(0)), state.range(1) != 0);
        for (auto _ : state)
            level.Step();
        const auto agents = level.scene.FindAll<NavigationAgent>();
        state.counters["walking"] = double(std::count_if(agents.begin(), agents.end(),
            [](const NavigationAgent* agent) { return agent->GetVelocity().SquaredLength() > 0.01f; }));
        state.counters["moving"] = double(std::count_if(
            level.bodies.begin(), level.bodies.end(), [](const Rigidbody* body) { return !body->IsSleeping(); }));
    }
    BENCHMARK(FrameOfBusyLevel)->ArgsProduct({{1, 2}, {0, 1}})->Unit(benchmark::kMillisecond);
}
