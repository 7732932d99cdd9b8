#include "engine/physics/Occupants.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "tests/Story.h"

namespace
{
    struct Room : Component
    {
        Room()
        {
            guests.Entered.Add(this, &Room::OnEntered);
            guests.Left.Add(this, &Room::OnLeft);
        }
        void OnEntered(SceneObject& guest) { Tell("+" + guest.name); }
        void OnLeft(SceneObject& guest) { Tell("-" + guest.name); }
        Occupants guests{this, [](const SceneObject& guest) { return guest.name != "floor"; }};
    };

    struct Visit : testing::Test
    {
        FrameLoop loop;
        Scene scene{nullptr};
        Room* room = nullptr;
        SceneObject* guest = nullptr;
        Rigidbody* body = nullptr;

        void SetUp() override
        {
            story.clear();
            scene.Open();
            SceneObject& place = Box("room", {});
            place.Find<BoxCollider>()->SetSize({4, 4, 4});
            place.Find<BoxCollider>()->SetTrigger(true);
            room = &place.Add<Room>();
            Box("floor", {0, -1, 0});
            guest = &Box("guest", {});
            body = &guest->Add<Rigidbody>();
            body->SetGravity(false);
            EXPECT_EQ(Next(), "+guest");
            EXPECT_TRUE(room->guests.Has(*guest));
        }
        void TearDown() override
        {
            scene.Close();
            EXPECT_EQ(Story(), "") << "nobody leaves because the scene ends";
        }
        SceneObject& Box(const std::string& name, const Vector3& position)
        {
            SceneObject& object = scene.Add(name);
            object.SetPosition(position);
            object.Add<BoxCollider>();
            return object;
        }
        std::string Next()
        {
            loop.Step(0.02);
            loop.Step(0.02);
            return Story();
        }
    };

    TEST_F(Visit, StoppingAndFreeingOnTheSpotChangesNothing)
    {
        for (const bool isStopped : {true, false, true})
        {
            body->SetKinematic(isStopped);
            EXPECT_EQ(Next(), "");
        }
        body->SetKinematic(false);
        guest->SetPosition({9, 0, 0}); // in the same step
        EXPECT_FALSE(Next() != "-guest" || room->guests.Has(*guest));
    }

    TEST_F(Visit, EndsWithTheLastCollider)
    {
        SceneObject& foot = guest->AddChild("foot");
        foot.SetLocalPosition({3, 0, 0});
        foot.Add<BoxCollider>();
        guest->SetPosition({-4, 0, 0}); // the foot is still in
        EXPECT_EQ(Next(), "");
        SceneObject& annex = Box("annex", {-4, 0, 0});
        annex.Find<Collider>()->SetTrigger(true);
        room->guests.AddTriggersOf(annex);
        foot.SetActive(false);
        EXPECT_EQ(Next(), "") << "in the volume's other part";
        guest->Find<Collider>()->SetEnabled(false);
        EXPECT_EQ(Next(), "-guest");
    }

    TEST_F(Visit, WhoIsSwitchedOffOrDestroyedHasLeftAtOnce)
    {
        guest->SetActive(false);
        EXPECT_EQ(Story(), "-guest");
        guest->SetActive(true);
        EXPECT_EQ(Next(), "+guest");
        guest->Destroy();
        EXPECT_EQ(Story(), "-guest");
        EXPECT_TRUE(room->guests.IsEmpty());
        EXPECT_EQ(Next(), "");
    }

    TEST_F(Visit, WhatIsTakenUpGoesAlong)
    {
        const auto take = [&](SceneObject& thing, SceneObject* hand)
        {
            thing.SetParent(hand);
            thing.Find<Rigidbody>()->SetKinematic(hand != nullptr);
            thing.Find<Collider>()->SetEnabled(hand == nullptr);
        };
        SceneObject& apple = Box("apple", {1, 0, 0});
        apple.Add<Rigidbody>().SetGravity(false);
        EXPECT_EQ(Next(), "+apple");
        take(apple, guest);
        EXPECT_EQ(Next(), "");
        guest->SetPosition({9, 0, 0});
        EXPECT_EQ(Next(), "-guest -apple");
        guest->SetPosition({});
        take(apple, nullptr);
        EXPECT_EQ(Next(), "+guest +apple");
        take(apple, guest);
        Next();
        take(apple, nullptr);
        apple.SetPosition({0, 9, 0}); // thrown out
        EXPECT_EQ(Next(), "-apple");
    }

    TEST_F(Visit, AVolumeThatWasOffIsToldAnew)
    {
        room->SetEnabled(false);
        EXPECT_TRUE(room->guests.IsEmpty());
        EXPECT_EQ(Next(), "");
        room->SetEnabled(true);
        EXPECT_EQ(Next(), "+guest");
        room->GetObject().SetActive(false); // back from a pool within the frame
        room->GetObject().SetActive(true);
        EXPECT_EQ(Next(), "+guest");
        room->GetObject().Find<Collider>()->SetEnabled(false);
        EXPECT_EQ(Next(), "-guest");
    }
}
