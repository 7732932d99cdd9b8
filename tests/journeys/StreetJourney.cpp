#include "engine/input/Input.h"
#include "engine/texts/Localisation.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanStates.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/street/RobocatProps.h"
#include "game/levels/earth/street/SewerRide.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/GunPlayer.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MinigamePlayer.h"
#include "tests/journeys/StoryRoad.h"

namespace
{
    struct Street : LevelJourney
    {
        Street()
            : LevelJourney("Level1")
        {
            LeaveInPeace();
        }
        void UntilStatus(int quest, QuestStatus status, Place place = Here::current())
        {
            auto& statuses = Get<QuestStatusHolder>();
            Until(
                "quest " + std::to_string(quest) + " goes on",
                [&] { return statuses.Contains(quest) && statuses.GetData(quest) == status; }, 900, place);
            Step(30);
        }
    };

    TEST(Street, ThePolicemanMindsWhoIsWithinTheTapeRoundHisVan)
    {
        LevelJourney game("Level1");
        Policeman& policeman = *game.Get<NpcLevelSpawner>().Policeman();
        game.Step(60);
        EXPECT_GT(Distance(policeman.GetTransform().GetPosition(), game.GetPosition()), 20);
        const auto isMinded = [&](const Vector3& place)
        {
            const Vector3 lookout{1, 0, -12};
            policeman.SetPositionAndRotation(lookout, Quaternion::LookRotation(place - lookout));
            policeman.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
            game.GoTo(place);
            return IsChasing(policeman.CurrentState().StateType());
        };
        EXPECT_FALSE(isMinded({4.6f, 0, -15.2f})) << "the pavement is everybody's";
        EXPECT_TRUE(isMinded({4.6f, 0, -13}));
        game.LookAt(policeman.GetTransform().GetPosition() + Vector3::up);
        game.TakePicture("PoliceVan");
    }

    TEST(Street, TheSewerLeadsIntoTheYard)
    {
        Street game;
        const auto& ride = game.Find<TunnelPathHandler>();
        game.GetScene().Find<BackpackItem>()->GetTransform().SetPosition(game.Find("entry").GetPosition());
        game.Step(10);
        EXPECT_FALSE(ride.IsInside()) << "only he starts the ride";
        game.GoTo({-11, 0, -11});
        game.LookAt({-14, 1.6f, -11});
        Input::Key("W", true);
        game.Until(
            "he has come down", [&] { return game.GetPosition().y < -4.7f; }, 600);
        Input::Key("W", false);
        game.TakePicture("Sewer1");
        game.WalkTo({-14, -5, -10.6f});
        game.LookAt({-14, -4, 2});
        Input::Key("W", true);
        game.Until(
            "the water takes him", [&] { return ride.IsInside(); }, 900);
        Input::Key("W", false);
        game.Step(60);
        game.TakePicture("Sewer2");
        game.Until(
            "it lets go of him", [&] { return !ride.IsInside(); }, 900);
        game.TakePicture("Sewer3");
        game.LookAt({-14, -3.4f, 24});
        Input::Key("W", true);
        game.Until(
            "he is in the yard", [&] { return game.GetPosition().y > -0.1f && game.GetPosition().z > 20; }, 900);
        Input::Key("W", false);
        game.Step(120);
        EXPECT_GT(game.GetPosition().y, -0.2f) << "and doesn't fall back";
        game.TakePicture("Sewer4");
        game.WaitFor(Localisation::Get("HOUSE_HINT_GARAGE")); // not the gate: he is past it
    }

    TEST(Street, TheSinkTakesOnlyWhatCanBeFoundAgain)
    {
        Street game;
        auto& inventory = game.Get<IInventoryProvider>();
        auto& hands = game.Get<PlayerInteractSystem>();
        Ref<SceneObject> used;
        const auto use = [&](ItemType type)
        {
            Item& item = inventory.CreateItem(type);
            inventory.PlaceInInventory(item, true);
            hands.SwapToItem(item, false);
            game.Step(90);
            used = hands.ItemInHands();
            game.Find("sink").Find<IInteractable>()->Interact();
            game.Step(10);
            return inventory.GetInventoryItemsCount(type);
        };
        EXPECT_EQ(use(ItemType::Apple), 0);
        game.Step(60);
        EXPECT_EQ(hands.ItemInHands(), nullptr);
        EXPECT_LT(Distance(used->GetPosition(), game.Find("sinkPlace").GetPosition()), 0.01f);
        EXPECT_EQ(use(ItemType::GateKey), 1);
        game.WaitFor("You may still need this");
        EXPECT_EQ(hands.ItemInHands(), used.Get());
    }

    TEST(Street, RoveresCamerasStayOff)
    {
        Street game;
        const auto box
            = [&]() -> RovereCamerasControlBox& { return *game.Find("cameraBox").Find<RovereCamerasControlBox>(); };
        box().HandleBulletHit(BulletAttribute::OpenAlienLock);
        EXPECT_FALSE(box().IsActivated());
        game.StartAgain();
        EXPECT_FALSE(box().IsActivated()) << "after a restart";
    }

    TEST(Street, WhoeverRingsCanReadTheAnswer)
    {
        Street game; // only those whom the neighbours let loose are after him
        auto& statuses = game.Get<QuestStatusHolder>();
        Object listener;
        bool isCaught = false;
        game.Get<IWindowHandler>().OpenWindowEvent().Add(
            &listener, [&](WindowType type) { isCaught |= type == WindowType::PopupReborn; });
        for (const auto& [bell, quest] : {std::pair("razadBell", 10), {"zidaBell", 11}, {"rovereBell", 12}})
        {
            game.Use(game.Find(bell));
            game.UntilStatus(quest, QuestStatus::Accepted);
            game.Step(1500);
            ASSERT_FALSE(isCaught) << bell;
            if (quest == 11)
                statuses.SetData(quest, QuestStatus::Completed);
        }
    }

    void HelpTheNeighbours(Street& game)
    {
        game.Use(game.Find("razadBell"));
        game.UntilStatus(10, QuestStatus::Accepted);
        game.Reached();
        game.Own("HouseWrench");
        game.Use(game.Find("razadBell"));
        game.Step(60);
        game.Reached();
        game.Use(game.Find("razadBox"));
        game.WaitFor("Lead the current to every lamp");
        game.Key("Escape"); // and once more
        game.Step(30);
        game.Use(game.Find("razadBox"));
        MinigamePlayer::JoinWires(game, 0.1);
        game.Step(100);
        game.Reached();
        game.Use(game.Find("razadPump"));
        EXPECT_TRUE(MinigamePlayer::PumpLever(game));
        game.Step(60);
        EXPECT_EQ(game.GetScene().FindAll<MiniDendroidRunnerView>().size(), 2u) << "are after him on his way";
        game.Reached();
        game.GoTo(game.Find("gardenSafe").GetPosition() + Vector3{5, 0, 0});
        game.LookAt(game.Find("gardenSafe").GetPosition());
        Input::Key("W", true);
        game.Until("he mans the gun", [&] { return game.Get<MiniDendroidFacade>().IsInProgress(); });
        game.Step(20);
        Input::Key("W", false);
        EXPECT_FALSE(game.Find("razad").IsActive()) << "in the line of fire";
        const float pitch = game.Get<MiniDendroidFacade>().Gun()->RotationRoot().GetLocalEulerAngles().x;
        EXPECT_NEAR(std::remainder(pitch, 360.0f), 0, 0.1f) << "the key that he came with doesn't turn it";
        GunPlayer::Win(game, game.Get<MiniDendroidFacade>());
        game.UntilStatus(10, QuestStatus::Completed);
        game.TakePicture("Street1");
        game.Use(game.Find("crabGun"));
        game.Until("he mans it again", [&] { return game.Get<MiniDendroidFacade>().IsInProgress(); });
        game.Get<MiniDendroidFacade>().EndGame(EndGameReason::Close);
        game.Step(30);
        for (const float away : {5.0f, 0.0f}) // off the gravel, and onto it again
        {
            game.Find("player").SetPosition(game.Find("gardenSafe").GetPosition() + Vector3{away, 0, 0});
            game.Step(60);
        }
        EXPECT_FALSE(game.Get<MiniDendroidFacade>().IsInProgress()) << "nobody asked for another game";
        for (const char* each : {"razadBox", "razadPump"})
            EXPECT_EQ(game.Find(each).Find<InteractableFlow>()->State(), "Idle") << each;

        game.LeaveInPeace(); // those whom Razad has let loose, too
        game.Use(game.Find("rovere")); // as good as his bell
        game.UntilStatus(12, QuestStatus::Accepted);
        game.Reached();
        game.Use(game.Find("cameraBox"));
        MinigamePlayer::JoinWires(game, 0.1);
        game.Until("the cameras are off",
            [&] { return !game.Find("cameraBox").Find<RovereCamerasControlBox>()->IsActivated(); });
        game.Step(30);
        game.Reached();
        game.Own("HouseCardSilver");
        game.Own("HouseFuelCan");
        game.Step(30);
        game.Use(game.Find("cardSwitch"));
        game.Step(30);
        game.Reached();
        game.GoTo(game.Find("links").GetPosition(), 1.5f); // it comes down for him again
        game.Until(
            "the platform is down", [&] { return game.Find("platform").GetPosition().y < 0.2f; }, 600);
        game.TakePicture("Street2");
        game.Pick("HouseMemoryChip");
        game.Use(game.Find("generator"));
        game.Step(60);
        game.Use(game.Find("catComputer"));
        game.Step(120);
        game.TakePicture("Street3");
        game.StartAgain();
        EXPECT_EQ(game.Find("generator").Find<InteractableFlow>()->State(), "HasFuel") << "still";
        game.Use(game.Find("catComputer"));
        GunPlayer::Win(game, game.Get<MinigameRobocatFacade>());
        game.UntilStatus(12, QuestStatus::Completed);

        game.Use(game.Find("zidaBell"));
        game.UntilStatus(11, QuestStatus::Accepted);
        game.Reached();
        game.Use(game.Find("lemonTub"));
        game.Step(60);
        EXPECT_FALSE(game.Find("zidaComputer").Find<InteractableFlow>()->IsEnabled())
            << "he has nothing to put into it";
        game.Own("HouseFertilizer");
        game.Use(game.Find("lemonTub"));
        game.Step(300);
        EXPECT_TRUE(game.Sees(Localisation::Get("ZIDA_BUGS"))) << "what she said before doesn't take it away";
        game.Reached();
        game.Use(game.Find("zidaComputer"));
        GunPlayer::Win(game, game.Get<MinigameBugsFacade>());
        game.UntilStatus(11, QuestStatus::Completed);
        EXPECT_FALSE(game.Find("zidaComputer").Find<InteractableFlow>()->IsEnabled());
        game.Pick("ZidaLollipop");
        game.TakePicture("Street4");
    }

    TEST(Street, TheNeighboursGetTheirThings)
    {
        Street game;
        HelpTheNeighbours(game);
    }
    // STORY=1: after each step he is caught.
    TEST(Street, TheNeighboursWaitForWhoeverIsCaught)
    {
        if (std::getenv("STORY") == nullptr)
            GTEST_SKIP() << "only on demand";
        Street game;
        LevelJourney::interruption = [](LevelJourney& journey) { journey.StartAgain(); };
        const std::shared_ptr<void> end(nullptr, [](void*) { LevelJourney::interruption = nullptr; });
        HelpTheNeighbours(game);
    }

    TEST(Street, OnlyWhoeverWasInTheVanHasLookedIntoIt)
    {
        Street game;
        const auto vanTask
            = [&] { return game.Get<QuestTaskStatusHolder>().GetData(7, TaskId::Level1_Ridazizu_Quest1_Task13); };
        game.Own("HouseGateKey");
        game.WaitFor(Localisation::Get("HOUSE_HINT_VAN"));
        EXPECT_EQ(vanTask(), TaskStatus::Active);
        game.Find("gateLock").Find<LockBase>()->Open(); // as after the first steps
        game.WaitFor(Localisation::Get("HOUSE_HINT_GARAGE"));
        EXPECT_EQ(vanTask(), TaskStatus::None);
        game.StartAgain();
        game.WaitFor(Localisation::Get("HOUSE_HINT_GARAGE"));
        EXPECT_EQ(vanTask(), TaskStatus::None);
    }

    TEST(Street, WhoeverWasInTheVanFindsItTicked)
    {
        Street game;
        game.Own("HouseGateKey");
        game.WaitFor(Localisation::Get("HOUSE_HINT_VAN"));
        game.Find("vanConsole").Find<IInteractable>()->Interact();
        game.Step(10);
        const auto isTicked = [&] {
            return game.Get<QuestTaskStatusHolder>().GetData(7, TaskId::Level1_Ridazizu_Quest1_Task13)
                == TaskStatus::Complete;
        };
        EXPECT_TRUE(isTicked());
        game.StartAgain();
        EXPECT_TRUE(isTicked()) << "and after a catch";
    }

    TEST(Street, TheJournalIsExplainedAgainToWhoeverQuitsMeanwhile)
    {
        const std::filesystem::path saves = "build/journeys/JournalExplained";
        std::filesystem::remove_all(saves);
        {
            LevelJourney before("Level1", 1, saves);
            before.Get<GlobalDataHolder>().Data().isTutorialActive = true;
            before.Get<GlobalDataHolder>().Save();
        }
        const std::string explanation = "Your journal: who asked for what, and what to do next";
        for (const bool isPatient : {false, true})
        {
            LevelJourney game("Level1", 1, saves);
            game.LookAt({-5, 1, -21});
            game.Key("W", 40);
            game.WaitFor(explanation);
            game.Step(30);
            if (isPatient)
                game.WaitUntilGone(explanation, 600);
        }
        LevelJourney game("Level1", 1, saves);
        game.WaitFor(Localisation::Get("TUTORIAL_HINT_4"));
        EXPECT_FALSE(game.Sees(explanation)) << "once is enough";
    }

    TEST(Street, TheFirstStepsLeadToTheFrontDoorAndAreTakenOnce)
    {
        const std::filesystem::path saves = "build/journeys/FirstSteps";
        std::filesystem::remove_all(saves);
        {
            LevelJourney before("Level1", 1, saves);
            before.Get<GlobalDataHolder>().Data().isTutorialActive = true;
            before.Get<GlobalDataHolder>().Save();
        }
        LevelJourney game("Level1", 1, saves);
        LevelJourney::interruption = [hasRead = false](LevelJourney& journey) mutable
        {
            if (!std::exchange(hasRead, true)) // he leaves as soon as he has read the letter
                return journey.StartAgain();
            if (journey.Find("gateLock").Find<LockBase>()->IsLocked())
                return;
            LevelJourney::interruption = nullptr;
            journey.StartAgain(); // he is caught behind the gate
        };
        const std::shared_ptr<void> end(nullptr, [](void*) { LevelJourney::interruption = nullptr; });
        StoryRoad::PlayFirstSteps(game);
        EXPECT_FALSE(game.game.GetContainer().Resolve<GlobalDataHolder>().Data().isTutorialActive);
    }
}

void StoryRoad::PlayFirstSteps(LevelJourney& game)
{
    game.WaitFor("Move the mouse to look around");
    game.LookAt({-5, 1, -21});
    game.WaitFor("Walk with W, A, S and D");
    game.Key("W", 40);
    game.WaitFor("Your journal: who asked for what, and what to do next");
    game.Press("Background");
    game.GoTo({-3, 0, -21});
    game.Use(game.Find("mailbox"));
    game.Step(30);
    game.Reached();
    game.WaitFor("Take the last apple from the bench");
    game.Use(game.Find("homeDoor"));
    game.WaitFor("Dinner can wait. The tree can't");
    for (const BackpackItem* item : game.GetScene().FindAll<BackpackItem>())
        if (item->Uid == "TutorialApple")
            EXPECT_NEAR(item->GetTransform().GetPosition().y, 0.5f, 0.1f) << "on the bench, where one looks for it";
    game.Pick("TutorialApple");
    game.Key("C", 3);
    game.Step(30);
    game.Key("C", 3);
    if (game.Find("gateLock").Find<LockBase>()->IsLocked())
    {
        game.Pick("TutorialGateKey");
        game.Unlock("gateLock");
    }
    if (!game.Get<QuestPropertyDataHolder>().HasProperty("TutorialDroneSeen"))
        game.SkipFilm(); // a drone looks round the yard
    game.TakePicture("Steps1");
    game.GoTo({6.9f, 0, 2.9f});
    game.GoTo({-15.8f, 0, 19}, 0.8f);
    game.WaitFor("Pull the lever on the front of the garage, beside its gate", 600); // though the trap has gone off
    game.Step(600);
    game.Use(game.Find("garageLever"));
    game.Step(240);
    game.Use(game.Find("truckLever"));
    game.Step(60);
    game.GoTo({14.35f, 0, 2.6f});
    game.WalkTo({14.35f, 2.2f, 8.6f});
    game.PickHere("TutorialSilverKey");
    game.WalkTo({14.35f, 2.2f, 8.6f});
    game.WalkTo({14.35f, 0, 2.6f});
    game.Use(game.Find("frontLock"));
    game.TakePicture("Steps2");
    game.WaitFor("Skip the tutorial", 900);
    game.Press("Skip the tutorial");
    game.WaitFor("Tap to continue", 900);
}
