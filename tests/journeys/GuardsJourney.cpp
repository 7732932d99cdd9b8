/*
 * Plays short stories with the guards and inhabitants of two scenes and checks how they answer the
 * player: the policeman's chase, the alarms that call the Ridazizu, the freezing drone, the cat
 * and the shopkeeper. A test builds its own journey, so nothing carries over from one to the next.
 * It fetches an inhabitant from the scene or the spawner, brings the player near or raises an
 * event, and lets the game run until a condition holds. The waits follow the order of the story,
 * and a later one often means something only because an earlier one has held.
 */
#include "game/ai/creatures/AlienCatView.h"
#include "game/ai/drones/ProbeAI.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/shopkeeper/MrZod.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/hud/HudHandler.h"
#include "tests/journeys/LevelJourney.h"

// One story for each inhabitant of "GuardScene", and what guards the laboratory.
namespace
{
    bool IsIn(PlayerJourney& journey, PlayerState state) { return journey.Get<PlayerStateHolder>().HasState(state); }

    TEST(GuardScene, ThePolicemanSeesChasesAndCatchesAndTheLevelBeginsAgain)
    {
        PlayerJourney journey("GuardScene");
        // An active probe can raise its alarm and call the Ridazizu, who would then walk into a
        // story that isn't his.
        journey.Find("ground/probe").SetActive(false);
        // A copy, taken before the first step, since the end of the test compares the player's
        // place with it.
        const Vector3 start = journey.GetPosition();
        Policeman& policeman = *journey.Get<NpcLevelSpawner>().Policeman();
        journey.WalkTo({-9.5f, 0, -1});
        journey.WalkTo({-10, 0, -8});
        // Asks for the current state anew at each call, so the two waits below can see him pass
        // from chasing to catching.
        const auto isIn = [&](StateAiType kind) { return policeman.CurrentState().StateType() == kind; };
        journey.Until(
            "he is chased", [&] { return isIn(StateAiType::ChasePlayer); }, 1200);
        journey.LookAt(policeman.GetTransform().GetPosition() + Vector3::up);
        journey.TakePicture("PolicemanChases");
        journey.Until(
            "he is caught", [&] { return isIn(StateAiType::CatchPlayer); }, 600);
        journey.Step(120);
        journey.TakePicture("PolicemanCatches");
        journey.WaitFor("Tap to continue", 1500);
        // The level begins again after this. From here on the test asks only the journey, and no
        // longer the policeman fetched before.
        journey.Press("Tap to continue");
        journey.WaitFor("Throw", 600);
        EXPECT_EQ(journey.GetScene().GetName(), "GuardScene");
        EXPECT_LT(Distance(journey.GetPosition(), start), 0.5f);
        EXPECT_FALSE(IsIn(journey, PlayerState::IsCaught));
    }

    TEST(GuardScene, AProbesAlarmBringsTheRidazizu)
    {
        PlayerJourney journey("GuardScene");
        Ridazizu& ridazizu = *journey.Get<NpcLevelSpawner>().Ridazizu();
        ProbeAI& probe = *journey.Find("ground/probe").Find<ProbeAI>();
        // He has to be inactive at first, or the wait for his activity below would hold at once
        // and prove nothing about the alarm.
        EXPECT_FALSE(ridazizu.GetObject().IsActive());
        journey.WalkTo({1, 0, -2});
        journey.Until(
            "the alarm goes off", [&] { return probe.IsAlarmed(); }, 1800);
        journey.LookAt(probe.GetTransform().GetPosition() + Vector3{0, 2, 0});
        journey.TakePicture("ProbeAlarm");
        journey.Until("he is called", [&] { return ridazizu.GetObject().IsActive(); });
        // The place where he appears, copied so that it stays put while he moves. Being more than
        // 3 away from it shows that he has set out.
        const Vector3 den = ridazizu.GetTransform().GetPosition();
        journey.Until(
            "he comes", [&] { return Distance(ridazizu.GetTransform().GetPosition(), den) > 3; }, 900);
    }

    TEST(GuardScene, AGroundDroneShootsThePlayerToIce)
    {
        PlayerJourney journey("GuardScene");
        journey.Find("ground/probe").SetActive(false);
        journey.WalkTo({4, 0, 14});
        journey.WalkTo({8.5f, 0, 14});
        journey.Until(
            "he is frozen", [&] { return IsIn(journey, PlayerState::IsFrozen); }, 1800);
        journey.Step(20);
        journey.TakePicture("GroundDroneFreezes");
        // Means something only after the wait above: before the shot the player isn't frozen
        // either, and this would hold at once.
        journey.Until(
            "he thaws", [&] { return !IsIn(journey, PlayerState::IsFrozen); }, 600);
    }

    TEST(GuardScene, TheCatIsStroked)
    {
        PlayerJourney journey("GuardScene");
        journey.Find("ground/probe").SetActive(false);
        SceneObject& cat = journey.Find("ground/cat");
        journey.WalkTo({-6.8f, 0, 11.3f});
        journey.LookAt(cat.GetPosition() + Vector3{0, 0.25f, 0});
        journey.Step(30);
        journey.TakePicture("CatNotices");
        bool isStroked = false;
        // Subscribed before the button is pressed, so that the end of the stroking can't be
        // missed.
        cat.Find<AlienCatView>()->OnInteractionComplete.Add(&cat, [&isStroked] { isStroked = true; });
        journey.Press("Action");
        // The HUD has to be seen to vanish first. Only then does the check at the end show that it
        // has come back, and not that it never left.
        journey.Until("the HUD is gone", [&] { return !journey.Get<HudHandler>().IsHudActive(); });
        journey.Step(150);
        journey.TakePicture("CatStroked");
        journey.Until(
            "it has had enough", [&] { return isStroked; }, 900);
        EXPECT_TRUE(journey.Get<HudHandler>().IsHudActive());
    }

    TEST(GuardScene, TheShopkeeperGreetsAndSells)
    {
        PlayerJourney journey("GuardScene");
        journey.Find("ground/probe").SetActive(false);
        SceneObject& zod = journey.Find("ground/zod");
        int uses = 0;
        zod.Find<MrZod>()->OnInteracted.Add(&zod, [&uses] { ++uses; });
        // Opens the shop without going to him. The count must stay at 0, so that the single press
        // at the end brings it to exactly 1.
        journey.Get<InputSystem>().OnMrZodShopInvoke();
        EXPECT_EQ(uses, 0) << "somebody uses a shop terminal";
        journey.WalkTo({0, 0, 8});
        journey.LookAt(zod.GetPosition() + Vector3{0, 3, 0});
        EXPECT_TRUE(journey.Sees("Mr Zod")) << "his name floats above him";
        journey.TakePicture("ShopkeeperName");
        journey.WalkTo({0, 0, 11.4f});
        journey.LookAt(zod.GetPosition() + Vector3{0, 1.5f, 0});
        journey.Step(30);
        journey.TakePicture("ShopkeeperGreets");
        journey.Press("Action");
        EXPECT_EQ(uses, 1);
    }

    TEST(GuardScene, TheCreatureWakesAndCallsTheRidazizu)
    {
        PlayerJourney journey("GuardScene");
        // With the probe off, its alarm can't be what calls the Ridazizu below.
        journey.Find("ground/probe").SetActive(false);
        SceneObject& creature = journey.Find("ground/creature");
        journey.WalkTo({-13, 0, 8});
        journey.WalkTo({-17, 0, 9.5f});
        journey.WalkTo({-17.4f, 0, 11.9f});
        journey.LookAt(creature.GetPosition() + Vector3{0, 0.6f, 0});
        Ridazizu& ridazizu = *journey.Get<NpcLevelSpawner>().Ridazizu();
        journey.Until(
            "it has called him", [&] { return ridazizu.GetObject().IsActive(); }, 900);
        journey.TakePicture("CreatureWakes");
    }

    TEST(Laboratory, ItsDroneFliesAndItsPolicemanComesForWhoTreadsOnTheAlarm)
    {
        LevelJourney game("RoviZav");
        const Transform& drone = game.GetScene().FindAll<ProbeAI>().front()->GetTransform();
        const Vector3 before = drone.GetPosition();
        // Raises the event itself instead of walking the player onto the alarm zone, so the test
        // covers what follows from the event and not how the zone is found.
        game.Get<PlayerRaycaster>().HackedGameZoneHit.Raise();
        const Policeman& policeman = *game.Get<NpcLevelSpawner>().Policeman();
        game.Until("he comes", [&] { return policeman.GetObject().IsActive(); });
        // Gives the policeman time to take up the chase and the drone time to get more than 1 away
        // from where it was before the alarm.
        game.Step(60);
        EXPECT_EQ(policeman.CurrentState().StateType(), StateAiType::ChasePlayer);
        EXPECT_GT(Distance(drone.GetPosition(), before), 1);
    }
}
