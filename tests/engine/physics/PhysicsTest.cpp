#include "engine/physics/Physics.h"
#include "engine/base/Random.h"
#include "engine/physics/StairClimber.h"
#include "engine/render/Mesh.h"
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
        ball.GetObject().Add<Sensor>();
        world.Step(30);
        EXPECT_LT(ball.GetObject().GetPosition().z, 10);
        EXPECT_EQ(Story(), "ballxwall60") << "the whole speed counts, not what was left of it at the wall";
    }

    // Walks as a player does: its velocity is written in every fixed step.
    struct Walker : Component
    {
        Vector3 way;
        void OnFixedStep() override
        {
            auto* body = GetObject().Find<Rigidbody>();
            body->SetVelocity({way.x, body->GetVelocity().y - 0.2f, way.z});
        }
    };

    TEST(Physics, SmallFollowedThingsLieOnTheGround)
    {
        PhysicsScene world;
        world.Floor();
        for (const float tilt : {10, 30, 70})
        {
            SceneObject& battery = world.Box("battery", {0, 0.5f, 0}, {0.07f, 0.14f, 0.07f});
            battery.SetEulerAngles({tilt, 20, 15});
            auto& body = battery.Add<Rigidbody>();
            body.SetContinuous(true);
            body.SetVelocity({4, 0, 0});
            world.Step(200);
            EXPECT_NEAR(battery.Find<Collider>()->GetBounds().min.y, 0, 0.01f) << tilt;
        }
    }

    TEST(Physics, PeopleClimbStairsAndSlopesButNoWalls)
    {
        PhysicsScene world;
        world.Floor();
        for (int i = 0; i < 10; ++i)
            world.Box("stair", {0, 0.18f * float(i), 3 + 0.3f * float(i)}, {2, 0.36f, 0.3f});
        world.Box("ramp", {5, 0, 5}, {2, 0.2f, 8}).SetEulerAngles({-30, 0, 0});
        world.Box("wall", {-5, 1, 3}, {2, 2, 0.3f});
        const auto walk = [&](float x)
        {
            SceneObject& person = world.scene.Add("person");
            person.SetPosition({x, 0.01f, 0});
            auto& capsule = person.Add<CapsuleCollider>();
            capsule.SetRadius(0.3f);
            capsule.SetHeight(1.6f);
            capsule.SetCenter({0, 0.8f, 0});
            person.Add<Rigidbody>().SetFrozenRotation(true, true, true);
            person.Add<Walker>().way = {0, 0, 3};
            person.Add<StairClimber>();
            return &person;
        };
        const SceneObject *onStairs = walk(0), *onRamp = walk(5), *atWall = walk(-5);
        float highest = 0;
        for (int i = 0; i < 160; ++i)
        {
            world.Step();
            highest = std::max(highest, onStairs->GetPosition().y);
        }
        EXPECT_NEAR(highest, 1.8f, 0.06f) << "up all stairs, without a hop at the top";
        EXPECT_GT(onRamp->GetPosition().y, 1.5f);
        EXPECT_NEAR(atWall->GetPosition().z, 2.55f, 0.01f);
        EXPECT_NEAR(atWall->GetPosition().y, 0, 0.01f);
    }

    TEST(Physics, MeshesAreHitFromOutside)
    {
        PhysicsScene world;
        SceneObject& box = world.scene.Add("box");
        box.SetPosition({0, 0, 5});
        box.Add<MeshCollider>().SetMesh(Assets::Load<Mesh>("Box"));
        for (const Vector3& way : {Vector3::forward, Vector3::up, Vector3::right, -Vector3::up})
        {
            const RayHit hit = Physics::Raycast(Vector3{0, 0, 5} - way * 3, way);
            EXPECT_NEAR(hit.distance, 2.5f, 0.02f);
            EXPECT_LT(Distance(hit.normal, -way), 0.01f);
            EXPECT_FALSE(Physics::Raycast({0, 0, 5}, way)) << "it starts inside";
        }
    }

    TEST(Physics, ThingsTurnAboutTheirMiddle)
    {
        PhysicsScene world;
        world.Floor();
        SceneObject& bottle = world.scene.Add("bottle"); // its origin is at its foot
        bottle.SetPosition({0, 0.01f, 0});
        bottle.SetEulerAngles({0, 0, 35});
        auto& box = bottle.Add<BoxCollider>();
        box.SetSize({0.2f, 1, 0.2f});
        box.SetCenter({0, 0.5f, 0});
        bottle.Add<Rigidbody>();
        world.Step(200);
        EXPECT_LT(std::abs(bottle.GetUp().y), 0.1f) << "it has fallen over instead of standing up again";
        EXPECT_NEAR(bottle.TransformPoint({0, 0.5f, 0}).y, 0.1f, 0.02f);
        EXPECT_TRUE(bottle.Find<Rigidbody>()->IsSleeping());
    }

    TEST(Physics, BothHearOfAnImpactThatOneDoesNotSurvive)
    {
        struct Fragile : Component
        {
            void OnContact(const Contact&) override { GetObject().Destroy(); }
        };
        PhysicsScene world;
        world.Floor().Add<Sensor>();
        world.Falling("glass", {0, 1, 0}).GetObject().Add<Fragile>();
        world.Falling("stone", {3, 1, 0});
        world.Step(30);
        EXPECT_EQ(Story(), "floorxglass3 floorxstone3");
        world.Step(200); // at rest, and asleep
        world.scene.Find<Sensor>()->GetObject().Find<Collider>()->SetFriction(0.1f);
        world.Falling("ball", {3, 2, 0});
        world.Step(100);
        EXPECT_EQ(Story(), "") << "the stone has been lying there all the time";
    }

    TEST(Physics, PassengersGoTheWayOnce)
    {
        PhysicsScene world;
        SceneObject& lift = world.Box("lift", {0, 0, 0}, {4, 0.5f, 4});
        Rigidbody& standing = world.Falling("standing", {-1, 0.76f, 0});
        Rigidbody& parented = world.Falling("parented", {1, 0.76f, 0});
        parented.GetObject().SetParent(&lift);
        world.Step(100);
        for (int i = 0; i < 100; ++i)
        {
            lift.Translate({0.02f, 0.02f, 0});
            world.Step();
        }
        EXPECT_LT(Distance(standing.GetObject().GetPosition(), {1, 2.75f, 0}), 0.05f);
        EXPECT_LT(Distance(parented.GetObject().GetPosition(), {3, 2.75f, 0}), 0.05f);
    }

    TEST(Physics, MeshesStandAsTheyAreAndFallAsTheirHull)
    {
        PhysicsScene world;
        const auto wedge = std::make_shared<Mesh>();
        std::vector<MeshVertex> vertices(4);
        vertices[1].position = {2, 0, 0};
        vertices[2].position = {0, 0, 2};
        vertices[3].position = {0, 1, 0};
        wedge->SetTriangles(vertices, {0, 2, 1, 0, 1, 3, 0, 3, 2, 1, 2, 3});
        world.Floor();
        SceneObject& thing = world.scene.Add("wedge");
        thing.SetPosition({0, 0.5f, 0});
        thing.Add<MeshCollider>().SetMesh(wedge);
        EXPECT_NEAR(Physics::Raycast({0.5f, 5, 0.5f}, {0, -1, 0}).point.y, 1.0f, 0.02f) << "known in the same frame";
        Rigidbody& body = thing.Add<Rigidbody>();
        world.Step(200);
        EXPECT_TRUE(body.IsSleeping());
        EXPECT_NEAR(thing.GetPosition().y, 0, 0.03f);

        const auto sheet = std::make_shared<Mesh>();
        vertices[3].position = {2, 0, 2};
        sheet->SetTriangles(vertices, {0, 2, 1, 1, 2, 3});
        SceneObject& paper = world.scene.Add("paper");
        paper.SetPosition({5, 0.5f, 0});
        paper.Add<MeshCollider>().SetMesh(sheet);
        paper.Add<Rigidbody>();
        world.Step(200);
        EXPECT_NEAR(paper.GetPosition().y, 0, 0.03f);
    }

    TEST(Physics, HeapsComeToRest)
    {
        PhysicsScene world;
        world.Floor();
        for (int i = 0; i < 9; ++i)
            world.Falling("crate", {0.3f * float(i % 3), 0.6f + 1.2f * float(i), 0.2f * float(i % 2)})
                .GetObject()
                .SetEulerAngles({5.0f * float(i), 40.0f * float(i), 0});
        world.Step(500);
        for (const Rigidbody* body : world.scene.FindAll<Rigidbody>())
            EXPECT_TRUE(body->IsSleeping());
    }

    TEST(Physics, VolumesTravelWithWhatTheyAreOn)
    {
        PhysicsScene world;
        world.Floor();
        SceneObject& mark = world.Box("mark", {0, 3, 0}, {4, 0.2f, 4});
        mark.Find<Collider>()->SetTrigger(true);
        SceneObject& parcel = world.Falling("parcel", {0, 8, 0}).GetObject();
        SceneObject& bell = parcel.AddChild("bell");
        bell.SetLocalPosition({0, -1, 0});
        auto& rim = bell.Add<SphereCollider>();
        rim.SetTrigger(true);
        rim.SetRadius(0.2f);
        bell.Add<Sensor>();
        world.Step(150);
        EXPECT_EQ(Story(), "bell+mark bell-mark bell+floor");
        SceneObject& shelf = world.scene.Add("shelf");
        parcel.SetParent(&shelf);
        world.Step(2);
        EXPECT_EQ(Story(), "") << "a new parent is no new encounter";
    }

    TEST(Physics, ForcesCountMassAndShape)
    {
        PhysicsScene world;
        const auto push = [&](ForceMode mode)
        {
            Rigidbody& cube = world.Falling("cube", {10.0f * float(mode), 0, 0});
            cube.SetGravity(false);
            cube.SetAngularDrag(0);
            cube.SetMass(6); // a cube of one metre then turns like a mass of one
            cube.AddForce({0, 0, 3}, mode);
            cube.AddTorque({0, 3, 0}, mode);
            world.Step();
            return std::pair(cube.GetVelocity().z, cube.GetAngularVelocity().y);
        };
        const std::pair<ForceMode, std::pair<float, float>> cases[]
            = {{ForceMode::Force, {0.01f, 0.06f}}, {ForceMode::Acceleration, {0.06f, 0.06f}},
                {ForceMode::Impulse, {0.5f, 3}}, {ForceMode::VelocityChange, {3, 3}}};
        for (const auto& [mode, expected] : cases)
        {
            const auto [speed, turn] = push(mode);
            EXPECT_NEAR(speed, expected.first, 0.001f) << int(mode);
            EXPECT_NEAR(turn, expected.second, 0.01f) << int(mode);
        }
    }

    TEST(Physics, PeopleGlideAlongWalls)
    {
        PhysicsScene world;
        world.Floor();
        world.Box("wall", {0, 1, 1}, {40, 2, 0.5f});
        SceneObject& person = world.scene.Add("person");
        person.SetPosition({-8, 0.01f, 0});
        auto& capsule = person.Add<CapsuleCollider>();
        capsule.SetRadius(0.3f);
        capsule.SetCenter({0, 1, 0});
        person.Add<Rigidbody>().SetFrozenRotation(true, true, true);
        person.Add<Walker>().way = {1.5f, 0, 2.6f}; // rather into it than along
        world.Step(100);
        const float x = person.GetPosition().x;
        world.Step(100);
        EXPECT_NEAR(person.GetPosition().x - x, 3, 0.5f);
    }

    // Whatever the game does to things, in whatever order, from inside callbacks, too: nothing is forgotten or
    // outlived.
    TEST(Physics, SurvivesEverythingThatIsDoneToThings)
    {
        struct Meddler : Component
        {
            void OnContact(const Contact& contact) override { Meddle(contact.object); }
            void OnTriggerEnter(Collider& other) override { Meddle(other.GetObject()); }
            void Meddle(SceneObject& other)
            {
                if (const int dice = Random::Range(0, 12); dice == 0)
                    GetObject().SetActive(false);
                else if (dice == 1)
                    GetObject().Destroy();
                else if (dice == 2 && other.name != "floor")
                    other.SetActive(false);
            }
        };
        Random::SetSeed(5);
        PhysicsScene world;
        world.Floor();
        std::vector<Ref<SceneObject>> things;
        const auto anyone = [&]() -> SceneObject*
        { return things.empty() ? nullptr : things[std::size_t(Random::Range(0, int(things.size())))].Get(); };
        const auto anywhere = [] {
            return Vector3{Random::Range(-3.0f, 3.0f), Random::Range(0.0f, 3.0f), Random::Range(-3.0f, 3.0f)};
        };
        for (int i = 0; i < 4000; ++i)
        {
            if (i % 4 == 0)
                world.Step();
            SceneObject* thing = anyone();
            auto* body = thing == nullptr ? nullptr : thing->Find<Rigidbody>();
            auto* collider = thing == nullptr ? nullptr : thing->Find<Collider>();
            switch (thing == nullptr ? 0 : Random::Range(0, 16))
            {
                case 0:
                    if (std::erase_if(things, [](const auto& each) { return !each; }); things.size() < 40)
                    {
                        SceneObject& made = world.Box("thing", anywhere(), Vector3::one * Random::Range(0.2f, 1.0f));
                        made.Add<Meddler>();
                        if (Random::Range(0, 3) > 0)
                            made.Add<Rigidbody>();
                        things.emplace_back(made);
                    }
                    break;
                case 1:
                    thing->Destroy();
                    break;
                case 2:
                case 3:
                    thing->SetActive(!thing->IsActiveSelf());
                    break;
                case 4:
                    if (SceneObject* other = anyone(); other != nullptr && !other->IsChildOf(*thing))
                        thing->SetParent(other);
                    break;
                case 5:
                    thing->SetParent(nullptr);
                    break;
                case 6:
                    thing->SetPosition(anywhere());
                    break;
                case 7:
                    thing->SetLocalScale(Vector3::one * float(Random::Range(0, 3)));
                    break;
                case 8:
                    thing->SetLayer(Random::Range(0, 6), true);
                    break;
                case 9:
                    collider->SetEnabled(!collider->IsEnabled());
                    break;
                case 10:
                    collider->SetTrigger(!collider->IsTrigger());
                    break;
                case 11:
                    Physics::Raycast(anywhere(), anywhere(), 10, ObjectLayers::all, true);
                    Physics::OverlapSphere(anywhere(), 1, ObjectLayers::all, true);
                    break;
                case 12:
                    if (body == nullptr)
                        thing->Add<Rigidbody>().SetContinuous(true);
                    else
                        body->Destroy();
                    break;
                default:
                    if (body == nullptr)
                        break;
                    body->SetKinematic(Random::Range(0, 2) == 0);
                    body->SetEnabled(Random::Range(0, 4) > 0);
                    body->AddForce(anywhere() * 3, ForceMode::VelocityChange);
            }
        }
        for (const auto& each : things)
            if (each)
                each->Destroy();
        world.Step(3);
        EXPECT_EQ(Physics::OverlapSphere({0, 1, 0}, 20, ObjectLayers::all, true).size(), 1u) << "the floor";
        Log::TakeProblems();
    }
}
