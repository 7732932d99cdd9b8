#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/ui/Text.h"
#include "game/ai/BillboardTextView.h"
#include "game/ai/creatures/AlienCat.h"
#include "game/ai/creatures/AlienCatView.h"
#include "game/ai/creatures/BasementFogView.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/shopkeeper/MrZod.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerRaycaster.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/ai/Guards.h"

namespace
{
    struct CallCounter : Implements<IAlienCatAlertEvent, IAlienCatInteractionCompleteEvent, IAlertEvent>
    {
        void OnEvent(EventTag<IAlienCatAlertEvent>, const Vector3&, bool) override { ++calls; }
        void OnEvent(EventTag<IAlienCatInteractionCompleteEvent>) override { ++strokes; }
        void OnEvent(EventTag<IAlertEvent>, const Vector3& place, bool) override { alerts += place == creature; }
        Vector3 creature;
        int calls = 0, strokes = 0, alerts = 0;
    };

    struct CreatureTest : testing::Test
    {
        CreatureTest()
        {
            auto& bus = guards.Get<EventAggregator>();
            bus.Subscribe<IAlienCatAlertEvent>(&counter);
            bus.Subscribe<IAlienCatInteractionCompleteEvent>(&counter);
            bus.Subscribe<IAlertEvent>(&counter);
            counter.creature = creature.GetPosition();
            guards.Remove({"probe"});
        }
        void GoTo(const SceneObject& creature) { guards.PlacePlayer(creature.TransformPoint({0, 0, 1.5f})); }
        Guards guards;
        CallCounter counter;
        SceneObject& cat = guards.Find("ground/cat");
        AlienCatView& catView = *cat.Find<AlienCatView>();
        SceneObject& creature = guards.Find("ground/creature");
    };

    TEST_F(CreatureTest, TheCatCallsUnlessItIsStrokedOrOutOfAction)
    {
        GoTo(cat);
        guards.Seconds(8.5); // five to pounce, three to call
        EXPECT_EQ(counter.calls, 1);

        for (const BulletAttribute attribute : {BulletAttribute::Freeze, BulletAttribute::Shock})
        {
            guards.HidePlayer();
            guards.Seconds(0.2);
            GoTo(cat);
            guards.Seconds(4);
            catView.HandleBulletHit(attribute);
            guards.HidePlayer();
            catView.Interact(); // refused
            guards.Seconds(6);
            EXPECT_EQ(counter.calls, 1) << int(attribute);
        }

        GoTo(cat);
        guards.Seconds(2);
        catView.Interact();
        catView.Interact(); // once is enough
        guards.Seconds(9);
        EXPECT_EQ(counter.strokes, 1);
        EXPECT_EQ(counter.calls, 1);
    }

    TEST_F(CreatureTest, StoppingThePlayerDoesntMakeTheCatCountAnew)
    {
        GoTo(cat);
        for (int i = 0; i < 8; ++i)
        {
            guards.Seconds(1);
            i % 2 == 0 ? guards.player->UnStopPlayer() : guards.player->StopPlayer();
        }
        guards.Seconds(0.5);
        EXPECT_EQ(counter.calls, 1);
    }

    TEST_F(CreatureTest, ACatThatWasSwitchedOffWhileStunnedRecovers)
    {
        catView.HandleBulletHit(BulletAttribute::Shock);
        guards.Seconds(1);
        cat.SetActive(false);
        guards.Seconds(9);
        cat.SetActive(true);
        GoTo(cat);
        guards.Seconds(8.5);
        EXPECT_EQ(counter.calls, 1);
    }

    TEST_F(CreatureTest, TheCreatureAlertsAfterOneAndAHalfTimesItsPatience)
    {
        GoTo(creature);
        guards.Seconds(7);
        EXPECT_EQ(counter.alerts, 0);
        guards.HidePlayer(); // the count begins anew
        guards.Seconds(0.2);
        GoTo(creature);
        guards.Seconds(7.3);
        EXPECT_EQ(counter.alerts, 0);
        guards.Seconds(0.5);
        EXPECT_EQ(counter.alerts, 1);
    }

    TEST_F(CreatureTest, TheShopkeeperAnswersOnlyWhenLookedAtAndSendsThePoliceman)
    {
        SceneObject& object = guards.Find("ground/zod");
        MrZod& zod = *object.Find<MrZod>();
        int uses = 0;
        zod.OnInteracted.Add(&zod, [&uses] { ++uses; });
        auto& input = guards.Get<InputSystem>();
        input.OnMrZodShopInvoke();
        EXPECT_EQ(uses, 0) << "it was a shop terminal";
        guards.Get<PlayerRaycaster>().FoundTarget = object;
        input.OnMrZodShopInvoke();
        EXPECT_EQ(uses, 1);
        auto& windows = guards.Get<IWindowHandler>();
        guards.Until("the shop is open", [&] { return windows.IsOpen(WindowType::Shop); });
        windows.CloseWindow(WindowType::Shop); // time goes on
        guards.Step(2);

        Policeman& policeman = *guards.Get<NpcLevelSpawner>().Policeman();
        guards.PlacePlayer({3, 0, 8});
        zod.HandleBulletHit(BulletAttribute::Freeze);
        EXPECT_EQ(policeman.CurrentState().StateType(), StateAiType::ChasePlayer);
        zod.Interact();
        EXPECT_EQ(uses, 1) << "frozen";
        guards.PlacePlayer({0, 0, 4});
        guards.Seconds(5.2);
        zod.Interact();
        EXPECT_EQ(uses, 2);
        Log::TakeProblems();
    }

    TEST_F(CreatureTest, ANameShrinksAtTheRimOfItsZone)
    {
        BillboardTextView* name = nullptr;
        for (BillboardTextView* each : guards.GetScene().FindAll<BillboardTextView>(true))
            name = each;
        ASSERT_NE(name, nullptr);
        Transform& text = name->GetObject().FindInChildren<Text>(true)->GetTransform();
        const float radius = name->GetObject().Find<SphereCollider>()->GetRadius();
        for (const auto& [part, scale] :
            {std::pair(0.0f, 1.0f), {0.89f, 1.0f}, {0.95f, 0.5f}, {0.999f, 0.1f}, {1.0f, 0.1f}, {3.0f, 0.1f}})
        {
            name->SetTextScaleByDistance(part * radius);
            EXPECT_NEAR(text.GetLocalScale().x, scale, 0.001f) << part;
        }
    }

    TEST_F(CreatureTest, ANameFacesACinematicsCameraWhileThePlayersIsAway)
    {
        SceneObject &eyes = guards.GetScene().Add("Eyes"), &cinematic = guards.GetScene().Add("Cinematic");
        eyes.SetLocalEulerAngles({0, 180, 0});
        BillboardTextView& name = *guards.GetScene().FindAll<BillboardTextView>(true).front();
        name.SetTarget(&eyes);
        name.SetTracking(true);
        guards.Seconds(0.1);
        const Transform& text = name.GetObject().FindInChildren<Text>(true)->GetTransform();
        EXPECT_LT(text.GetForward().z, -0.99f);

        eyes.SetActive(false);
        cinematic.tag = "MainCamera";
        cinematic.Add<Camera>();
        guards.Seconds(0.1);
        EXPECT_GT(text.GetForward().z, 0.99f);
    }
}
