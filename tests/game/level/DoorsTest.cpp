/*
 * Checks how doors, gates and lift doors open, shut and lock for the player, for a hunter and for
 * a script. The usual scene is a door template hung in a doorway high above the ground; a test
 * puts somebody on one side, lets game time pass and reads the door's state or the place of its
 * leaves. Stage serves where the player is enough, and Hunt where the hunter is needed as well.
 * Waiting times are part of the checks: short ones catch a door in motion, and longer ones let it
 * come to rest.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "game/core/constants/Layers.h"
#include "game/level/doors/DoorAutomatic.h"
#include "game/level/doors/DoorNextLevel.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/doors/Gates.h"
#include "game/level/doors/LaboratoryDoors.h"
#include "game/level/doors/ScriptedDoors.h"
#include "game/level/doors/SlidingDoors.h"
#include "game/level/locks/LockCode.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/levels/zovu/ElevatorHandlers.h"
#include "tests/game/level/Placing.h"

namespace
{
    const Vector3 open{0, 20, 0}; // a floor above everything, with the door across

    // A wall with a doorway in which the template hangs.
    SceneObject& Hang(Journey& journey, const std::string& door, const std::string& lock = {})
    {
        // The door's name and the lock are pasted into the scene's text. The lock is one more
        // child in braces, and its comma is added only if there is one. The id "door" is what the
        // locks in the tests name as their target.
        return Author(journey,
            R"({"position": [0, 20, 0], "children": [
            {"template": "Slab", "position": [0, -0.1, 0], "scale": [12, 0.2, 12]},
            {"template": "Slab", "position": [-1.75, 1.1, 0], "scale": [2, 2.2, 0.2]},
            {"template": "Slab", "position": [1.75, 1.1, 0], "scale": [2, 2.2, 0.2]},
            {"id": "door", "name": "Door", "template": ")"
                + door + "\"}" + (lock.empty() ? "" : ", " + lock) + "]}");
    }
    // Folds the angle into -180 to 180, so 270 becomes -90 and 359.5 becomes -0.5. Without this a
    // shut door could read as almost a full turn.
    float Turned(const DoorBase& door) { return std::remainder(door.GetTransform().GetEulerAngles().y, 360.f); }

    TEST(DoorRegular, TurnsAwayFromWhoeverOpensItAndEndsEachMotionThatANewOneFollows)
    {
        Stage stage("HuntingGround", 1);
        auto& door = *Hang(stage, "Door").FindInChildren<DoorRegular>();
        stage.PlacePlayer(open + Vector3{0, 0, 2.2f});
        door.Interact();
        stage.Seconds(0.7);
        ASSERT_TRUE(door.IsOpened());
        const float away = Turned(door);
        EXPECT_NEAR(std::abs(away), 90, 1);
        // The point lies out on the leaf, in the leaf's own space. The player stands at positive
        // z, so it must have swung to negative z.
        EXPECT_LT(door.GetTransform().TransformPoint({0.475f, 1, 0}).z, open.z) << "on the far side";
        door.Interact();
        stage.Seconds(0.2);
        EXPECT_TRUE(door.IsProcessOpen());
        stage.Seconds(0.5);
        EXPECT_FALSE(door.IsOpened());
        EXPECT_NEAR(Turned(door), 0, 1);

        stage.PlacePlayer(open - Vector3{0, 0, 2.2f});
        door.Interact();
        stage.Seconds(0.25);
        // Closing begins before the opening has ended. The door must finish shut, and the older
        // motion mustn't pull it open again afterwards.
        door.Close(); // halfway
        stage.Seconds(0.7);
        EXPECT_FALSE(door.IsOpened());
        EXPECT_NEAR(Turned(door), 0, 1);
        door.Interact();
        stage.Seconds(0.7);
        // He now stands on the other side, so the same door turns by the same angle the other way.
        EXPECT_NEAR(Turned(door), -away, 1);
    }

    TEST(DoorRegular, LockedForTheStoryItRefusesThePlayerOnly)
    {
        Stage stage("HuntingGround", 1);
        auto& door = *Hang(stage, "Door").FindInChildren<DoorRegular>();
        door.SetLockedForStory(true);
        stage.PlacePlayer(open + Vector3{0, 0, 2.2f});
        door.Interact();
        stage.WaitFor("It's locked");
        // The refusal is shown at once, and the further second makes sure that the door doesn't
        // open late.
        stage.Seconds(1);
        EXPECT_FALSE(door.IsOpened());
        door.ForceUnlock();
        door.Open();
        stage.Seconds(1);
        EXPECT_FALSE(door.IsOpened());
    }

    TEST(DoorRegular, OpensAgainForAHunterWhomItTouchesWhileItCloses)
    {
        Hunt hunt;
        auto& door = *Hang(hunt, "Door").FindInChildren<DoorRegular>();
        const auto touch = [&]
        {
            hunt.Seconds(0.2);
            SceneObject& hunter = hunt.ridazizu->GetObject();
            // The contact is handed to the door directly, 0.2 seconds after the call to Close, so
            // the test doesn't depend on the hunter walking into the leaf.
            door.OnContact({hunter, *hunter.FindInChildren<Collider>(true), {}, {}, {}});
            hunt.Seconds(1);
        };
        // The door hasn't been opened, so this starts no motion, and a touch at a shut door
        // mustn't open it.
        door.Close(); // shut already
        touch();
        EXPECT_FALSE(door.IsOpened());
        EXPECT_NEAR(Turned(door), 0, 1);
        // SetOpen and Close follow each other without a step, so the door has to stand open at
        // once for the closing to begin from there.
        door.SetOpen();
        door.Close();
        touch();
        EXPECT_TRUE(door.IsOpened());
        EXPECT_NEAR(std::abs(Turned(door)), 90, 1);
    }

    TEST(DoorHolder, OpensForAHunterWhoTurnsToItOnlyInside)
    {
        Hunt hunt;
        auto& door = *hunt.Find("ground/innerDoor").FindInChildren<DoorRegular>();
        const Vector3 middle = hunt.Find("ground/innerDoor").GetPosition();
        const Vector3 before = middle + Vector3{1, 0, 0};
        hunt.HidePlayer();
        // The second place is where he looks. He stands in the same spot both times: looking away
        // he leaves the door shut, and turned to its middle he opens it.
        hunt.Put(before, before + Vector3{1, 0, 0});
        hunt.Seconds(0.3);
        ASSERT_FALSE(door.IsOpened() || door.IsProcessOpen());
        hunt.Put(before, middle);
        EXPECT_TRUE(hunt.Within(2.5, [&] { return door.IsOpened(); }));
    }

    TEST(DoorGate, SwingsAwayFromWhoeverOpensIt)
    {
        Hunt hunt;
        SceneObject& place = AddTemplate(hunt, "Gate", {0, 20, 0});
        auto& gate = *place.FindInChildren<DoorGate>();
        const auto& wings = place.FindAllInChildren<Rigidbody>();
        ASSERT_EQ(wings.size(), 2u);
        // The third round repeats the first side, so the direction has to follow the person each
        // time and can't come from a simple change of sides.
        for (const float side : {-1.0f, 1.0f, -1.0f})
        {
            hunt.PlacePlayer({0, 20, side});
            gate.Open();
            hunt.Seconds(2);
            const Vector3 tip = wings[0]->GetTransform().GetPosition() + wings[0]->GetTransform().GetRight() * 1.4f;
            // For side 1 the tip must be beyond -1 and for side -1 beyond 1. The product with the
            // side makes one condition of both.
            EXPECT_LT(side * tip.z, -1) << side;
            gate.Close();
            hunt.Seconds(2);
        }
    }

    TEST(DoorGate, ShutsBehindTheLastHunterOnly)
    {
        Hunt hunt;
        auto& gate = *AddTemplate(hunt, "Gate", {0, 20, 0}).FindInChildren<DoorGate>();
        // A body on the enemies' layer stands in for a second hunter inside the gate.
        SceneObject& other = Author(hunt, R"({"position": [0, 21, 1], "components": [
            {"Rigidbody": {"isKinematic": true}}, {"SphereCollider": {"radius": 0.2}}]})");
        other.SetLayer(Layers::Enemy());
        hunt.Put({0, 20, -1}, {0, 20, 0});
        hunt.Step(5);
        ASSERT_TRUE(gate.IsOpened());
        // Switching the hunter off counts as leaving. The gate has to stay open for the other one
        // and shuts only when both are gone.
        hunt.ridazizu->GetObject().SetActive(false);
        hunt.Step(5);
        EXPECT_TRUE(gate.IsOpened());
        hunt.ridazizu->GetObject().SetActive(true);
        hunt.Put({0, 20, -1}, {0, 20, 0});
        hunt.Step(5);
        other.SetActive(false);
        hunt.ridazizu->GetObject().SetActive(false);
        hunt.Step(5);
        EXPECT_FALSE(gate.IsOpened());
    }

    TEST(DoorSecretBasement, StaysOpenForThePlayerWhenAHunterLeaves)
    {
        Hunt hunt;
        auto& door = *Hang(hunt, "SecretBasementDoor").FindInChildren<DoorSecretBasement>();
        // Otherwise he would go after the player, who stands in reach on the other side, and the
        // test needs both to stay where they are.
        hunt.ridazizu->SetIgnorePlayer(true);
        hunt.PlacePlayer(open + Vector3{0, 0, 1});
        hunt.Put(open - Vector3{0, 0, 1}, open);
        hunt.Seconds(1.5);
        ASSERT_TRUE(door.IsOpened());
        hunt.ridazizu->GetObject().SetActive(false);
        hunt.Seconds(1.5);
        EXPECT_TRUE(door.IsOpened());
        // The hunter has gone already, so with the player the last one leaves and the door may
        // shut.
        hunt.HidePlayer();
        hunt.Seconds(1.5);
        EXPECT_FALSE(door.IsOpened());
    }

    // The hunter has to go from one side of a wall to the other.
    TEST(DoorHolder, LetsAHunterThroughAndShutsBehindHim)
    {
        Hunt hunt;
        auto& door = *hunt.Find("ground/innerDoor").FindInChildren<DoorRegular>();
        const Vector3 middle = hunt.Find("ground/innerDoor").GetPosition();
        // Puts him 3 to one side of the door and sends him 3 to the other. With side 1 he has
        // passed when his x is more than 2 below the middle; the product turns this round for side
        // -1.
        const auto pass = [&](float side)
        {
            hunt.Put(middle + Vector3{3 * side, 0, 0}, middle);
            hunt.ridazizu->WalkToDestination(middle - Vector3{3 * side, 0, 0});
            return hunt.Within(
                12, [&] { return (hunt.ridazizu->GetTransform().GetPosition().x - middle.x) * side < -2; });
        };
        hunt.HidePlayer();
        EXPECT_TRUE(pass(1));
        EXPECT_TRUE(hunt.Within(4, [&] { return !door.IsOpened() && !door.IsProcessOpen(); }));
        EXPECT_TRUE(pass(-1)) << "from the other side";
        door.Close(); // before his nose
        EXPECT_TRUE(pass(1));
    }

    TEST(MetalDoor, StaysShutWhenItIsLockedWhileItsBoltsAreDrawn)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& place = Hang(stage, "MetalDoor", R"({"template": "CodeLock", "position": [3, 1.3, 0]})");
        auto& door = *place.FindInChildren<DoorRegular>();
        stage.PlacePlayer(open + Vector3{0, 0, 1});
        door.Interact();
        stage.Seconds(0.5);
        // The lock arrives half a second after the door was used, while it still prepares to open.
        // The motion under way must end there, and only after the unlocking does a new use open
        // the door.
        door.SetLock(place.FindInChildren<LockCode>());
        stage.Seconds(3);
        EXPECT_FALSE(door.IsOpened());
        door.ForceUnlock();
        door.Interact();
        stage.Seconds(3);
        EXPECT_TRUE(door.IsOpened());
    }

    TEST(DoorAutomatic, AllItsLeavesComeBackHoweverShortTheVisit)
    {
        for (const std::string kind : {"AutomaticDoor", "AutomaticDoorVertical", "LaboratoryDoor"})
        {
            SCOPED_TRACE(kind);
            Stage stage("HuntingGround", 1);
            SceneObject& place = Hang(stage, kind);
            auto& door = *place.FindInChildren<DoorAutomatic>();
            // The places of the leaves are noted while the door is shut. Comparing them one by one
            // finds a single leaf that stays behind, which the door's own state wouldn't show.
            std::vector<std::pair<Transform*, Vector3>> leaves;
            for (Rigidbody* leaf : place.FindAllInChildren<Rigidbody>())
                leaves.emplace_back(&leaf->GetTransform(), leaf->GetTransform().GetLocalPosition());
            const auto isShut = [&]
            {
                return std::all_of(leaves.begin(), leaves.end(),
                    [](const auto& each) { return Distance(each.first->GetLocalPosition(), each.second) < 0.01f; });
            };
            stage.PlacePlayer(open + Vector3{0, 0, 1});
            // After 0.3 seconds the leaves have moved but the door isn't fully open, so he leaves
            // in the middle of the opening.
            stage.Seconds(0.3);
            EXPECT_FALSE(isShut());
            stage.HidePlayer();
            stage.Seconds(2);
            EXPECT_TRUE(isShut());
            EXPECT_FALSE(door.IsOpened());

            stage.PlacePlayer(open + Vector3{0, 0, 1});
            stage.Seconds(2);
            EXPECT_TRUE(door.IsOpened());
            // A body that is switched off inside doesn't walk out, yet the door has to notice that
            // nobody is there any more.
            stage.player->GetObject().SetActive(false); // he never leaves
            stage.Seconds(2);
            EXPECT_TRUE(isShut());
            stage.player->GetObject().SetActive(true);
        }
    }

    TEST(DoorAutomatic, OpensForWhoWaitedInsideWhenItsLockIsForced)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& place = Hang(stage, "AutomaticDoor", R"({"template": "CodeLock", "position": [3, 1.3, 0]})");
        auto& door = *place.FindInChildren<DoorAutomatic>();
        door.SetLock(place.FindInChildren<LockCode>());
        stage.PlacePlayer(open + Vector3{0, 0, 1});
        stage.Seconds(1);
        ASSERT_FALSE(door.IsOpened() || door.IsProcessOpen());
        // He has been inside all the time and doesn't enter again, so the unlocking itself must
        // look for who is waiting.
        door.ForceUnlock();
        stage.Seconds(2);
        EXPECT_TRUE(door.IsOpened());
    }

    TEST(LaboratoryDoor, LetsThePlayerOutAndStaysUnlockedFromThenOn)
    {
        Stage stage("HuntingGround", 1);
        auto& door = *Hang(stage, "LaboratoryDoor", R"({"template": "CodeTerminal", "position": [2.5, 0, -1.5],
            "components": [{"LockCodeTerminal": {"uid": "laboratory", "lockTarget": "door"}}]})")
                          .FindInChildren<DoorAutomatic>();
        // Hiding him for 2 seconds first lets the door shut, so a result belongs to this visit and
        // not to the one before. Negative sides are outside, where the terminal stands.
        const auto opensFor = [&](float side, float aside = 0)
        {
            stage.HidePlayer();
            stage.Seconds(2);
            stage.PlacePlayer(open + Vector3{aside, 0, side});
            stage.Seconds(2);
            return door.IsOpened();
        };
        EXPECT_FALSE(opensFor(-1));
        EXPECT_FALSE(opensFor(-0.6f, -0.9f)) << "who walks past";
        EXPECT_TRUE(door.IsLockedByLock());
        stage.HidePlayer();
        // The old message has to be gone, or the check for the drone would find it.
        stage.WaitUntilGone("It's locked");
        Author(stage, R"({"tag": "Drone", "position": [0, 21, -1],
            "components": [{"BoxCollider": {}}, {"Rigidbody": {"isKinematic": true}}]})");
        stage.Seconds(0.5);
        EXPECT_FALSE(stage.Sees("It's locked")) << "nobody tells him what a drone can't open";
        // The drone still stands outside and must not keep the player in. His way out also unlocks
        // the lock for good, so the last visit from outside succeeds.
        EXPECT_TRUE(opensFor(1)) << "from inside, while somebody waits outside";
        EXPECT_TRUE(stage.Get<LockDataHolder>().IsUnlocked("laboratory"));
        EXPECT_TRUE(opensFor(-1));
    }

    TEST(ElevatorDoors, MoveForTheirElevatorOnly)
    {
        Stage stage("HuntingGround", 1);
        const auto visit = [&]
        {
            stage.PlacePlayer(open - Vector3{0, 0, 1});
            stage.Seconds(2.5);
        };
        SceneObject& city = Hang(stage, "CityLandingDoor");
        auto& landing = *city.FindInChildren<DoorElevatorHorizontal>();
        const Vector3 shut = landing.GetTransform().GetLocalPosition();
        // Neither using the landing door nor standing before it may move it; only the calls to
        // Open below do.
        landing.Interact();
        visit();
        EXPECT_EQ(landing.GetTransform().GetLocalPosition(), shut);
        landing.Open();
        stage.Seconds(0.3);
        // The closing overtakes the opening, and the leaf has to come back to its exact place
        // instead of stopping halfway.
        landing.ForceClose(); // while it opens
        stage.Seconds(3);
        EXPECT_LT(Distance(landing.GetTransform().GetLocalPosition(), shut), 0.001f);
        landing.Open();
        stage.Seconds(3);
        EXPECT_TRUE(landing.IsOpened());
        // The next door hangs in the same place, so this one and its wall have to go first.
        city.Destroy();

        SceneObject& laboratory = Hang(stage, "LaboratoryLandingDoor");
        auto& outside = *laboratory.FindInChildren<RoviZavOutsideElevatorDoor>();
        visit();
        EXPECT_FALSE(outside.IsOpened());
        // With this set the door stays open after the player has gone; ForceClose shuts it all the
        // same.
        outside.StayOpen = true;
        outside.Open();
        stage.Seconds(2);
        stage.HidePlayer();
        stage.Seconds(2);
        EXPECT_TRUE(outside.IsOpened());
        outside.ForceClose();
        stage.Seconds(2);
        EXPECT_FALSE(outside.IsOpened());
        laboratory.Destroy();

        auto& cabin = *Hang(stage, "CabinDoor").FindInChildren<DoorAutomaticHorizontal>();
        cabin.Open();
        visit();
        EXPECT_TRUE(cabin.IsOpened());
        // He is moved to the other side and stays for five steps, so that the door has seen him
        // there before he vanishes. His going then shuts it.
        stage.PlacePlayer(open + Vector3{0, 0, 0.5f});
        stage.Step(5);
        stage.HidePlayer();
        stage.Seconds(2);
        EXPECT_FALSE(cabin.IsOpened()) << "behind who leaves";
    }

    TEST(ElevatorDoors, LetTheRiderOutAfterEveryTrip)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& lift = AddTemplate(stage, "LaboratoryLift", open);
        auto& handler = *lift.Find<RoviZavElevatorHandler>();
        const auto isOut = [&] { return handler.IsDoorsOpened(); };
        stage.Seconds(1);
        stage.PlacePlayer(open + Vector3{0, 0.1f, 0});
        // The last stop repeats the first, so the doors have to work again after a return trip as
        // well. Each round waits for the lift first and only then for its doors.
        for (const ElevatorPointType stop : {ElevatorPointType::Up, ElevatorPointType::Down, ElevatorPointType::Up})
        {
            handler.CallElevator(stop);
            ASSERT_TRUE(stage.Within(12, [&] { return handler.IsElevatorHere(stop); }));
            EXPECT_TRUE(stage.Within(3, isOut));
        }
        auto& cabinDoor = *lift.FindAllInChildren<DoorAutomaticHorizontal>().back();
        cabinDoor.Close(); // behind somebody else
        stage.Seconds(2);
        ASSERT_FALSE(isOut());
        // The rider is still inside after the door has shut, so using it has to let him out.
        cabinDoor.Interact();
        EXPECT_TRUE(stage.Within(2, isOut));
    }

    TEST(DoorWithAnimation, TellsWhenItsClipHasOpenedIt)
    {
        Stage stage("HuntingGround", 1);
        auto& door = *Hang(stage, "BasementEntrance").FindInChildren<DoorWithAnimation>();
        int opened = 0;
        door.DoorOpen.Add(&door, [&] { ++opened; });
        door.Interact();
        // Using the door only starts the clip. The event comes later and must be raised once.
        EXPECT_EQ(opened, 0);
        EXPECT_TRUE(stage.Within(5, [&] { return opened == 1; }));
        Log::TakeProblems(); // this ground hasn't its sound
    }

    TEST(DoorBase, AForcedUnlockLeavesItAsItStands)
    {
        Stage stage("HuntingGround", 1);
        auto& door = *Hang(
            stage, "Door", R"({"id": "lock", "name": "Lock", "template": "CodeLock", "position": [1.2, 1.3, -0.2],
            "components": [{"LockCode": {"uid": "forced", "lockTarget": "door/leaf"}}]})")
                          .FindInChildren<DoorRegular>();
        // No SetLock is needed here: the lock finds the leaf by the path in its lockTarget.
        ASSERT_TRUE(door.IsLockedByLock());
        // Taking the lock away isn't the same as opening: the door stays shut, and the lock's id
        // is noted as unlocked. ForceUnlockAndOpen below does both.
        door.ForceUnlock();
        stage.Seconds(2);
        EXPECT_FALSE(door.IsOpened());
        EXPECT_FALSE(door.IsLockedByLock());
        EXPECT_TRUE(stage.Get<LockDataHolder>().IsUnlocked("forced"));

        door.ForceLock();
        ASSERT_TRUE(door.IsLockedByLock());
        door.ForceUnlockAndOpen();
        stage.Seconds(2);
        EXPECT_TRUE(door.IsOpened()) << "the lock doesn't shut it again";
    }

    TEST(DoorNextLevel, NobodyCatchesWhoeverLeaves)
    {
        Hunt hunt;
        SceneObject& exit = Author(hunt, R"({"template": "ExitDoor", "position": [5, 0, -4],
            "parts": {"leaf": {"components": [{"DoorNextLevel": {"nextLevelName": "TestScene"}}]}}})");
        hunt.PlacePlayer({5, 0, -6});
        // The hunter looks at the player from 4 behind him. The catch is then asked for directly,
        // once the door has had time to open, and his state must not change to it.
        hunt.Put({5, 0, -10}, {5, 0, -6});
        exit.FindInChildren<DoorRegular>()->Interact();
        hunt.Seconds(0.7);
        hunt.ridazizu->CatchPlayer();
        EXPECT_NE(hunt.Kind(), StateAiType::CatchPlayer);
        hunt.Until(
            "the next level stands", [&] { return hunt.GetScene().GetName() == "TestScene"; }, 1200);
    }
}
