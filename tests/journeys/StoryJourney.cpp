/*
 * Plays the levels of the story as a player would, from entry to exit. A function for each level,
 * shared through the namespace StoryRoad, is run alone by a parameterised test and in sequence by
 * the long Story test, which adds the arcade cabinets, the flight and the ways between. Progress
 * is made by picking, unlocking and using things by name, with waits on the level's state in
 * between. Other tests quit halfway and open the same saves again. Analytics lines are collected
 * on the way and compared with lists of expected beginnings.
 */
#include "engine/input/Input.h"
#include "engine/texts/Localisation.h"
#include "game/ai/drones/ScorpionDrone.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Level2RidazizuCaller.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/AlienKey.h"
#include "game/items/Rocket.h"
#include "game/items/ValveInteract.h"
#include "game/level/doors/DoorVertical.h"
#include "game/level/furniture/SecretQuest.h"
#include "game/level/hazards/Turret.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/locks/LockBase.h"
#include "game/level/locks/LockCode.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/level/locks/LockRandomLevers.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/basement/AlienKeyButtonActivationPanel.h"
#include "game/levels/earth/basement/PortalPanel.h"
#include "game/levels/earth/spaceport/ShipChargingStationDataHolder.h"
#include "game/levels/earth/spaceport/WaterfallActivationPanel.h"
#include "game/levels/zovu/RoviZavRidazizuSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/inventory/InventoryUiServices.h"
#include "tests/game/services/analytics/AnalyticsLog.h"
#include "tests/journeys/CityRoad.h"
#include "tests/journeys/GunPlayer.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MainRoad.h"
#include "tests/journeys/MinigamePlayer.h"
#include "tests/journeys/Pilot.h"
#include "tests/journeys/StoryRoad.h"

// The story, level by level, as a player goes through it.
namespace
{
    // Does nothing when the lock is open already, which lets a level be taken up again after a
    // restart.
    void EnterCode(LevelJourney& game, const std::string& id)
    {
        auto& code = *game.Find(id).Find<LockCode>();
        if (!code.IsLocked())
            return;
        game.Use(game.Find(id));
        // The digits are read from the lock itself and pressed one by one, so the test keeps
        // working whatever code the level has drawn.
        for (const int digit : code.Code())
            game.Press(std::to_string(digit));
        game.Press("Enter");
        game.Until("the code is right", [&] { return !code.IsLocked(); });
        game.Step(60);
        game.Reached();
    }

    // Switches off the neighbour and the drones that the level has at this moment. A level entered
    // anew has new ones, so it has to be called again after each entry.
    void SendGuardsAway(LevelJourney& game) // they get another run
    {
        game.Step(60);
        game.Get<NpcLevelSpawner>().Ridazizu()->GetObject().SetActive(false);
        for (ScorpionDrone* each : game.GetScene().FindAll<ScorpionDrone>())
            each->GetObject().SetActive(false);
    }
}

namespace StoryRoad
{
    // The rooms depend on one another: the crane comes before the gold key, the key before the
    // museum's lock, and the bottles before the green card. A lost minigame is noted by
    // EXPECT_TRUE but doesn't stop the run, so the failure that follows may have its cause further
    // up.
    void PlayCity(LevelJourney& game)
    {
        CityRoad::Arrive(game);
        game.TakePicture("City1");
        game.Reached();
        CityRoad::GoToCrane(game);
        EXPECT_TRUE(MinigamePlayer::SteerCrane(game));
        game.Step(60);
        game.Reached();
        game.Pick("CityGoldKey");
        CityRoad::GoToTalk(game);
        EXPECT_TRUE(MinigamePlayer::Listen(game));
        game.Step(60);
        game.TakePicture("City2");
        game.Reached();
        game.Unlock("museumLock");
        game.Use(game.Find("desk"));
        game.WaitFor(Localisation::Get("CITY_TWO_HINT_SEARCH"));
        EXPECT_TRUE(MinigamePlayer::Search(game));
        game.TakePicture("City3");
        game.Reached();
        GunPlayer::WinBottles(game);
        game.Reached();
        game.Pick("CityCardGreen");
        game.TakePicture("City4");
        game.Unlock("museumCard");
        game.Use(game.Find("plan"));
        game.Step(60);
        game.TakePicture("City5");
        game.Reached();
        game.Use(game.Find("portalRing"));
        game.WaitFor(Localisation::Get("CITY_PORTAL_USED"));
        game.GoTo({-24, 6, 24.8f}); // to the ship itself; its console does the same
        game.LookAt(game.Find("shuttleShip").GetPosition());
        game.Step(10);
        game.Press("Action");
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it flies to the laboratory", [&] { return scenes.ActiveLevelName() == "RoviZav"; }, 600);
    }

    // Needs the cards, the crystal and the console's key in this order, since each lock on the way
    // hides what the next step asks for.
    void PlayLaboratory(LevelJourney& game)
    {
        game.Step(60);
        game.Get<RoviZavRidazizuSpawner>().SpawnRidazizu(); // he comes sooner than he would
        game.LeaveInPeace();
        game.GoTo({0, 0, 8});
        game.GoTo({13, 0, 12});
        game.Pick("LabCardBlue");
        game.Unlock("seedLock");
        game.Pick("LabCrystal");
        game.Pick("LabCardGold");
        game.TakePicture("Lab1");
        game.Unlock("keyLock");
        game.Pick("LabConsoleKey");
        game.GoTo({0, 0, 14});
        game.GoTo({0, 0, 30});
        game.Use(game.Find("plate"));
        game.Step(30);
        game.Reached();
        // The console is used twice, with 30 frames between, before its minigame is played. The
        // crystal and the key have to be in his pockets by then.
        game.Use(game.Find("console"));
        game.Step(30);
        game.Use(game.Find("console"));
        EXPECT_TRUE(MinigamePlayer::PumpLever(game));
        game.Step(60);
        game.TakePicture("Lab2");
        game.Reached();
        // The cabin's place is copied while it is still below, as the lift takes it away later. He
        // first stops 3.4 units in front of it and then walks straight in.
        const Vector3 cabin = game.Find("labLift/lift").GetPosition();
        game.GoTo(cabin - Vector3{0, 0, 3.4f});
        game.WalkTo(cabin + Vector3{0.3f, 0, 0});
        game.LookAt(game.Find("labLift/cabin/button").GetPosition());
        game.Step(10);
        game.Press("Action");
        // The upper floor lies at 6, where he walks on below; 5.9 takes him as arrived without
        // asking for the exact height.
        game.Until(
            "he is up", [&] { return game.GetPosition().y > 5.9f; }, 900);
        game.TakePicture("Lab3");
        game.Step(120);
        game.WalkTo({0, 6, 49.6f});
        game.Use(game.Find("hologram"));
        game.Step(60);
        game.TakePicture("Lab4");
        game.Key("C", 3);
        game.WaitFor(Localisation::Get("QUEST_REWARD_TITLE"));
        game.Step(60);
        game.TakePicture("Lab5");
        game.Press("Close");
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it leads back to the city", [&] { return scenes.ActiveLevelName() == "ZuzeRuze"; }, 1500);
    }

    // Plays both houses, "Level1" and "Level1_Minecraft", so what it uses by name has to exist in
    // both.
    void PlayHouse(LevelJourney& game)
    {
        game.LeaveInPeace();
        game.Pick("HouseGateKey");
        game.Unlock("gateLock");
        game.TakePicture("House1");
        game.Use(game.Find("garageLever"));
        game.Step(240);
        const auto standBeforeGarage = [&] // its gate shuts behind people and rises before them
        {
            game.GoTo({14.2f, 0, 1});
            game.Until("the gate is up", [&] { return game.Find("garageGate/panel").GetPosition().y > 3.59f; });
            game.Step(30);
        };
        standBeforeGarage();
        game.Use(game.Find("truckLever"));
        // The lowered car is the way up to the loft. Going on before it is down would leave him
        // without a step to climb.
        game.Until("the car is down", [&] { return game.Find("truck").GetPosition().y < 0.1f; });
        game.TakePicture("House2");
        game.Reached();
        // Starting again or simply walking off may have shut the gate in the meantime, so he waits
        // before it a second time.
        standBeforeGarage();
        game.GoTo({14.35f, 0, 2.6f});
        game.LookAt({14.35f, 2.2f, 8.6f});
        // Climbs by holding the key towards the point he looks at, until he has passed z 8.5. The
        // key stays down until it is set to false, so the release after the wait must not be lost.
        Input::Key("W", true);
        game.Until(
            "he is in the loft", [&] { return game.Get<PlayerControllerNew>().GetTransform().GetPosition().z > 8.5f; },
            600);
        Input::Key("W", false);
        game.TakePicture("House3");
        game.PickHere("HouseSilverKey");
        // Back down by the same two points in reverse: first onto the edge at height 2.2, then to
        // the floor of the garage.
        game.WalkTo({14.35f, 2.2f, 8.6f});
        game.WalkTo({14.35f, 0, 2.6f});
        game.Unlock("frontLock");
        game.Use(game.Find("fridge/leaf"));
        game.Step(60);
        game.Pick("HouseGreenKey");
        game.Unlock("studyLock");
        game.TakePicture("House4");
        EnterCode(game, "labelLock");
        game.Pick("HouseGoldKey");
        game.Unlock("atticLock");
        game.Pick("HouseCardPurple");
        game.TakePicture("House5");
        game.Unlock("workshopLock");
        game.Use(game.Find("lightSwitch"));
        game.TakePicture("House6");
        game.Reached();
        game.Use(game.Find("cellarDoor/leaf"));
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it leads to the basement", [&] { return scenes.ActiveLevelName() == "Level2"; }, 600);
    }

    void PlayBasement(LevelJourney& game)
    {
        game.Step(60);
        // The neighbour is there before he is called but not yet active, so this reference can be
        // taken first and watched while he is being set up.
        Ridazizu& hunter = *game.Get<NpcLevelSpawner>().Ridazizu();
        game.Get<Level2RidazizuCaller>().CallRidazizu();
        // His place means something only once he is both initialised and active; the distance is
        // measured right after.
        game.Until("he is called", [&] { return hunter.IsInitialized() && hunter.GetObject().IsActive(); });
        EXPECT_GT(Distance(hunter.GetTransform().GetPosition(), game.GetPosition()), 6) << "no time to run";
        hunter.SetIgnorePlayer(true); // he gets another run
        game.Pick("BasementSilverKey");
        game.Unlock("pumpLock");
        game.Pick("BasementCardBlue");
        game.Unlock("workshopLock");
        game.Pick("BasementGreenKey");
        game.Unlock("cageLock");
        game.Pick("BasementWaterValve");
        game.Use(game.Find("gatePanel"));
        game.Until(
            "the pipe gate is up", [&] { return game.Find("pipeGate").GetPosition().y > 2.2f; }, 600);
        game.TakePicture("Basement1");
        game.Reached();
        EnterCode(game, "codeLock");
        game.Step(30);
        // The key is picked twice. It goes into the machine here, is activated there, and has to
        // be taken out again below before the portal can have it.
        game.Pick("BasementAlienKey");
        game.Use(game.Find("keyMachine/panel"));
        game.Step(60);
        game.TakePicture("Basement2");
        // Asks the panel itself whether it has done its work, because the time this takes is
        // longer than the fixed steps around it.
        game.Until(
            "the key is active",
            [&] { return game.Find("keyMachine/panel").Find<AlienKeyButtonActivationPanel>()->IsAlreadyUsed(); }, 900);
        game.Step(120);
        game.TakePicture("Basement3");
        game.Pick("BasementAlienKey");

        game.Use(game.Find("turretButton/button"));
        game.Until("the turret sleeps", [&] { return !game.Find("turret").Find<Turret>()->IsWork(); });
        auto& levers = *game.Find("levers/lock").Find<LockRandomLevers>();
        // The levers start at random, so only those that are off are used. With the first and
        // third on already, he pulls the second alone, and using the others would undo them.
        for (int lever = 1; lever <= 3; ++lever)
            if (auto& handle = game.Find("levers/lever" + std::to_string(lever));
                !handle.Find<LockRandomLeversLever>()->turnOn)
                game.Use(handle);
        game.Until("the vault is open", [&] { return !levers.IsLocked(); });
        game.Step(60);
        game.Pick("BasementCardRed");
        game.TakePicture("Basement4");
        auto& valve = game.Find<ValveInteract>();
        game.Until(
            "the gate lets go of the handle", [&] { return valve.Opened(); }, 600); // it rises again after a restart
        // The handle that raised the gate is needed a second time: it is taken off here, once the
        // gate allows it, and goes to the water panel next.
        game.Use(game.Find("gatePanel/mount"));
        game.Step(90);
        game.Use(game.Find("waterPanel"));
        game.Until(
            "the water runs", [&] { return game.Find("water").IsActive(); }, 600);
        game.TakePicture("Basement5");
        game.Reached();
        game.Use(game.Find("field"));
        game.Until("the field is gone", [&] { return !game.Find("barrier").IsActive(); });
        game.Reached();
        // Card first, then key. While one is being put in the panel is busy, so the loop waits for
        // that to end before it turns to the other slot.
        for (const char* slot : {"cardSlot", "keySlot"})
        {
            game.Use(game.Find("portal/" + std::string(slot)));
            game.Step(150);
            game.TakePicture("Basement6" + std::string(slot));
            game.Until(
                "it's in", [&] { return !game.Find("portal/panel").Find<PortalPanelController>()->IsInteracting(); },
                600);
            game.Step(90);
            game.Reached();
        }
        game.Use(game.Find("portal/button"));
        game.Step(150);
        game.TakePicture("Basement7");
        const Vector3 portal = game.Find("portal/trigger").GetPosition();
        game.GoTo(portal - Vector3{0, 0, 2});
        // From 2 units in front he looks at the trigger and walks into it by holding the key. It
        // is let go only after the next level is on its way.
        game.LookAt(portal);
        Input::Key("W", true);
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it leads to the greenhouse", [&] { return scenes.ActiveLevelName() == "Level3"; }, 600);
        Input::Key("W", false);
    }

    // The same way as in the test of the spaceport alone, but able to start with things carried
    // over from earlier levels and to go on after a restart.
    void PlaySpaceport(LevelJourney& game)
    {
        SendGuardsAway(game);
        game.Use(game.Find("tabletStand"));
        game.Step(30);
        game.Reached();
        game.Pick("PortNippers");
        game.Pick("PortCellStore");
        game.Pick("PortShovel");
        game.Use(game.Find("vine1/knot"));
        game.Step(120);
        game.Pick("PortCellVine");
        // Finds the key of the belt by the shovel's column, which counts from 0 while the keys
        // count from 1: in column 2 it is key "3". A fixed number would fail, as other things may
        // lie before it.
        game.Key(std::to_string(game.Get<ItemsHolder>().FindToTake(ItemType::Shovel)->Coord().x + 1), 2);
        game.Step(90);
        game.TakePicture("Port1");
        game.Use(game.Find("grave"));
        game.Until("the buried cell is his",
            [&] { return game.Get<ItemsHolder>().IsInInventory(ItemType::EnergyCell, "PortCellBuried"); });
        game.Step(60);
        for (const char* cell : {"PortCellBody", "PortCellMouth"})
        {
            // The lever is used only if it isn't set yet. For the second cell it usually is still
            // set from the first, and using it again is left out; after a restart it may have to
            // be used anew.
            if (SceneObject& lever = game.Find("fountain/off"); !lever.Find<FountainLever>()->IsLeverEnable())
                game.Use(lever);
            game.Step(120);
            game.Pick(cell);
        }
        game.TakePicture("Port2");
        game.Pick("PortCellBay");
        game.Use(game.Find("station"));
        game.Until(
            "the ship is charged", [&] { return game.Get<ShipChargingStationDataHolder>().IsStationChargeFilled(); });
        game.Step(60);
        game.TakePicture("Port3");
        game.Reached();
        game.Use(game.Find("launch/body"));
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "the ship flies", [&] { return scenes.ActiveLevelName() != ""; }, 1500);
    }

}

namespace
{
    using namespace StoryRoad;

    std::string LevelAhead(LevelJourney& game)
    {
        return game.game.GetContainer().Resolve<SceneController>().ActiveLevelName();
    }

    // They have opened all they can, and his belt is short.
    void DropOldKeys(LevelJourney& game)
    {
        for (const ItemType type : {ItemType::SilverKey, ItemType::CardPurple})
        {
            // A key that is no longer in his pockets gives null and is passed over, so this can be
            // called whatever has been used up.
            if (Item* item = game.Get<ItemsHolder>().FindInInventory(type))
                game.Get<InventoryUiServices>().DropItem(*item);
            game.Step(60);
        }
    }

    // Plays a little at the level's cabinet, and stands beside it again.
    void VisitCabinet(LevelJourney& game)
    {
        // The level's name and the place of the exit are copied before he plays, because the
        // cabinet leads to another scene and back, and the things of the level don't outlast that.
        const std::string level = LevelAhead(game);
        const Vector3 exit = game.Find("arcadeExit").GetPosition();
        game.Use(game.Find("arcade"));
        game.WaitFor("Tap to continue", 1800);
        TapToContinue(game);
        if (level == "ZuzeRuze") // the first one
            game.Press("Fly");
        game.Hold("Fire", 60);
        game.Press("Close");
        game.EnterNextLevel();
        // Coming back has to end in the same level and within 1.5 units of the marked exit, not at
        // the level's usual start.
        EXPECT_EQ(LevelAhead(game), level);
        game.Step(30);
        EXPECT_LT(Distance(game.GetPosition(), exit), 1.5f) << level;
    }

    // Flies twice. The first flight is lost on purpose to see that leaving leads back to the
    // spaceport; the second is flown by the Pilot up to the city. The result tells the caller
    // whether reports of a purchase can be expected.
    bool PlayFlight(LevelJourney& game) // whether apples had to save him
    {
        game.WaitFor("Tap to continue", 1800);
        TapToContinue(game);
        game.WaitFor("Skip", 600);
        game.Press("Skip");
        game.WaitFor("Fly", 600);
        game.Press("Fly");
        // Steers to one side and shoots now and then until the window of defeat offers "Leave".
        // That is asked again after the steering, since the window may have opened meanwhile and
        // the button for shooting can't be counted on then.
        while (!game.Sees("Leave")) // not well
        {
            game.Key("D", 10);
            if (!game.Sees("Leave"))
                game.Hold("Fire", 30);
        }
        game.Press("Leave");
        game.EnterNextLevel();
        EXPECT_EQ(LevelAhead(game), "Level3");
        // Coming back has built the level again, and its guards with it.
        SendGuardsAway(game);
        game.Use(game.Find("launch/body"));
        game.Until(
            "the ship flies again", [&] { return LevelAhead(game) == "Level4"; }, 900);
        game.WaitFor("Tap to continue", 1800);
        TapToContinue(game);
        // Fills his purse before the second flight, so that a defeat can be paid for and the
        // flight doesn't depend on flawless piloting.
        game.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(
            2000, Analytics::ItemType::Play, Analytics::ItemId::StopNeighbour);
        Pilot pilot(game);
        bool hasPaid = false;
        // The offer to leave is the sign that he was hit too often. It is answered with apples,
        // which lets him fly on, as often as it takes until "City" appears.
        while (!game.Sees("City"))
        {
            pilot.Step();
            if (!game.Sees("Leave"))
                continue;
            game.Press("Apples");
            hasPaid = true;
        }
        // The controls are let go before the button of the end is pressed.
        pilot.LetGo();
        game.Press("City");
        return hasPaid;
    }

    // One case of the parameterised test: the scene to start, the function that plays it and the
    // reports it has to cause.
    struct StoryLevel
    {
        const char* scene;
        void (*play)(LevelJourney& game);
        std::vector<std::string> reports; // how some of those begin that analytics hears
    };
    // Found by GoogleTest through its name and the parameter's type. Without it a failing case
    // would be shown as raw bytes instead of its scene.
    void PrintTo(const StoryLevel& level, std::ostream* out) { *out << level.scene; }

    // Shared by both houses. Lines that end in "Duration=" stop before the value, which differs
    // from run to run.
    const std::vector<std::string> houseReports = {"ActiveItem SubEventId=GameWindow ItemName=Door",
        "ShowPopup WindowType=PopupCodeLock",
        "QuestArcProgress Status=Start QuestId=QuestArcTaskStart Difficulty=10 TaskId=Level1_Ridazizu_Quest1_Task11",
        "QuestArcProgress Status=Complete QuestId=QuestArcTaskComplete Difficulty=10 "
        "TaskId=Level1_Ridazizu_Quest1_Task11 Duration=",
        "QuestArcProgress QuestId=7 Duration="};

    // Each entry is a regular expression tied to the beginning of a line, and an entry listed
    // several times asks for at least as many lines. "PortCellStore" stands twice in the list for
    // "Level3", so two matching lines are needed there. Additional lines and their order don't
    // matter.
    void ExpectReports(const AnalyticsLog& log, const std::vector<std::string>& reports)
    {
        for (const std::string& each : reports)
            EXPECT_THAT(log.lines,
                testing::Contains(testing::ContainsRegex("^" + each))
                    .Times(testing::Ge(std::count(reports.begin(), reports.end(), each))));
    }

    class StoryLevels : public testing::TestWithParam<StoryLevel>
    {
    };
    INSTANTIATE_TEST_SUITE_P(Each, StoryLevels,
        testing::Values(
            StoryLevel{"ZuzeRuze", PlayCity,
                {"MinigameCrane Status=Start EventName= Value=0",
                    "MinigameCrane Status=Complete EventName=PlayerHealthLeft Value=",
                    "MinigameCrane Status=Complete EventName=UseReborn Value=0",
                    "MiniGameComplete Name=Crane Duration=", "MiniGameComplete Name=Eavesdropping Duration=",
                    "MiniGameComplete Name=FindItem Duration=", "MiniGameComplete Name=Conveyor Duration=",
                    "MiniGameConveyor Status=Complete", "QuestArcProgress QuestId=2 Duration="}},
            StoryLevel{"RoviZav", PlayLaboratory, {"PrepareEnemy SubEventId=MainGame MapName=RoviZav Id=IceTrap"}},
            StoryLevel{"Level1", PlayHouse, houseReports}, StoryLevel{"Level1_Minecraft", PlayHouse, houseReports},
            StoryLevel{"Level2", PlayBasement,
                {"ActiveItem SubEventId=GameWindow ItemName=Fuset",
                    "ActiveItemSuccess SubEventId=GameWindow ItemName=Fuset",
                    "ActiveItem SubEventId=GameWindow ItemName=Leverage"}},
            StoryLevel{"Level3", PlaySpaceport,
                {"EnergyCellTaken Duration=[0-9]+ Id=PortCellStore",
                    "EnergyCellTaken Duration=[0-9]+ Id=PortCellStore"}}));

    TEST_P(StoryLevels, LeadFromEntryToExit)
    {
        // Made before the game so that it hears the first reports, and destroyed after it, as
        // locals go in reverse order.
        const AnalyticsLog log;
        LevelJourney game(GetParam().scene);
        GetParam().play(game);
        ExpectReports(log, GetParam().reports);
    }

    // Gathers the things in the scene that have this id. An empty result means that nothing of the
    // kind is left to be picked up.
    std::vector<BackpackItem*> Lying(LevelJourney& game, const std::string& uid)
    {
        std::vector<BackpackItem*> things = game.GetScene().FindAll<BackpackItem>();
        std::erase_if(things, [&](const BackpackItem* each) { return each->Uid != uid; });
        return things;
    }

    // Quits in the garage, with the key in his pocket.
    TEST(StoryLevelsAgain, TheHouseStandsAsHeLeftIt)
    {
        const std::filesystem::path saves = "build/journeys/HouseAgain";
        std::filesystem::remove_all(saves);
        {
            // The block closes the first game before the second opens the same folder; only what
            // was saved can reach the checks below.
            LevelJourney game("Level1", 1, saves);
            game.LeaveInPeace();
            game.Pick("HouseGateKey");
            game.Unlock("gateLock");
            game.Use(game.Find("garageLever"));
            game.Step(240);
            game.Use(game.Find("truckLever"));
            game.Step(60);
            // Given to him directly, since the climb to the loft is not what is tested here.
            game.Own("HouseSilverKey");
            // Marks both machines as served in the saved locks, without carrying the fuel and the
            // rocket to them.
            for (const char* machine : {"RovereGeneratorFuel", "SecretBookcase"}) // they got their things
                game.Get<LockDataHolder>().SaveLock(machine, true);
            game.Step(60);
        }
        LevelJourney game("Level1", 1, saves);
        game.LeaveInPeace();
        EXPECT_TRUE(Lying(game, "HouseFuelCan").empty());
        const auto rockets = game.GetScene().FindAll<Rocket>();
        // Exactly one rocket may exist: none would mean it was lost, two that it was laid out
        // again although it is fitted. The assertion also guards the access to the first element.
        ASSERT_EQ(rockets.size(), 1u) << "where it was fitted";
        EXPECT_NE(rockets.front()->GetObject().FindInParents<SecretQuest>(), nullptr);
        EXPECT_FALSE(game.Find("gateLock").Find<LockBase>()->IsLocked());
        EXPECT_LT(game.Find("truck").GetPosition().y, 0.1f) << "the way up to the loft stays";
        // The hint shows that the silver key came back with him, and the lock then proves that it
        // works.
        game.WaitFor("Unlock the front door. Wipe your feet");
        game.Unlock("frontLock");
    }

    // Wins the console before he has read what it is for, and quits.
    TEST(StoryLevelsAgain, TheLaboratorysConsoleStaysWon)
    {
        const std::filesystem::path saves = "build/journeys/LaboratoryAgain";
        std::filesystem::remove_all(saves);
        // The lift is barred by a field, so it counts as open when that field is inactive.
        const auto isOpen = [](LevelJourney& game) { return !game.Find("liftField").IsActive(); };
        {
            LevelJourney game("RoviZav", 1, saves);
            game.Step(60);
            game.Get<RoviZavRidazizuSpawner>().SpawnRidazizu();
            game.LeaveInPeace();
            game.Own("LabCrystal");
            game.Own("LabConsoleKey");
            game.GoTo({0, 0, 30});
            // Makes sure that the way is barred before the game is won, or the check afterwards
            // would say nothing.
            EXPECT_FALSE(isOpen(game));
            game.Use(game.Find("console"));
            game.Step(30);
            game.Use(game.Find("console"));
            EXPECT_TRUE(MinigamePlayer::PumpLever(game));
            game.Step(60);
            EXPECT_TRUE(isOpen(game));
            game.Own("LabCheese");
            // Called on the monster itself, so he needn't walk to it; the cheese must be in his
            // pockets first.
            game.Find("monster").Find<InteractableFlow>()->Interact();
            game.Step(60);
            EXPECT_EQ(game.Find("monster").Find<InteractableFlow>()->State(), "Opened");
        }
        LevelJourney game("RoviZav", 1, saves);
        // The saved state may take some frames after the start to reach the field, so it is waited
        // for and not checked at once.
        game.Until("the lift is open again", [&] { return isOpen(game); });
        EXPECT_EQ(game.Find("console").Find<InteractableFlow>()->State(), "Complete");
        // Fed in the first game it was "Opened"; loaded again it is "Disabled", so it can't be fed
        // twice.
        EXPECT_EQ(game.Find("monster").Find<InteractableFlow>()->State(), "Disabled") << "it has been fed";
        for (const char* swallowed : {"LabCrystal", "LabConsoleKey", "LabCheese"})
            EXPECT_TRUE(Lying(game, swallowed).empty()) << swallowed;
    }

    // The game ends, or he is caught, while a machine has the key.
    TEST(StoryLevelsAgain, KeysInTheBasementStayWhereTheyWerePut)
    {
        const std::filesystem::path saves = "build/journeys/BasementAgain";
        std::filesystem::remove_all(saves);
        // Puts the player at a marked place and lets him settle there before he uses the machine.
        // Only 30 frames follow, so the caller can end the game while the machine is still at
        // work.
        const auto use = [](LevelJourney& game, const std::string& machine, const std::string& place)
        {
            game.Find("player").SetPosition(game.Find(place).GetPosition());
            game.Step(20);
            game.Use(game.Find(machine));
            game.Step(30);
        };
        // True only if there is a single valve and the door above it is the one of the gate's
        // panel. A second valve, or one lying elsewhere, fails.
        const auto isValveIn = [](LevelJourney& game)
        {
            game.Step(60);
            const auto valves = game.GetScene().FindAll<ValveInteract>();
            return valves.size() == 1
                && valves.front()->GetObject().FindInParents<DoorVertical>()
                == game.Find("gatePanel").Find<DoorVertical>();
        };
        {
            // Two things are left in machines, the alien key and the valve. StartAgain stands for
            // being caught; the end of the block after it stands for quitting.
            LevelJourney game("Level2", 1, saves);
            game.Own("BasementAlienKey");
            use(game, "keyMachine/panel", "keyMachine/stand");
            game.Own("BasementWaterValve");
            game.Find("gatePanel").Find<DoorVertical>()->Interact();
            game.Step(30);
            game.StartAgain();
            EXPECT_TRUE(isValveIn(game));
        }
        {
            LevelJourney game("Level2", 1, saves);
            // The rest of this game takes the valve out again, so without it there is no point in
            // going on.
            ASSERT_TRUE(isValveIn(game));
            auto& valve = game.Find<ValveInteract>();
            // The valve can be taken off only when the gate is fully up, and after loading it
            // first has to rise again.
            game.Until(
                "the gate is up again", [&] { return valve.Opened(); }, 600);
            valve.Interact();
            game.Step(60);
            EXPECT_TRUE(game.Get<ItemsHolder>().IsInInventory(ItemType::WaterValve));
            game.Find("player").SetPosition(game.Find("keyMachine/stand").GetPosition());
            game.Step(20);
            game.TakePicture("BasementAgain1");
            // The key must still be at the machine from the first game. It then goes into the
            // portal, and the game ends shortly afterwards.
            game.Pick("BasementAlienKey");
            use(game, "portal/keySlot", "portal/front");
        }
        {
            LevelJourney game("Level2", 1, saves);
            game.Own("BasementCardRed");
            use(game, "portal/cardSlot", "portal/front");
        }
        LevelJourney game("Level2", 1, saves);
        game.Step(90);
        const Vector3 slot = game.Find("portal/keyPlace").GetPosition();
        const auto things = game.GetScene().FindAll<AlienKey>(true);
        // One key, lying in its slot: not lost, not doubled, and not back in the machine it came
        // from.
        EXPECT_TRUE(things.size() == 1 && Distance(things.front()->GetTransform().GetPosition(), slot) < 0.1f);
        // Neither key nor card is put in during this game. If the portal comes on, both slots were
        // restored from the two games before.
        use(game, "portal/button", "portal/front");
        game.TakePicture("BasementAgain2");
        auto& portal = *game.Find("portal/panel").Find<PortalPanelController>();
        game.Until("the portal is on", [&] { return portal.IsPortalActivated(); });
    }

    // Takes minutes: STORY=1 ./test 'Story.*'; with RESTART=1 it also starts each level again after every step.
    class Story : public testing::Test
    {
    protected:
        // The hook is static and would go on restarting the levels of later tests. TearDown clears
        // it even when the test was skipped or left early.
        void TearDown() override { LevelJourney::interruption = nullptr; }
    };
    TEST_F(Story, FromTheMenuToTheCityAgain)
    {
        if (std::getenv("STORY") == nullptr)
            GTEST_SKIP() << "only on demand";
        const AnalyticsLog log;
        // The environment variable's value doesn't matter, only that it is set. The lambda
        // captures nothing and gets the game as its argument.
        if (std::getenv("RESTART") != nullptr)
            LevelJourney::interruption = [](LevelJourney& game) { game.StartAgain(); };
        LevelJourney game("StartScene", "");
        VisitCabinet(game);
        PlayCity(game);
        game.EnterNextLevel();
        VisitCabinet(game);
        PlayLaboratory(game);
        game.EnterNextLevel();
        // Copies the portal's place, stops 2 units before it and looks at a point 1 unit above it,
        // then walks in. The key stays down until the next level asks for a tap, and is released
        // before that level begins.
        const Vector3 portal = game.Find("homePortal").GetPosition();
        game.LeaveInPeace();
        game.GoTo(portal - Vector3{0, 0, 2});
        game.LookAt(portal + Vector3{0, 1, 0});
        Input::Key("W", true);
        game.WaitFor("Tap to continue", 1800);
        Input::Key("W", false);
        game.EnterNextLevel();
        VisitCabinet(game);
        PlayHouse(game);
        game.EnterNextLevel();
        VisitCabinet(game);
        // Comes after the house, where these keys have done their work, and before the basement,
        // where several new things need room on the belt.
        DropOldKeys(game);
        PlayBasement(game);
        game.EnterNextLevel();
        VisitCabinet(game);
        PlaySpaceport(game);
        const bool hasPaid = PlayFlight(game);
        game.EnterNextLevel();
        // The story closes its circle: the flight ends in the city where the first level was
        // played.
        EXPECT_EQ(game.game.GetContainer().Resolve<SceneController>().ActiveLevelName(), "ZuzeRuze");
        // Some of these come only from the flight that was lost on purpose, such as the failed
        // section and the window that offers to go on.
        ExpectReports(log,
            {"SceneTransition From=DuziZireVaro To=ZuzeRuze", "SceneTransition From=ZuzeRuze To=Level1",
                "QuestProgress Status=Start QuestId=SpaceShooterArcade Wave=0 Duration=0",
                "QuestProgress Status=Fail QuestId=SpaceShooterArcade Wave=",
                "QuestProgress Status=Start QuestId=Level4Progress Level4Section=0 Duration=0",
                "QuestProgress Status=Complete QuestId=Level4Progress Level4Section=",
                "QuestProgress Status=Fail QuestId=Level4SectionsProgress Level4Section=",
                "ShowPopup WindowType=PopupRebornLevel4"});
        // Depends on how the second flight went, so the purchase is expected only if one was made.
        if (hasPaid)
            ExpectReports(log,
                {"TapButton WindowType=PopupRebornLevel4 ButtonId=Apples",
                    "spend_virtual_currency ResourceFlowType=Sink currency=Apples quantity=100 item_category=Play "
                    "item_id=StopNeighbour"});
    }
}
