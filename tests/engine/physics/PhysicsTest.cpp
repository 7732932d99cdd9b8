#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "tests/Story.h"

namespace
{
    struct Sensor : Component
    {
        void OnTriggerEnter(Collider& other) override { Tell(GetObject().name + "+" + other.GetObject().name); }
        void OnTriggerExit(Collider& other) override { Tell(GetObject().name + "-" + other.GetObject().name); }
        void OnContact(const Contact& contact) override
        {
            Tell(GetObject().name + "x" + contact.object.name
                + std::to_string(int(std::round(contact.relativeVelocity.Length()))));
        }
    };

    struct PhysicsScene
    {
        FrameLoop loop;
        Scene scene{nullptr};
        PhysicsScene() { scene.Open(); }
        ~PhysicsScene() { scene.Close(); }
        void Step(int steps = 1)
        {
            for (int i = 0; i < steps; ++i)
                loop.Step(0.02);
        }
        SceneObject& Box(const std::string& name, const Vector3& position, const Vector3& size = Vector3::one)
        {
            SceneObject& object = scene.Add(name);
            object.SetPosition(position);
            object.Add<BoxCollider>().SetSize(size);
            return object;
        }
        Rigidbody& Falling(const std::string& name, const Vector3& position)
        {
            return Box(name, position).Add<Rigidbody>();
        }
        SceneObject& Floor() { return Box("floor", {0, -0.5f, 0}, {50, 1, 50}); }
    };

    TEST(Physics, ThingsFallRestAndSleep)
    {
        PhysicsScene world;
        world.Floor();
        Rigidbody& box = world.Falling("box", {0, 3, 0});
        box.GetObject().Add<Sensor>();
        world.Step(20);
        EXPECT_NEAR(box.GetVelocity().y, -9.81f * 0.4f, 0.3f);
        world.Step(200);
        EXPECT_NEAR(box.GetObject().GetPosition().y, 0.5f, 0.03f);
        EXPECT_TRUE(box.IsSleeping());
        EXPECT_EQ(box.GetVelocity().Length(), 0);
        EXPECT_EQ(Story(), "boxxfloor7");

        box.SetVelocity({0, 5, 0});
        world.Step(2);
        EXPECT_GT(box.GetObject().GetPosition().y, 0.55f);
        box.GetObject().SetPosition({10, 5, 0});
        world.Step(1);
        EXPECT_NEAR(box.GetObject().GetPosition().x, 10, 0.01f);
        EXPECT_GT(box.GetVelocity().y, 3) << "moving it by code keeps its velocity";
    }

    TEST(Physics, TriggersTellBothAndOnlyRealExits)
    {
        PhysicsScene world;
        SceneObject& zone = world.Box("zone", {0, 0, 0}, {2, 2, 2});
        zone.Find<Collider>()->SetTrigger(true);
        zone.Add<Sensor>();
        SceneObject& guest = world.Box("guest", {5, 0, 0});
        guest.Add<Sensor>();
        world.Step();
        EXPECT_EQ(Story(), "");
        guest.SetPosition({0.5f, 0, 0}); // neither has a body
        world.Step(3);
        EXPECT_EQ(Story(), "zone+guest guest+zone");
        guest.SetPosition({5, 0, 0});
        world.Step();
        EXPECT_EQ(Story(), "zone-guest guest-zone");
        guest.SetPosition({0, 0, 0});
        world.Step();
        Story();
        guest.SetActive(false);
        world.Step();
        EXPECT_EQ(Story(), "") << "no exit for what is switched off";
        guest.SetActive(true);
        world.Step();
        EXPECT_EQ(Story(), "zone+guest guest+zone");
        Rigidbody& body = guest.Add<Rigidbody>();
        body.SetGravity(false);
        world.Step(2);
        Story();
        body.SetKinematic(true);
        world.Step();
        EXPECT_EQ(Story(), "zone+guest guest+zone") << "a switched body enters anew, without an exit";
        zone.SetLocalScale({0, 0, 0});
        world.Step();
        EXPECT_EQ(Story(), "zone-guest guest-zone");
    }

    TEST(Physics, LiftsCarryAndWallsPush)
    {
        PhysicsScene world;
        SceneObject& lift = world.Box("lift", {0, 0, 0}, {4, 0.5f, 4});
        lift.Add<Rigidbody>().SetKinematic(true);
        Rigidbody& rider = world.Falling("rider", {0, 0.8f, 0});
        world.Step(50);
        for (int i = 0; i < 100; ++i)
        {
            lift.SetPosition(lift.GetPosition() + Vector3{0.05f, 0.03f, 0});
            world.Step();
        }
        EXPECT_NEAR(rider.GetObject().GetPosition().x, 5, 0.2f);
        EXPECT_NEAR(rider.GetObject().GetPosition().y, 3 + 0.75f, 0.15f);
        for (int i = 0; i < 100; ++i)
        {
            lift.SetPosition(lift.GetPosition() - Vector3{0, 0.03f, 0});
            world.Step();
        }
        EXPECT_NEAR(rider.GetObject().GetPosition().y, 0.75f, 0.15f);
        SceneObject& wall = world.Box("wall", {2.5f, 1, 0}, {0.5f, 2, 4}); // no body at all
        world.Step();
        for (int i = 0; i < 60; ++i)
        {
            wall.SetPosition(wall.GetPosition() + Vector3{0.04f, 0, 0});
            world.Step();
        }
        EXPECT_GT(rider.GetObject().GetPosition().x, 5.3f);
    }

    TEST(Physics, RaysAndSpheresAsk)
    {
        PhysicsScene world;
        SceneObject& near = world.Box("near", {0, 0, 5});
        world.Box("far", {0, 0, 8});
        near.SetLayer(ObjectLayers::Find("Glass"));
        Physics::SyncTransforms();
        const RayHit hit = Physics::Raycast({0, 0, 0}, {0, 0, 2});
        ASSERT_TRUE(hit);
        EXPECT_EQ(hit.object, &near);
        EXPECT_NEAR(hit.distance, 4.5f, 0.02f);
        EXPECT_LT(Distance(hit.normal, {0, 0, -1}), 0.01f);
        EXPECT_EQ(Physics::Raycast({0, 0, 0}, {0, 0, 1}, 100, ~ObjectLayers::Mask({"Glass"})).object->name, "far");
        EXPECT_EQ(Physics::Raycast({0, 0, 5}, {0, 0, 1}).object->name, "far") << "it starts inside the near one";
        EXPECT_FALSE(Physics::IsBlocked({0, 0, 0}, {0, 0, 4}));
        EXPECT_EQ(Physics::OverlapSphere({0, 0, 6.5f}, 1.2f).size(), 2u);
        near.Find<Collider>()->SetTrigger(true);
        Physics::SyncTransforms();
        EXPECT_EQ(Physics::Raycast({0, 0, 0}, {0, 0, 1}).object->name, "far");
        EXPECT_EQ(Physics::Raycast({0, 0, 0}, {0, 0, 1}, 100, ObjectLayers::all, true).object->name, "near");
    }

    TEST(Physics, FastThingsDontPassThinOnes)
    {
        PhysicsScene world;
        world.Box("wall", {0, 0, 10}, {5, 5, 0.05f});
        Rigidbody& ball = world.scene.Add("ball").Add<Rigidbody>();
        ball.GetObject().Add<SphereCollider>().SetRadius(0.1f);
        ball.SetGravity(false);
        ball.SetContinuous(true);
        ball.SetVelocity({0, 0, 60});
        world.Step(30);
        EXPECT_LT(ball.GetObject().GetPosition().z, 10);
    }
}
