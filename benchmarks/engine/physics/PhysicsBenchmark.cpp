#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

namespace
{
    // The furniture of a level: things that stand, things at rest on the floor, and things that keep hopping.
    constexpr int standing = 1000, resting = 300, hopping = 50;
    constexpr float side = 0.4f, step = 0.02f, hop = 4;

    Vector3 PlaceOf(int number)
    {
        const float space = 1.5f;
        const int columns = 40;
        return {(float(number % columns) - columns / 2) * space, side / 2, (float(number / columns) - 17) * space};
    }
    bool IsRound(int number) { return number % 2 == 1; }

    void StepThroughLayer(benchmark::State& state)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& floor = scene.Add("floor");
        floor.SetPosition({0, -0.5f, 0});
        floor.Add<BoxCollider>().SetSize({80, 1, 80});
        std::vector<Rigidbody*> hoppers;
        for (int i = 0; i < standing + resting + hopping; ++i)
        {
            SceneObject& thing = scene.Add("thing");
            thing.SetPosition(PlaceOf(i));
            if (IsRound(i))
                thing.Add<SphereCollider>().SetRadius(side / 2);
            else
                thing.Add<BoxCollider>().SetSize(Vector3::one * side);
            if (i < standing)
                continue;
            Rigidbody& body = thing.Add<Rigidbody>();
            if (i >= standing + resting)
                hoppers.push_back(&body);
        }
        scene.Open();
        const auto hopAndStep = [&]
        {
            for (Rigidbody* hopper : hoppers)
                if (hopper->GetVelocity().SquaredLength() < 0.5f)
                    hopper->SetVelocity({0, hop, 0});
            loop.Step(step);
        };
        for (int i = 0; i < 500; ++i)
            hopAndStep();
        for (auto _ : state)
            hopAndStep();
        state.counters["moving"] = double(
            std::count_if(hoppers.begin(), hoppers.end(), [](const Rigidbody* body) { return !body->IsSleeping(); }));
        scene.Close();
    }

    void StepBareBullet(benchmark::State& state)
    {
        btDefaultCollisionConfiguration configuration;
        btCollisionDispatcher dispatcher(&configuration);
        btDbvtBroadphase broadphase;
        btSequentialImpulseConstraintSolver solver;
        btDiscreteDynamicsWorld world(&dispatcher, &broadphase, &solver, &configuration);
        world.setGravity({0, -9.81f, 0});
        world.setForceUpdateAllAabbs(false);
        btBoxShape floorShape({40, 0.5f, 40}), box(btVector3(side, side, side) / 2);
        btSphereShape sphere(side / 2);
        std::vector<std::unique_ptr<btRigidBody>> bodies;
        const auto add = [&](btCollisionShape& shape, const Vector3& at, float mass)
        {
            btVector3 inertia(0, 0, 0);
            if (mass > 0)
                shape.calculateLocalInertia(mass, inertia);
            btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, &shape, inertia);
            info.m_startWorldTransform.setOrigin({at.x, at.y, at.z});
            info.m_friction = 0.6f;
            info.m_angularDamping = 0.05f;
            info.m_linearSleepingThreshold = 0.2f;
            info.m_angularSleepingThreshold = 0.5f;
            bodies.push_back(std::make_unique<btRigidBody>(info));
            world.addRigidBody(bodies.back().get());
        };
        add(floorShape, {0, -0.5f, 0}, 0);
        for (int i = 0; i < standing + resting + hopping; ++i)
            add(IsRound(i) ? static_cast<btCollisionShape&>(sphere) : box, PlaceOf(i), i < standing ? 0 : 1);
        const auto hopAndStep = [&]
        {
            for (std::size_t i = bodies.size() - hopping; i < bodies.size(); ++i)
                if (!bodies[i]->isActive() || bodies[i]->getLinearVelocity().length2() < 0.5f)
                {
                    bodies[i]->setLinearVelocity({0, hop, 0});
                    bodies[i]->activate(true);
                }
            world.stepSimulation(step, 0, step);
        };
        for (int i = 0; i < 500; ++i)
            hopAndStep();
        for (auto _ : state)
            hopAndStep();
        state.counters["moving"] = double(
            std::count_if(bodies.end() - hopping, bodies.end(), [](const auto& body) { return body->isActive(); }));
        for (const auto& body : bodies)
            world.removeRigidBody(body.get());
    }
    BENCHMARK(StepBareBullet)->Unit(benchmark::kMicrosecond);
    BENCHMARK(StepThroughLayer)->Unit(benchmark::kMicrosecond);
}
