/*
 * Moves the player or raises an event, steps the game, and then asks the zones what they make of
 * it. The first two tests build areas from box triggers that overlap along z, so a position lies
 * in one box, in both or in neither, and an area must count as left only when its last box is. The
 * other two author their object from JSON and measure when its effect comes. Entering a box shows
 * after a few steps, whereas a deactivated player must be gone from the answers at once.
 */
#include "game/ai/policeman/Policeman.h"
#include "game/core/flow/SceneController.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/zones/GameHackedZone.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/level/zones/TargetTriggersInteractor.h"
#include "game/player/PlayerRaycaster.h"
#include "tests/Story.h"
#include "tests/game/ai/Guards.h"
#include "tests/game/level/Placing.h"

namespace
{
    // Tells the story of the player alone, so that anybody else who crosses the zone can't add a
    // word to it.
    struct ZoneEar : Implements<IMultiTriggerZoneEnterEvent, IMultiTriggerZoneExitEvent>
    {
        void OnEvent(EventTag<IMultiTriggerZoneEnterEvent>, MultiTriggerZone&, SceneObject& object) override
        {
            if (EntityExtensions::IsPlayer(object))
                Tell("in");
        }
        void OnEvent(EventTag<IMultiTriggerZoneExitEvent>, MultiTriggerZone&, SceneObject& object) override
        {
            if (EntityExtensions::IsPlayer(object))
                Tell("out");
        }
    };

    // Center and size are relative to the object, and size is the whole extent: center z -2 with
    // size z 3 reaches from -3.5 to -0.5.
    BoxCollider& AddTrigger(SceneObject& object, const Vector3& center, const Vector3& size)
    {
        auto& box = object.Add<BoxCollider>();
        box.SetTrigger(true);
        box.SetCenter(center);
        box.SetSize(size);
        return box;
    }

    TEST(MultiTriggerZone, WhoeverTouchesTwoOfItsTriggersLeavesWithTheSecond)
    {
        Hunt hunt;
        // The story is shared between tests, so whatever was told before, or while the hunt was
        // set up, must go first.
        story.clear();
        SceneObject& place = hunt.GetScene().Add("zone");
        // The two boxes reach from z -3.5 to -0.5 and from -1.5 to 1.5. So z -1 is in both, z 1 in
        // the second alone and z 5 in neither.
        AddTrigger(place, {0, 1, -2}, {3, 2, 3});
        AddTrigger(place, {0, 1, 0}, {3, 2, 3});
        auto& zone = place.Add<MultiTriggerZone>();
        ZoneEar ear;
        hunt.Get<EventAggregator>().Subscribe<IMultiTriggerZoneEnterEvent>(&ear);
        hunt.Get<EventAggregator>().Subscribe<IMultiTriggerZoneExitEvent>(&ear);
        SceneObject& player = hunt.player->GetObject();
        const auto visit = [&](const Vector3& at)
        {
            player.SetPosition(at);
            hunt.Step(4);
            return zone.Contains(player);
        };
        EXPECT_TRUE(visit({0, 0, -1}));
        EXPECT_TRUE(visit({0, 0, 1}));
        // One "in" for two boxes, and no "out" when the first was left. Reading the story also
        // empties it, which is why the next check expects "out" alone.
        EXPECT_EQ(Story(), "in");
        EXPECT_FALSE(visit({0, 0, 5}));
        EXPECT_EQ(Story(), "out");
        EXPECT_TRUE(visit({0, 0, 1}));
        player.SetActive(false); // nobody would notice
        // Asked without a step in between, so the zone can't wait until the simulation reports
        // that he left.
        EXPECT_FALSE(zone.Contains(player));
        player.SetActive(true);
        // He hasn't moved, yet he has to be found inside again after he was switched off.
        hunt.Step(4);
        EXPECT_TRUE(zone.Contains(player));
        // The last entries told their words too and nobody has read them; they would otherwise
        // reach the next test.
        story.clear();
    }

    TEST(TargetTriggersInteractor, KnowsTheAreaUntilItsLastTriggerIsLeft)
    {
        Hunt hunt;
        SceneObject& player = hunt.player->GetObject();
        auto& places = *player.Find<TargetTriggersInteractor>();
        // Two objects with one tag make one area, from z -1.5 to 1.5 and from 0.5 to 3.5. So -1 is
        // in the first, 1 in both, 3 in the second and 7 in neither.
        for (const float z : {0.0f, 2.0f})
        {
            SceneObject& yard = hunt.GetScene().Add("yard");
            yard.tag = "Yard";
            AddTrigger(yard, {0, 1, z}, {3, 2, 3});
        }
        const auto visit = [&](float z)
        {
            player.SetPosition({0, 0, z});
            hunt.Step(4);
            return places.IsInTriggerLocations();
        };
        EXPECT_TRUE(visit(-1));
        EXPECT_TRUE(visit(1));
        EXPECT_TRUE(visit(3));
        EXPECT_TRUE(places.IsInLocation("Yard"));
        EXPECT_FALSE(visit(7));
        EXPECT_EQ(places.GetCurrentLocation(), Locations::None);

        EXPECT_TRUE(visit(1)); // in both
        // Stopped and released while he stands in two triggers. If that entered them again, four
        // entries would face two exits, and at z 7 he would still seem to be in the yard.
        hunt.player->StopPlayer();
        hunt.Step(4);
        hunt.player->UnStopPlayer();
        hunt.Step(4);
        EXPECT_FALSE(visit(7)) << "stopping doesn't count twice";
        EXPECT_TRUE(visit(1));
        player.SetActive(false);
        // Read before any step, like the zone above: switching him off has to clear the place by
        // itself.
        EXPECT_EQ(places.GetCurrentLocation(), Locations::None);
        player.SetActive(true);
        hunt.Step(4);
        EXPECT_TRUE(places.IsInTriggerLocations());
    }

    // The scene that it leads to, or "" while nothing happens.
    std::string Destination(Hunt& hunt)
    {
        return hunt.game.GetContainer().Resolve<SceneController>().ActiveLevelName();
    }

    TEST(LevelTeleport, TakesThePlayerOutOfTheHuntersReach)
    {
        for (const std::string cover : {"FadeIn", "Transparent"})
        {
            Hunt hunt;
            // The JSON is cut inside a string value. The cover is put in there, and the second
            // literal closes the quote and the brackets that are still open.
            Author(hunt,
                R"({"template": "LevelTeleport", "position": [4, 0, -7], "components": [{"TriggerLevelTeleportView":
                {"targetLevelName": "TestScene", "screenBlockerOpenType": ")"
                    + cover + "\"}}]}");
            hunt.PlacePlayer({4, 0.1f, -7});
            const auto isOnTheWay = [&] { return Destination(hunt) == "TestScene"; };
            // The cover decides the timing: a transparent one leads to the other scene within 0.2
            // seconds, a fade keeps the level for longer, though not beyond another 4 seconds.
            const bool isAtOnce = hunt.Within(0.2, isOnTheWay);
            EXPECT_EQ(isAtOnce, cover == "Transparent");
            if (!isAtOnce)
            {
                // While the screen fades he is still in the level and counts as caught. A release
                // from elsewhere mustn't lift that, or he could be caught on his way out.
                hunt.player->UnCatch();
                EXPECT_TRUE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught)) << "nobody else catches him";
                EXPECT_TRUE(hunt.Within(4, isOnTheWay));
            }
            Log::TakeProblems(); // this ground hasn't the teleport's sound
        }
    }

    TEST(GameHackedZone, BringsThePolicemanOnce)
    {
        Guards guards;
        Policeman& policeman = *guards.Get<NpcLevelSpawner>().Policeman();
        auto& zone = *Author(guards, R"({"components": [{"GameHackedZone": {}}]})").Find<GameHackedZone>();
        // The event by itself doesn't bring the policeman; that takes a hit on the floor, raised
        // below.
        zone.OnEvent({});
        guards.Step(2);
        EXPECT_FALSE(policeman.GetObject().IsActive());
        auto& floor = guards.Get<PlayerRaycaster>().HackedGameZoneHit;
        floor.Raise();
        guards.Seconds(2.5);
        // A second hit, 2.5 seconds after the first. He is there 0.7 seconds later, so the wait
        // runs from the first hit and isn't started afresh by another.
        floor.Raise();
        EXPECT_FALSE(policeman.GetObject().IsActive());
        guards.Seconds(0.7);
        EXPECT_TRUE(policeman.GetObject().IsActive());
        EXPECT_EQ(policeman.CurrentState().StateType(), StateAiType::ChasePlayer);
        Log::TakeProblems(); // this ground hasn't its sound
    }
}
