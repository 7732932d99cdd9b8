/*
 * Walks through what the house holds beside the main quest, and checks that hunters, arrow and
 * hiding places fit its layout. A House starts the level on a given save folder, puts the player
 * at a given place and lets the world settle; from there each test uses and picks things by their
 * ids. Sixty steps make a second. Two houses on one folder, one after the other, stand for two
 * visits, so the folder has to be declared before them and outlive them.
 */
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/texts/Localisation.h"
#include "game/ai/creatures/AlienCatView.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/BackpackItem.h"
#include "game/level/furniture/SecretQuest.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/effects/HelpArrow.h"
#include "game/shop/IStoreProvider.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/LevelJourney.h"

// What one finds in the gardener's house without being sent there.
namespace
{
    struct House : LevelJourney
    {
        // The player is set down directly at the place of interest, so a test doesn't depend on
        // the way there. The closing steps let physics and interaction notice him in his new
        // position.
        House(const std::filesystem::path& saves, const Vector3& place, const char* level = "Level1")
            : LevelJourney(level, 1, saves)
        {
            LeaveInPeace();
            Find("player").SetPosition(place);
            Step(20);
        }
        // For things whose uid a test doesn't know, such as those made during play. The first one
        // of the type in the scene is taken; if there is none, the test fails here and not in a
        // later wait.
        void PickOne(ItemType type)
        {
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->GetItemType() == type)
                    return Pick(each->Uid);
            Fail("finds none", Here::current());
        }
    };

    TEST(House, AGuestFromTheColdIsPottedForAToyGun)
    {
        const SaveFolder saves;
        {
            House house(saves.path, {-5, 0, 9.6f});
            house.Use(house.Find("fridge/leaf"));
            house.Step(60);
            house.Pick("HouseCryoCapsule");
            house.Pick("HousePot");
            house.Use(house.Find("stove"));
            house.Step(60);
            house.TakePicture("HouseStove");
            // Ten seconds on the stove, after which the plant must be ready to be picked.
            house.Step(600);
            house.PickOne(ItemType::CryoPlant);
            // The bell has to be there first, or the wait for its disappearance would succeed at
            // once without the guest having been potted.
            ASSERT_TRUE(house.Find("gunBell").IsActive());
            house.Use(house.Find("guestPot"));
            house.Until("the bell is gone", [&] { return !house.Find("gunBell").IsActive(); });
            house.Step(60);
            house.TakePicture("HouseGuest");
        }
        // A second visit on the same saves: the bell must stay away and the plant stay in its pot,
        // and only now is the toy gun picked.
        House house(saves.path, {-5.6f, 0, 15.4f});
        EXPECT_FALSE(house.Find("gunBell").IsActive()) << "he was potted in an earlier visit";
        EXPECT_TRUE(house.Find("guestPlant").IsActive());
        house.Pick("HouseToyGun");
    }

    TEST(House, TheCatIsStrokedAndNothingShinesOnThatTheHandsHaveLeft)
    {
        const SaveFolder saves;
        House house(saves.path, {-11.3f, 0, 13.4f});
        SceneObject& cat = house.Find("cat");
        SceneObject& player = house.Find("player");
        auto& shine = *house.Find("frontLock").Find<HighlightableObject>();
        player.SetPosition({1, 0, 2.6f});
        house.LookAt(shine.GetTransform().GetPosition());
        house.Step(20);
        // The highlight shows as an additional material on the renderer, so the number of
        // materials tells whether the lock shines.
        const auto rims = [&] { return house.Find("frontLock").Find<Renderer>()->GetSharedMaterials().size(); };
        const std::size_t shining = rims();
        player.SetActive(false); // as in a cinematic
        // No step lies between the two counts: the shine has to go as the player is switched off,
        // not a frame later.
        EXPECT_LT(rims(), shining);
        player.SetActive(true);
        player.SetPosition({-11.3f, 0, 13.4f});

        bool isStroked = false;
        // Subscribed before the cat is touched, so that the end of the stroking can't be missed.
        cat.Find<AlienCatView>()->OnInteractionComplete.Add(&cat, [&isStroked] { isStroked = true; });
        // Aims a little above the cat's origin, because a look at the origin itself would go to
        // the floor.
        house.LookAt(cat.GetPosition() + Vector3{0, 0.25f, 0});
        house.Step(30);
        house.Press("Action");
        house.Until(
            "it has had enough", [&] { return isStroked; }, 900);
    }

    TEST(House, ARocketOpensTheWayToTheStarsAndTheirGift)
    {
        const SaveFolder saves;
        House house(saves.path, {-7, 6, 13.6f});
        house.Own("HouseSecretRocket");
        house.Use(house.Find("bookcase"));
        house.Until("it is fitted", [&] { return house.Find("bookcase").Find<SecretQuest>()->isPartsConnected(); });
        // The bookcase needs time to clear the way after its parts are joined; walking on at once
        // would run into it.
        house.Step(260);
        house.TakePicture("HouseSecretRoom");
        // Two legs, because the opening is narrow: first sideways to x -8.15 in front of it, then
        // straight through from z 14.6 to 16.7.
        house.WalkTo({-8.15f, 6, 14.6f});
        house.WalkTo({-8.15f, 6, 16.7f});
        house.Use(house.Find("planets"));
        house.WaitFor(Localisation::Get("GLOBUS_TEXT"));
    }

    TEST(House, TheArrowLeadsToKeysAndCodesBeforeItLeadsToTheirLocks)
    {
        const SaveFolder saves;
        House house(saves.path, {14, 0, 0});
        // Waits instead of checking at once, since the arrow may take some frames to choose anew.
        // Each call must follow the event that changes the target, so the calls below form a
        // chain.
        const auto expectArrowTo = [&](const std::string& id)
        {
            house.Until("the arrow points to " + id,
                [&] { return house.Get<PlayerControllerNew>().HelpArrow()->GetTarget() == &house.Find(id); });
        };
        house.Find("gateLock").Find<LockBase>()->Open();
        house.Use(house.Find("garageLever"));
        expectArrowTo("truckLeverSpot");
        house.Find("player").SetPosition({15.6f, 0, 3.4f});
        house.Step(20);
        house.Use(house.Find("truckLever"));
        expectArrowTo("houseKeySpot");

        for (const char* lock : {"frontLock", "studyLock"})
            house.Find(lock).Find<LockBase>()->Open();
        expectArrowTo("noteSpot");
        // Only the player's place changes here, and the arrow must go on from the note to the sign
        // at the lock it belongs to.
        house.Find("player").SetPosition({7.5f, 0, 15.6f});
        expectArrowTo("labelLock/sign");

        house.Find("labelLock").Find<LockBase>()->Open();
        expectArrowTo("goldKeySpot");
        // Owning the key is enough to move the arrow from the key's place to its lock; he needn't
        // have picked it up there.
        house.Own("HouseGoldKey");
        expectArrowTo("atticLock/sign");
    }

    TEST(House, WhoUnlocksItDoesNotFindItsGardenerBehindTheDoor)
    {
        for (const char* level : {"Level1", "Level1_Minecraft"})
        {
            const SaveFolder saves;
            House house(saves.path, {0, 0, -7.4f}, level);
            house.Find("gateLock").Find<LockBase>()->Open();
            // The first 25 seconds pass unchecked; the loop then looks once a second, from 25 to
            // 55.
            house.Step(25 * 60);
            const Vector3 door = house.Find("frontDoor").GetPosition();
            const SceneObject& him = house.Get<NpcLevelSpawner>().Ridazizu()->GetObject();
            for (int second = 25; second < 56; ++second)
            {
                // The door is opened in the middle, after 15 looks, so the gardener is watched
                // both on his usual way and in the 16 looks from the unlocking on.
                if (second == 40)
                    house.Find("frontLock").Find<LockBase>()->Open();
                EXPECT_GT(Distance(him.GetPosition(), door), 8) << "after " << second << " s in " << level;
                house.Step(60);
            }
        }
    }

    TEST(House, WhoIsInAHurryLeavesThroughAWindowUpstairs)
    {
        const SaveFolder saves;
        House house(saves.path, {0, 3, 7.5f});
        house.LookAt({0, 4.7f, 0});
        Input::Key("W", true);
        // The condition also acts: it presses Space each time it is asked, so he jumps again and
        // again while W carries him to the window. He is out when he is both past z 2 and down at
        // the ground; height alone or distance alone could be reached inside.
        house.Until(
            "he has leapt out",
            [&]
            {
                house.Key("Space", 2);
                return house.GetPosition().z < 2 && house.GetPosition().y < 0.5f;
            },
            300);
        // Input is shared and not part of the house, so a key left down would stay down after this
        // test.
        Input::Key("W", false);
    }

    TEST(House, HuntersFindTheirWayIntoEachRoom)
    {
        const SaveFolder saves;
        House house(saves.path, {0, 0, 6});
        // Doors cut the mesh where they stand closed. Switching the obstacles off leaves only the
        // walls to block a way, which is what is being tested.
        for (NavigationObstacle* each : house.GetScene().FindAll<NavigationObstacle>()) // they open doors
            each->SetEnabled(false);
        house.Step(30);
        const Vector3 start = house.Find("hallBack").GetPosition();
        for (const char* id : {"hallPoint", "kitchenPoint", "wateringPoint", "livingPoint", "upperPoint", "upperFront",
                 "bedPoint", "radioPoint", "watchKitchen2", "watchKitchen3", "watchSideroom2", "watchSideroom3",
                 "watchUpstairs2", "kitchen1Hit", "living1Hit", "upper1Hit", "hall1Hit", "hall2Hit"})
        {
            const Vector3 goal = house.Find(id).GetPosition();
            EXPECT_EQ(Navigation::CalculatePath(start, goal, ScriptedRun::OnFoot()).status, PathStatus::Complete) << id;
            // A complete path may end at the nearest walkable point instead of the goal. This
            // makes sure that the point lies within 0.3 of it and not on the other side of a wall.
            EXPECT_LT(Distance(Navigation::SamplePosition(goal, 1).position, goal), 0.3f) << id << " is walled up";
        }
        // Rooms without a named point, given by coordinates on the floors at heights 0, 3 and 6.
        for (const Vector3& room : {Vector3{-5, 3, 7}, Vector3{-5, 3, 17}, Vector3{6, 0, 17}, Vector3{0, 0, 22},
                 Vector3{-6, 6, 8}, Vector3{7, 6, 16.5f}, Vector3{6.3f, 0, 11.1f}, Vector3{-8.8f, 3, 8.5f}})
            EXPECT_EQ(Navigation::CalculatePath(start, room, ScriptedRun::OnFoot()).status, PathStatus::Complete)
                << Records::ToText(room, true);
    }

    TEST(House, ZidasCellarAndTheStreetsApplesAreInTheBlockWorldToo)
    {
        LevelJourney street("Level1_Minecraft");
        street.LeaveInPeace();
        street.Pick("BlockStreetApple2");
        street.GoTo({41, -3, -25});
        // The height proves that he stands in the cellar and not on the street above the same
        // spot.
        EXPECT_NEAR(street.GetPosition().y, -3, 0.3f);
        street.TakePicture("HouseBlockCellar");
    }

    struct Buyer : Object
    {
        // A coroutine member, because the purchase has to be awaited, which the body of a test
        // can't do.
        Task<> Buy(IStoreProvider& store) { co_await store.BuyProduct("shop_ice"); }
    };

    TEST(House, WhatWasBoughtWithFullPocketsLiesInTheChestAtHome)
    {
        const SaveFolder saves;
        House house(saves.path, {-1, 0, -21});
        auto& things = house.Get<IInventoryProvider>();
        // The work is done in the condition. HasSpace is asked first, so no gun is created for a
        // full container, and the loop ends when a container is full or refuses an item.
        for (const InventoryType type : {InventoryType::Belt, InventoryType::Backpack})
            while (things.HasSpace(type) && things.PlaceInInventory(things.CreateItem(ItemType::Gun), type))
                ;
        house.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(500, nullptr);
        Buyer buyer;
        // The task is kept in a variable for the rest of the test, so the purchase isn't dropped
        // while the steps below carry it on.
        const Task<> purchase = buyer.Buy(house.game.GetContainer().Resolve<IStoreProvider>());
        house.WaitFor(Localisation::Get("POP_TEXT_SENT_TO_CHEST"));
        house.Press(Localisation::Get("POP_BUT_GOT_IT"));
        house.Step(60);
        house.Use(house.Find("chest"));
        house.WaitFor(Localisation::Get("CHEST_TITLE"));
        house.TakePicture("HouseChest");
    }

    TEST(House, BallsNotesAndDrawersWaitForWhoeverLooks)
    {
        const SaveFolder saves;
        House house(saves.path, {6, 3, 16});
        EXPECT_EQ(house.game.GetContainer().Resolve<BatteriesSpawnHolder>().GetData().size(), 10);
        house.Use(house.Find("radioTelescope"));
        house.WaitFor(Localisation::Get("SEEN_WALNUT"));
        // The remark must be gone before he goes on to the note, so that the two texts don't get
        // in each other's way.
        house.WaitUntilGone(Localisation::Get("SEEN_WALNUT"), 600);
        house.Use(house.Find("radioNote"));
        house.WaitFor(Localisation::Get("NOTE_RADIO"));
        house.TakePicture("HouseNote");
        house.Press("Close");
        house.Step(120);

        house.Find("player").SetPosition({-8.3f, 0, 10.8f});
        // The firecracker is picked last, once the drawer has had a second to open.
        house.Use(house.Find("kitchenDrawer/drawer"));
        house.Step(60);
        house.TakePicture("HouseDrawer");
        house.Pick("HouseFirecracker");
    }
}
