/*
 * End-to-end tests that put the game into an awkward state and check that the player still gets a
 * task, a hint and a way on. They drive levels through Journey and LevelJourney, change state
 * through services from the game's container, and wait for hints, targets or the next level. Each
 * Way row sets up one state for LeadOn; separate tests cover the charging station, a left
 * tutorial, a left flight and the bolts. StoryTable crosses the StoryRoad functions with the
 * interruptions and hooks in through the static LevelJourney::interruption. State is written
 * before the restart or level change, so that the level comes up with it.
 */
#include "engine/texts/Localisation.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/flow/SceneController.h"
#include "game/level/locks/LockBase.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/levels/earth/spaceport/ShipChargingStationDataHolder.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/effects/HelpArrow.h"
#include "game/player/effects/ScreenHintsHandler.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/engine/QuestViewDataBase.h"
#include "game/skins/HouseSkins.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MainRoad.h"
#include "tests/journeys/StoryRoad.h"

#include <unistd.h>

// Whoever quits, is caught, comes back or takes another way still knows what to do next, and can do it.
namespace
{
    // Writes the status straight into the holder without playing the quests, so their tasks and
    // side effects are not replayed. Whatever else a state needs, such as a property or a saved
    // lock, the caller must set as well.
    void Complete(LevelJourney& game, std::initializer_list<int> quests)
    {
        for (const int quest : quests)
            game.game.GetContainer().Resolve<QuestStatusHolder>().SetData(quest, QuestStatus::Completed);
    }

    // Only the newest task of a quest counts: an active one with a later task behind it is passed
    // over. If several quests qualify, the first in the list wins; if none does, the result is
    // empty.
    std::optional<int> QuestWithTask(LevelJourney& game)
    {
        auto& tasks = game.Get<QuestTaskStatusHolder>();
        for (const int quest : {1, 2, 3, 6, 7, 8, 9}) // those of the story itself
            if (tasks.Contains(quest) && !tasks.GetData(quest).data.empty()
                && tasks.GetData(quest).data.back().status == TaskStatus::Active)
                return quest;
        return std::nullopt;
    }

    // The offset is added to the object's position as it is, without regard to how the object is
    // turned, so it has to suit the place in the level. The steps afterwards let the game take in
    // the new position before the caller uses something.
    void StandBefore(LevelJourney& game, const std::string& id, const Vector3& away)
    {
        game.Find("player").SetPosition(game.Find(id).GetPosition() + away);
        game.Step(20);
    }

    std::string LevelAhead(Journey& game)
    {
        return game.game.GetContainer().Resolve<SceneController>().ActiveLevelName();
    }

    // The functions are plain pointers, so the lambdas in the table can't capture anything and
    // must get all they need from the game handed to them.
    struct Way
    {
        const char* name;
        const char* level;
        void (*prepare)(LevelJourney& game);
        // A localisation key, not the text itself; LeadOn looks the text up before waiting for it.
        const char* hint;
        void (*goOn)(LevelJourney& game);
        const char* next; // the level it leads to
    };
    // GoogleTest finds this by argument-dependent lookup and prints the name for a failed row
    // instead of the raw bytes of the struct.
    void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }

    class Ways : public testing::TestWithParam<Way>
    {
    };
    INSTANTIATE_TEST_SUITE_P(Each, Ways,
        testing::Values(Way{"TheCityBeforeTheLaboratory", "ZuzeRuze",
                            [](LevelJourney& game) {
                                Complete(game, {1, 2});
                            },
                            "CITY_TWO_HINT_11", [](LevelJourney& game) { game.Use(game.Find("shuttle")); }, "RoviZav"},
            Way{"TheCityAfterTheLaboratory", "ZuzeRuze",
                [](LevelJourney& game)
                {
                    Complete(game, {1, 2, 3});
                    // The completed quests alone don't describe this state: the portal's own
                    // property has to be set too, before the restart.
                    game.game.GetContainer().Resolve<QuestPropertyDataHolder>().SetProperty("HomePortalShown", true);
                },
                "CITY_HINT_HOME",
                [](LevelJourney& game) { game.Find("player").SetPosition(game.Find("homePortal").GetPosition()); },
                "Level1"},
            Way{"TheLaboratoryWithItsHologramRead", "RoviZav", [](LevelJourney& game) { Complete(game, {3}); },
                "LAB_HINT_HOME",
                [](LevelJourney& game)
                {
                    StandBefore(game, "hologram", {0, 0, -2});
                    game.Use(game.Find("hologram"));
                },
                "ZuzeRuze"},
            Way{"TheHouseBehindItsLastLock", "Level1", [](LevelJourney& game) { Complete(game, {7}); },
                "HOUSE_HINT_DOWN",
                [](LevelJourney& game)
                {
                    StandBefore(game, "cellarDoor", {0, 0, -1});
                    game.Use(game.Find("cellarDoor/leaf"));
                },
                "Level2"},
            Way{"TheBasementWhosePortalWentOut", "Level2",
                [](LevelJourney& game)
                {
                    Complete(game, {8});
                    for (const char* slot : {"PortalAlienKey", "PortalCardRed"})
                        game.Get<LockDataHolder>().SaveLock(slot, true);
                },
                "BASEMENT_HINT_PORTAL",
                [](LevelJourney& game)
                {
                    // The order matters: the button is pressed first, and only when the hint to go
                    // appears is the player put into the trigger.
                    StandBefore(game, "portal/front", {});
                    game.Use(game.Find("portal/button"));
                    game.WaitFor(Localisation::Get("BASEMENT_HINT_GO"));
                    game.Find("player").SetPosition(game.Find("portal/trigger").GetPosition());
                },
                "Level3"},
            Way{"TheChargedShipWithoutItsTablet", "Level3",
                [](LevelJourney& game)
                {
                    auto& ship = game.Get<ShipChargingStationDataHolder>();
                    // Runs until the station itself reports that it is full, so the test needn't
                    // know how many cells that takes. Each charge gets its own name, Cell0, Cell1
                    // and so on.
                    for (int cell = 0; !ship.IsStationChargeFilled(); ++cell)
                        ship.AddCharge("Cell" + std::to_string(cell));
                },
                "PORT_HINT_LAUNCH",
                [](LevelJourney& game)
                {
                    StandBefore(game, "launch/body", {0, 0, -1.4f});
                    game.Use(game.Find("launch/body"));
                },
                "Level4"}),
        [](const auto& info) { return std::string(info.param.name); });

    TEST_P(Ways, LeadOn)
    {
        const Way& way = GetParam();
        LevelJourney game(way.level);
        way.prepare(game);
        // Comes after prepare, so the hint and the quest are those of a level begun anew with the
        // prepared state.
        game.StartAgain();
        game.WaitFor(Localisation::Get(way.hint));
        const std::optional<int> quest = QuestWithTask(game);
        // Has to be an ASSERT: it leaves the test here, before the empty optional would be
        // dereferenced below.
        ASSERT_TRUE(quest);
        game.Key("J"); // it lies unfolded there, though the quest was completed before
        game.WaitFor(Localisation::Get(QuestViewDataBase::Instance().Get(*quest).descriptionKey));
        game.Key("Escape");
        game.Step(10);
        way.goOn(game);
        // Reaching the next level is the real proof; the hint and the journal entry alone would
        // not show that the way can be taken.
        game.Until(
            "it leads on", [&] { return LevelAhead(game) == way.next; }, 1500);
    }

    TEST(ChargingStation, TakesTheCellFromTheBeltOutOfHisHands)
    {
        LevelJourney game("Level3");
        game.LeaveInPeace();
        game.Own("PortCellBay");
        game.StartAgain();
        game.Press("Slot 1");
        auto& hands = game.Get<PlayerInteractSystem>();
        game.Until("he holds the cell", [&] { return hands.ItemInHands() != nullptr; });
        game.Step(80);
        game.Use(game.Find("station"));
        game.Until(
            "it is charged", [&] { return game.Get<ShipChargingStationDataHolder>().CurrentChargeValue() == 1; });
        // The charge may count before the hands are empty, so they get some more steps.
        game.Step(30);
        EXPECT_EQ(hands.ItemInHands(), nullptr);
    }

    TEST(ChargingStation, IsPointedAtWhileHeCarriesACell)
    {
        LevelJourney game("Level3");
        game.LeaveInPeace();
        game.Use(game.Find("tabletStand"));
        game.WaitFor(Localisation::Get("PORT_HINT_CELL"));
        const Transform& station = game.Find("station");
        // Fetches the arrow's target anew at each call, and it is compared by address: the arrow
        // must point at this very object, not at one like it.
        const auto target = [&] { return game.Get<PlayerControllerNew>().HelpArrow()->GetTarget(); };
        // Two rounds, because the arrow must go out after one cell and come back for the next.
        for (const char* cell : {"PortCellBay", "PortCellStore"})
        {
            game.Own(cell);
            game.Until("the arrow shows the way", [&] { return target() == &station; });
            game.Use(game.Find("station"));
            game.Until("there is nothing to bring", [&] { return target() == nullptr; });
            game.WaitFor(Localisation::Get("PORT_HINT_CHARGE"));
        }
        auto& ship = game.Get<ShipChargingStationDataHolder>();
        for (int cell = 0; !ship.IsStationChargeFilled(); ++cell)
            ship.AddCharge("Cell" + std::to_string(cell));
        game.Until("the arrow shows the button", [&] { return target() == &game.Find("launch"); });
        game.Own("PortCellVine"); // one too many
        // Gives the arrow time to swing back to the station, which a full station must not cause.
        game.Step(30);
        EXPECT_EQ(target(), &game.Find("launch"));
    }

    TEST(LeftTutorial, IsNoOpenQuestForEver)
    {
        for (const char* level : {"Level1", "ZuzeRuze"})
        {
            LevelJourney game(level);
            // Taken before the restart and read after it, so the holder has to live through
            // StartAgain.
            auto& statuses = game.game.GetContainer().Resolve<QuestStatusHolder>();
            statuses.SetData(6, QuestStatus::Accepted);
            game.StartAgain();
            EXPECT_EQ(statuses.GetData(6), QuestStatus::Dead) << level;
        }
    }

    // The flight has no steps: whoever leaves it flies again, from its beginning.
    TEST(LeftFlight, GoesOnByTheMenuAndAfterAQuit)
    {
        // The process id keeps test runs at the same time out of each other's saves. The folder is
        // cleared once here and not in start, because the last start must find the progress of the
        // earlier flights.
        const std::filesystem::path saves = "build/journeys/LeftFlight/" + std::to_string(getpid());
        std::filesystem::remove_all(saves);
        // Optional, so that the game can be torn down and built again within one test.
        std::optional<Journey> journey;
        const auto start = [&]
        {
            journey.emplace("StartScene", 1, saves);
            journey->game.GetContainer().Resolve<SceneController>().SetTrialLevel("");
            journey->WaitFor("Play", 600);
        };
        const auto fly = [&]
        {
            EXPECT_EQ(LevelAhead(*journey), "Level4");
            TapToContinue(*journey);
            auto& ship = journey->Find<PlayerSpaceShipView>();
            journey->Until(
                "the ship flies",
                [&]
                {
                    // This runs at each check of the condition, so the buttons are pressed
                    // whenever they turn up; on a flight without them it does nothing.
                    for (const char* button : {"Skip", "Fly"}) // film and lesson, the first time
                        if (journey->Sees(button))
                            journey->Press(button);
                    return ship.PhysicsBody().GetVelocity().z > 10;
                },
                1200);
        };
        start();
        LoadLevel(*journey, "New game");
        journey->game.GetContainer().Resolve<GameProgressCtrl>().ContinueLevel("Level4");
        journey->Step(60);
        journey->WaitFor("Tap to continue", 1800);
        fly();
        journey->game.GetContainer().Resolve<SceneController>().LoadMainMenu();
        journey->WaitFor("Tap to continue", 1800);
        TapToContinue(*journey);
        LoadLevel(*journey, "Continue");
        fly();
        // Ends the whole game as a quit does; the one started next shares only the saves folder
        // with it.
        journey.reset();
        start();
        LoadLevel(*journey, "Continue");
        fly();
    }

    // Whoever comes from outside looks for another way.
    TEST(Bolts, OpenFromInsideOnly)
    {
        struct Bolt
        {
            const char *level, *id;
            // Points from the bolt to the side from which it may be opened.
            Vector3 inwards;
        };
        for (const Bolt& bolt :
            {Bolt{"Level1", "backLatch/latch", {1, 0, 0}}, Bolt{"Level1", "garageLatch/latch", {-1, 0, 0}},
                Bolt{"Level1", "bathLatch/latch", {1, 0, 0}}, Bolt{"Level1", "middleLatch/latch", {0, 0, -1}},
                Bolt{"RoviZav", "seedLatch/latch", {-1, 0, 0}}, Bolt{"RoviZav", "keyLatch/latch", {1, 0, 0}}})
        {
            SCOPED_TRACE(bolt.id);
            LevelJourney game(bolt.level);
            game.Step(60);
            auto& lock = *game.Find(bolt.id).Find<LockBase>();
            const Vector3 place = lock.GetTransform().GetPosition() - Vector3{0, 1.1f, 0};
            // Outside comes first, because the bolt must still be locked for that check. With
            // inwards {1, 0, 0}, side -1.2 puts the player 1.2 towards negative x, where the bolt
            // must stay shut; side 1.2 puts him opposite, where it must open.
            for (const float side : {-1.2f, 1.2f})
            {
                game.Find("player").SetPosition(place + bolt.inwards * side);
                game.LookAt(lock.GetTransform().GetPosition());
                game.Step(5);
                EXPECT_EQ(game.Get<PlayerRaycaster>().FoundTarget.Get() == &game.Find(bolt.id), side > 0);
                // Called on the lock directly, past the raycaster, so the lock itself has to
                // refuse from outside even if something reaches it.
                lock.Interact();
                EXPECT_EQ(lock.IsLocked(), side < 0);
            }
        }
    }

    // ComeBack plays the first three after each step. OpenedAhead never gets there: the test opens
    // the locks itself and installs no interruption.
    enum class Interruption
    {
        Catch,
        Menu,
        Quit,
        OpenedAhead // nothing comes in between, but he has opened every lock already, the last one first
    };
    // Makes the enumerators readable to Records::EnumToText, which builds the test names; a new
    // value has to be added here too.
    BOOST_DESCRIBE_ENUM(Interruption, Catch, Menu, Quit, OpenedAhead)

    struct Stretch
    {
        const char* level;
        void (*play)(LevelJourney& game);
        std::vector<const char*> locks; // in the order in which he is meant to open them
        bool isTutorial = false;
        // Level1 stands in the table twice, as house and as tutorial. Without the separate name
        // both rows would give the same test names, which GoogleTest rejects.
        std::string GetName() const { return isTutorial ? "Tutorial" : level; }
    };
    void PrintTo(const Stretch& stretch, std::ostream* out) { *out << stretch.GetName(); }

    class StoryTable : public testing::TestWithParam<std::tuple<Stretch, Interruption>>
    {
    protected:
        // The hook is static and its lambda holds this fixture, so it must be gone before the
        // fixture is destroyed and the next test begins.
        void TearDown() override { LevelJourney::interruption = nullptr; }

        void Enter(const Stretch& stretch)
        {
            std::filesystem::remove_all(saves);
            journey.emplace("StartScene", "", saves);
            if (LevelAhead(*journey) == stretch.level)
                return;
            Container& services = journey->game.GetContainer();
            services.Resolve<GlobalDataHolder>().Data().isTutorialActive = stretch.isTutorial;
            services.Resolve<QuestPropertyDataHolder>().SetProperty("TutorialIntroSeen", true);
            if (stretch.level == Scenes::Level1Minecraft) // "Continue" leads only into the house that he has chosen
            {
                // The skin is unlocked before it is equipped, and both happen before ContinueLevel
                // picks the level.
                auto& houses = services.Resolve<HouseSkinSavesHolder>();
                houses.UnlockSkin(Const::SKIN_DEFAULT_minecraft, "test");
                houses.SetEquippedSkin(Const::SKIN_DEFAULT_minecraft);
            }
            services.Resolve<GameProgressCtrl>().ContinueLevel(stretch.level);
            journey->EnterNextLevel();
        }
        // The level function goes on with the reference it was given. After a quit that reference
        // names the new game, since std::optional builds it in the same storage; references to
        // services or objects of the old game must not be kept across a step.
        void ComeBack(Interruption interruption)
        {
            if (interruption == Interruption::Catch)
                return journey->StartAgain();
            if (interruption == Interruption::Quit)
            {
                journey.reset();
                journey.emplace("StartScene", "", saves);
            }
            else
            {
                journey->game.GetContainer().Resolve<SceneController>().LoadMainMenu();
                journey->WaitFor("Tap to continue", 1800);
                TapToContinue(*journey);
                LoadLevel(*journey, "Continue");
                journey->EnterLevel();
            }
            journey->CalmHunters();
        }
        void ExpectAWayOn()
        {
            // Looked up at each call, because after a quit the former handler is gone with its
            // game.
            const ScreenHint* hint = journey->Get<ScreenHintsHandler>().Find(ScreenHintType::QuestMain);
            journey->Until(
                "a task and a hint are there", [&] { return QuestWithTask(*journey) && hint->IsShowed(); },
                900); // a film may come first
        }

        const std::filesystem::path saves
            = std::filesystem::path("build/journeys/StoryTable") / std::to_string(getpid());
        std::optional<LevelJourney> journey;
    };
    // Must stand above the table: both are initialised in this order at program start, and the two
    // house rows copy the list.
    const std::vector<const char*> houseLocks
        = {"gateLock", "frontLock", "studyLock", "labelLock", "atticLock", "workshopLock"};
    // A row with no locks, as Level3, has nothing to open ahead; with OpenedAhead its road is
    // simply played without interruption.
    const auto stretches = testing::Values(Stretch{"ZuzeRuze", StoryRoad::PlayCity, {"museumLock", "museumCard"}},
        Stretch{"RoviZav", StoryRoad::PlayLaboratory, {"seedLock", "keyLock"}},
        Stretch{"Level1", StoryRoad::PlayHouse, houseLocks},
        Stretch{"Level1_Minecraft", StoryRoad::PlayHouse, houseLocks},
        Stretch{"Level2", StoryRoad::PlayBasement, {"pumpLock", "workshopLock", "cageLock", "codeLock", "levers/lock"}},
        Stretch{"Level3", StoryRoad::PlaySpaceport, {}},
        Stretch{"Level1", StoryRoad::PlayFirstSteps, {"gateLock"}, true});
    // Seven stretches times four interruptions make 28 tests.
    INSTANTIATE_TEST_SUITE_P(Each, StoryTable,
        testing::Combine(stretches,
            testing::Values(Interruption::Catch, Interruption::Menu, Interruption::Quit, Interruption::OpenedAhead)),
        [](const auto& info)
        { return std::get<0>(info.param).GetName() + Records::EnumToText(std::get<1>(info.param)); });

    // Takes many minutes: STORY=1 ./test StoryTable. After each step of each level something comes in between.
    TEST_P(StoryTable, LeadsToTheExitFromEveryStep)
    {
        // Only the presence of the variable counts, so STORY=0 runs the table as well.
        if (std::getenv("STORY") == nullptr)
            GTEST_SKIP() << "only on demand";
        const auto& [stretch, interruption] = GetParam();
        // Comes before the hook is set, so that the way into the level is not itself interrupted.
        Enter(stretch);
        if (interruption == Interruption::OpenedAhead)
            for (auto lock = stretch.locks.rbegin(); lock != stretch.locks.rend(); ++lock)
            {
                // Goes from the last lock to the first, against the intended order, and checks
                // after each one that the player is still told what to do. The road is then played
                // from its beginning with the locks open.
                journey->Find(*lock).Find<LockBase>()->Open();
                journey->Step(60);
                ExpectAWayOn();
            }
        else
            LevelJourney::interruption = [this, interruption = interruption](LevelJourney&)
            {
                // Coming back must be finished before the check, which looks at the game that
                // journey holds by then.
                ComeBack(interruption);
                ExpectAWayOn();
            };
        stretch.play(*journey);
    }
}
