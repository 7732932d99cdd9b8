/*
 * Checks the end of the story and the hints that lead through it. The tests don't play up to the
 * point in question: they set quest states and properties through the game's container, start the
 * level again so that it reads them, and wait for the text that should follow. Texts are mostly
 * looked up by their term, so that a change of wording breaks nothing here. What has to happen
 * once is tried a second time.
 */
#include "engine/texts/Localisation.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/level/markers/Hint.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MainRoad.h"

// The last picture and what is left of it, and who is told what on the way.
namespace
{
    // The ship has landed, and the game has ended before he went to see the city.
    TEST(StoryEnd, WhoeverHasLandedSeesTheTreePlantedOnceAndItStays)
    {
        LevelJourney game("StartScene", "");
        // Asks for both halves of the change: the tree is shown and the top of the fountain, whose
        // place it takes, is gone.
        const auto isTreeThere
            = [&] { return game.Find("firstTree").IsActive() && !game.Find("fountainTop").IsActive(); };
        // Stops after the tap and before Begin, so that a caller can look at what the level shows
        // by itself on starting, such as the film.
        const auto restart = [&]
        {
            game.game.GetContainer().Resolve<GameProgressCtrl>().RestartCurrentLevel();
            game.WaitFor("Tap to continue", 1800);
            TapToContinue(game);
        };
        EXPECT_FALSE(isTreeThere());
        // Takes the place of the whole flight. The level has already started without it, so it has
        // to be started again to notice.
        game.game.GetContainer().Resolve<QuestPropertyDataHolder>().SetProperty("ShipLanded", true);
        restart(); // not from the flight
        game.WaitFor("A city with one tree", 2400);
        auto& characters = game.Get<NpcLevelSpawner>();
        // The film brings a gardener of its own, so the one of the level is hidden for as long as
        // it runs and has to be back afterwards.
        EXPECT_FALSE(characters.Ridazizu()->GetObject().IsActive()) << "there are two gardeners";
        EXPECT_EQ(game.GetScene().FindAll<BaseCinematic>().size(), 1);
        game.Press("Skip");
        game.WaitFor("Your tree stands in the old fountain. Go and see how it likes the place");
        game.Begin();
        game.Step(90);
        game.TakePicture("TreeStands");
        EXPECT_TRUE(isTreeThere());
        EXPECT_TRUE(characters.Ridazizu()->GetObject().IsActive()) << "he goes back to his rounds";

        // The second start must show the tree at once, without a film and before the player does
        // anything.
        restart();
        EXPECT_TRUE(isTreeThere()) << "it comes while he looks";
        game.Begin();
        game.Step(60);
        EXPECT_EQ(game.GetScene().Find<BaseCinematic>(), nullptr) << "a second film";

        game.Find("cityVolume").SetActive(true); // as after the first quest
        game.LeaveInPeace();
        game.Until(
            "he waters it", [&] { return game.Find("treeCan").IsActive(); }, 7200);
        // The can alone could appear anywhere, so he must also stand within 4.5 units of the tree
        // when it does.
        EXPECT_LT(Distance(game.Get<NpcLevelSpawner>().Ridazizu()->GetTransform().GetPosition(),
                      game.Find("firstTree").GetPosition()),
            4.5f);
        game.TakePicture("GardenerWaters");
    }
    // Whoever has seen everything is told who could still use a hand, and at last that nobody does.
    TEST(StoryEnd, SaysWhatIsLeftToDo)
    {
        LevelJourney game("ZuzeRuze");
        auto& quests = game.game.GetContainer().Resolve<QuestStatusHolder>();
        // What the story itself would still have to show or ask is marked as done, here and for
        // the quests 1 to 3, so that only the neighbours remain.
        for (const char* seen : {"HomePortalShown", "ShipLanded", "TreePlanted"})
            game.game.GetContainer().Resolve<QuestPropertyDataHolder>().SetProperty(seen, true);
        for (const int own : {1, 2, 3})
            quests.SetData(own, QuestStatus::Completed);
        // The hint is asked for before the next quest is completed: it has to come with none, one
        // and two of the three neighbours helped. After the third the text changes.
        for (const int neighbour : {10, 11, 12})
        {
            game.StartAgain();
            game.WaitFor(Localisation::Get("CITY_HINT_NEIGHBOURS"));
            quests.SetData(neighbour, QuestStatus::Completed);
        }
        game.StartAgain();
        game.WaitFor(Localisation::Get("CITY_HINT_ALL_HELPED"));
        EXPECT_EQ(
            game.Get<QuestTaskStatusHolder>().GetData(2, TaskId::ZuzeRuze_Ridazizu_Quest2_Task12), TaskStatus::Complete)
            << "the journal still sends him home";
    }
    // It lies beside the way and bars nothing; the block house has none.
    TEST(StoryHints, LeadToThePoliceVanOnceAndOnlyWhereThereIsOne)
    {
        const auto hint = [](const char* term) { return Localisation::Get(term); };
        // Two fresh games from the same point: one follows the hint to the van, the other goes
        // past it and opens the gate. There the next hint must be about the garage, without
        // insisting on the van.
        for (const bool isUsed : {true, false})
        {
            LevelJourney game("Level1");
            game.LeaveInPeace();
            game.Own("HouseGateKey");
            game.WaitFor(hint("HOUSE_HINT_VAN"));
            if (isUsed)
            {
                game.GoTo({8.4f, 0, -13.2f});
                game.TakePicture("VanMarked");
                game.Use(game.Find("vanConsole"));
                game.Until("the quest goes on",
                    [&] {
                        return game.Get<QuestTaskStatusHolder>().GetData(7, TaskId::Level1_Ridazizu_Quest1_Task2)
                            == TaskStatus::Active;
                    });
            }
            else
            {
                game.Unlock("gateLock");
                game.WaitFor(hint("HOUSE_HINT_GARAGE"));
            }
        }
        // This house has no van, so the key leads straight to the hint about the gate.
        LevelJourney blocks("Level1_Minecraft");
        blocks.LeaveInPeace();
        blocks.Own("HouseGateKey");
        blocks.WaitFor(hint("HOUSE_HINT_GATE"));
    }

    TEST(StoryHints, TellWhatHoldsTheCellInTheFountain)
    {
        LevelJourney game("Level3");
        game.LeaveInPeace();
        game.WaitFor(Localisation::Get("PORT_HINT_TABLET"));
        const auto cells = game.GetScene().FindAll<EnergyCellView>();
        // The cells differ by their Uid. The search may end without a find, so the assertion has
        // to come before the iterator is followed.
        const auto cell
            = std::find_if(cells.begin(), cells.end(), [](auto* each) { return each->Uid == "PortCellBody"; });
        ASSERT_NE(cell, cells.end());
        // With the water running, using the cell yields only an explanation and a sign. It can be
        // picked once the lever has been used, as the last line shows.
        game.Use((*cell)->GetObject());
        game.WaitFor(Localisation::Get("PORT_CELL_IN_WATER"));
        game.TakePicture("CellInWater");
        const auto isMarked = [&] { return game.GetScene().Find<Hint>() != nullptr; };
        EXPECT_TRUE(isMarked());
        game.Step(240);
        game.Use(game.Find("fountain/off"));
        game.Step(10);
        game.TakePicture("FountainOff");
        game.Pick("PortCellBody");
    }
    TEST(StoryHints, ShowTheCellsThroughWallsForAWhile)
    {
        LevelJourney game("Level3");
        game.LeaveInPeace();
        game.WaitFor(Localisation::Get("PORT_HINT_TABLET"));
        const auto signs = [&] { return game.GetScene().FindAll<Hint>().size(); };
        game.Step(30);
        // The level may have signs of its own, so they are counted first. With 1 sign and 5 cells,
        // for example, 6 are expected while the cells shine, and 1 when it is over.
        const std::size_t before = signs(), cells = game.GetScene().FindAll<EnergyCellView>().size();
        ASSERT_GT(cells, 3);
        game.Get<EnergyCellModel>().ShowHighlightEnergyCells();
        game.Step(30);
        EXPECT_EQ(signs(), before + cells);
        game.Until(
            "they are gone", [&] { return signs() == before; }, 660);
    }
    TEST(StoryHints, SayHowToListenAgain)
    {
        LevelJourney game("ZuzeRuze");
        // Quest 1 and the crane are set as done to start right before the eavesdropping. The level
        // reads this only when it starts again.
        game.game.GetContainer().Resolve<QuestStatusHolder>().SetData(1, QuestStatus::Completed);
        game.game.GetContainer().Resolve<QuestPropertyDataHolder>().SetProperty("CityCraneWon", true);
        game.StartAgain();
        game.Find("player").SetPosition({0, 6, 4}); // on the terrace
        game.WaitFor(Localisation::Get("CITY_TWO_HINT_3"));
        game.Own("CityGoldKey");
        game.WaitFor(Localisation::Get("CITY_TWO_HINT_4"));
        game.LeaveInPeace();
        // The second round shows that the reminder comes after each failed attempt and not just
        // after the first.
        for (int visit = 0; visit < 2; ++visit)
        {
            // Steps 9 units away from the place first and stays there for 20 frames, so that
            // coming to it counts as a new arrival in both rounds.
            game.Find("player").SetPosition({11.8f, 0, -13});
            game.Step(20);
            game.Find("player").SetPosition({11.8f, 0, -22});
            game.WaitFor(Localisation::Get("LISTEN_TEXT"));
            // Closed and not won, which is the case in which he has to be told how to try again.
            game.Get<MinigameEavesdroppingFacade>().EndGame(EndGameReason::Close);
            game.WaitFor(Localisation::Get("CITY_TWO_HINT_AGAIN"));
        }
    }
}
