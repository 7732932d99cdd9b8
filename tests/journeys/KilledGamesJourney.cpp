#include "game/minigames/crane/MinigameCraneFacade.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/minigames/lever/MinigameLeverFacade.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "tests/journeys/CityRoad.h"
#include "tests/journeys/MinigamePlayer.h"

// The program ends by force in the midst of a game: what lies on the disk then is all that the next start finds.
namespace
{
    namespace fs = std::filesystem;

    class KilledGames : public testing::Test
    {
    protected:
        const fs::path saves = fs::path("build/journeys")
            / testing::UnitTest::GetInstance()->current_test_info()->name(); // both may run at once

        void SetUp() override { fs::remove_all(saves); }
        void Kill(LevelJourney& game, const std::string& name)
        {
            game.Step(120);
            fs::copy(saves / "run", saves / name, fs::copy_options::recursive);
        }
        template <class Facade>
        void ExpectOffered(const std::string& level, const std::string& name, auto goThere)
        {
            SCOPED_TRACE(name);
            LevelJourney game(level, 1, saves / name);
            game.LeaveInPeace();
            EXPECT_FALSE(game.Get<Facade>().IsInProgress());
            goThere(game);
            game.Until(
                "the quest offers the game", [&] { return game.Get<Facade>().IsInProgress(); }, 600);
        }
    };

    void GoToDesk(LevelJourney& game) { game.Use(game.Find("desk")); }

    TEST_F(KilledGames, AreOfferedAgainInTheCity)
    {
        {
            LevelJourney game("ZuzeRuze", 1, saves / "run");
            CityRoad::Arrive(game);
            CityRoad::GoToCrane(game);
            game.WaitFor("Got it");
            game.Press("Got it");
            Kill(game, "crane");
            EXPECT_TRUE(MinigamePlayer::SteerCrane(game));
            game.Step(60);
            game.Pick("CityGoldKey");
            CityRoad::GoToTalk(game);
            game.Until("they whisper", [&] { return game.Get<MinigameEavesdroppingFacade>().IsInProgress(); });
            Kill(game, "talk");
            EXPECT_TRUE(MinigamePlayer::Listen(game));
            game.Step(60);
            game.Unlock("museumLock");
            GoToDesk(game);
            game.Until("he sleeps", [&] { return game.Get<MinigameFindItemFacade>().IsInProgress(); });
            Kill(game, "search");
        }
        ExpectOffered<MinigameCraneFacade>("ZuzeRuze", "crane", CityRoad::GoToCrane);
        ExpectOffered<MinigameEavesdroppingFacade>("ZuzeRuze", "talk", CityRoad::GoToTalk);
        ExpectOffered<MinigameFindItemFacade>("ZuzeRuze", "search", GoToDesk);
    }

    TEST_F(KilledGames, AWinCountsBeforeItsResultIsGone)
    {
        {
            LevelJourney game("ZuzeRuze", 1, saves);
            CityRoad::Arrive(game);
            CityRoad::GoToCrane(game);
            auto& crane = game.Get<MinigameCraneFacade>();
            game.Until("the crane is his", [&] { return crane.IsInProgress(); });
            crane.EndGame(EndGameReason::Win);
            game.Step(10);
        }
        LevelJourney game("ZuzeRuze", 1, saves);
        EXPECT_TRUE(game.Get<QuestPropertyDataHolder>().HasProperty("CityCraneWon"));
    }

    TEST_F(KilledGames, AreOfferedAgainInTheStreet)
    {
        const auto goToBox = [](LevelJourney& game) { game.Use(game.Find("razadBox")); };
        const auto goToPump = [](LevelJourney& game) { game.Use(game.Find("razadPump")); };
        {
            LevelJourney game("Level1", 1, saves / "run");
            game.LeaveInPeace();
            game.Use(game.Find("razadBell"));
            game.Step(60);
            game.Own("HouseWrench");
            game.Use(game.Find("razadBell"));
            game.Step(60);
            goToBox(game);
            game.WaitFor("Lead the current to every lamp");
            Kill(game, "wires");
            MinigamePlayer::JoinWires(game, 0.1);
            game.Step(100);
            goToPump(game);
            game.Until("it can be pumped", [&] { return game.Get<MinigameLeverFacade>().IsInProgress(); });
            Kill(game, "lever");
        }
        ExpectOffered<MinigameLeverFacade>("Level1", "lever", goToPump);
        LevelJourney game("Level1", 1, saves / "wires");
        game.LeaveInPeace();
        goToBox(game);
        MinigamePlayer::JoinWires(game, 0.1);
    }
}
