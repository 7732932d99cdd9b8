#include "game/minigames/crane/MinigameCraneFacade.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/minigames/lever/MinigameLeverFacade.h"
#include "tests/journeys/LevelJourney.h"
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

    void GoToCrane(LevelJourney& game)
    {
        game.GoTo({-9, 6, 4});
        game.Use(game.Find("craneConsole"));
    }
    void GoToTalk(LevelJourney& game)
    {
        game.GoTo({11.8f, 0, -13}); // round those who whisper
        game.LookAt({11.8f, 1.5f, -22.6f});
        game.Key("W", 150); // until he is near enough
    }
    void GoToDesk(LevelJourney& game) { game.Use(game.Find("desk")); }

    TEST_F(KilledGames, AreOfferedAgainInTheCity)
    {
        {
            LevelJourney game("ZuzeRuze", 1, saves / "run");
            game.LeaveInPeace();
            game.GoTo({4.4f, 0, -14});
            game.Use(game.Find("luzu"));
            game.Step(60);
            game.Key("C", 3);
            game.Step(60);
            game.Key("C", 3);
            game.Pick("CityApple1");
            GoToCrane(game);
            game.WaitFor("Got it");
            game.Press("Got it");
            Kill(game, "crane");
            EXPECT_TRUE(MinigamePlayer::SteerCrane(game));
            game.Step(60);
            game.Pick("CityGoldKey");
            GoToTalk(game);
            game.Until("they whisper", [&] { return game.Get<MinigameEavesdroppingFacade>().IsInProgress(); });
            Kill(game, "talk");
            EXPECT_TRUE(MinigamePlayer::Listen(game));
            game.Step(60);
            game.Unlock("museumLock");
            GoToDesk(game);
            game.Until("he sleeps", [&] { return game.Get<MinigameFindItemFacade>().IsInProgress(); });
            Kill(game, "search");
        }
        ExpectOffered<MinigameCraneFacade>("ZuzeRuze", "crane", GoToCrane);
        ExpectOffered<MinigameEavesdroppingFacade>("ZuzeRuze", "talk", GoToTalk);
        ExpectOffered<MinigameFindItemFacade>("ZuzeRuze", "search", GoToDesk);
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
