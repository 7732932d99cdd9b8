/*
 * Plays the crane game in the city: a life lost, bought back and lost for good, a run with the
 * game switched off, and rounds steered by a simulated player. The fixture collects the reason of
 * each ended game in outcomes, so the tests can check how often a game ended and why.
 */
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/platform/CloudPlatform.h"
#include "game/data/records/ApplesHolder.h"
#include "game/minigames/crane/MinigameCraneRules.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/hud/HudHandler.h"
#include "tests/journeys/CityRoad.h"
#include "tests/journeys/MinigamePlayer.h"

namespace
{
    struct CraneJourney : testing::Test
    {
        CraneJourney()
        {
            facade.EndGameEvent.Add(&listener, [this](EndGameReason reason) { outcomes.push_back(reason); });
            game.Step(60);
        }
        Object listener;
        PlayerJourney game{"ZuzeRuze"};
        MinigameCraneFacade& facade = game.Get<MinigameCraneFacade>();
        std::vector<EndGameReason> outcomes;
    };

    TEST_F(CraneJourney, OneRevivalAGameAndThenItIsLost)
    {
        facade.StartGame();
        game.WaitFor("The crane");
        game.Step(20);
        game.TakePicture("Crane1");
        auto& crane = *game.Get<MinigameCraneViewController>().Crane();
        EXPECT_EQ(crane.Cabin().GetLocalEulerAngles().y, 0) << "it waits";
        game.Press("Got it");
        game.Step(240);
        game.TakePicture("Crane2");
        auto& health = game.Get<MinigameCranePlayerHealthHandler>();
        const int whole = health.PlayerHP();
        game.Until(
            "it hits something", [&] { return health.PlayerHP() < whole; }, 3000);
        health.SetHP(0);
        game.WaitFor("Leave the crane");
        game.Step(20);
        game.TakePicture("Crane3");
        auto& reborn = game.Get<MinigameCraneRebornHandler>();
        const float angle = crane.Cabin().GetLocalEulerAngles().y;
        game.Step(30);
        // Compared exactly, because the crane must not turn at all while the revival is on offer.
        EXPECT_EQ(crane.Cabin().GetLocalEulerAngles().y, angle);
        int revivals = 0;
        reborn.EndRebornEvent.Add(&listener, [&] { ++revivals; });
        // Paid out first, so that there are golden apples to spend when the button is pressed.
        game.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(500, {}, {});
        game.Press("125");
        game.Step(30);
        EXPECT_EQ(revivals, 1);
        EXPECT_EQ(health.PlayerHP(), 2);
        EXPECT_FALSE(game.Get<HudHandler>().IsHudActive());
        game.Step(130);
        // The second time at zero there is no further offer. Since outcomes holds a single Lose,
        // the first time didn't count as an ended game.
        health.SetHP(0);
        game.WaitFor("You lost. Try again");
        game.Step(10);
        game.TakePicture("Crane4");
        game.Step(130);
        EXPECT_THAT(outcomes, testing::ElementsAre(EndGameReason::Lose));
        EXPECT_TRUE(game.Get<HudHandler>().IsHudActive());
    }

    TEST(CityCrane, GivesItsKeyWhereTheGameIsSwitchedOff)
    {
        auto& remote = CloudPlatform::Current().remoteValues;
        remote["AbConfig"] = R"({"correctParseMarker": true, "activateCraneMinigame": false})";
        // A shared_ptr runs its deleter even for a null pointer, so the entry is removed however
        // the test ends. Declared before the game, it does so after the game is gone.
        const std::shared_ptr<void> end(nullptr, [&](void*) { remote.erase("AbConfig"); });
        LevelJourney game("ZuzeRuze");
        CityRoad::Arrive(game);
        game.GoTo({-9, 6, 4});
        game.Step(60);
        game.Pick("CityGoldKey");
    }

    TEST_F(CraneJourney, APersonWinsNowAndThen)
    {
        int wins = 0, tries = 0;
        // Ends with the first win or after six tries, and seeding with the number of the try makes
        // each one repeatable. A win in the third try leaves tries at 3, which must match the
        // number of outcomes.
        for (; wins == 0 && tries < 6; ++tries) // the dice may begin badly
        {
            Random::SetSeed(std::uint64_t(tries));
            facade.StartGame();
            wins += MinigamePlayer::SteerCrane(game, false);
        }
        EXPECT_EQ(int(outcomes.size()), tries);
        EXPECT_EQ(wins, 1);
        facade.StartGame(); // and whoever does nothing never does
        // Waits for one outcome more than the steered tries have brought.
        game.Until(
            "it is lost", [&] { return int(outcomes.size()) > tries; }, 60 * 120);
        EXPECT_EQ(outcomes.back(), EndGameReason::Lose);
    }
}
