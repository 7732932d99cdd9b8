/*
 * Checks when the warning appears and the hunt begins, depending on completed quests, the player's
 * place and a running crane game. The fixture completes quests, starts the level again and moves
 * the player between fixed places; an active "cityVolume" counts as the hunt.
 */
#include "engine/texts/Localisation.h"
#include "game/minigames/crane/MinigameCraneRules.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "tests/journeys/LevelJourney.h"

// In the city the gardener is announced before he comes after the player.
namespace
{
    struct CityHunt : testing::Test
    {
        // The quests are marked as completed before the restart, so the level begins with them
        // already done.
        void Begin(std::initializer_list<int> completedQuests)
        {
            for (const int quest : completedQuests)
                game.game.GetContainer().Resolve<QuestStatusHolder>().SetData(quest, QuestStatus::Completed);
            game.StartAgain();
        }
        void StandAt(const Vector3& place)
        {
            game.Find("player").SetPosition(place);
            game.Step(60);
        }
        bool IsHunted() { return game.Find("cityVolume").IsActive(); }
        void ExpectWarning()
        {
            game.WaitFor(warning);
            EXPECT_TRUE(IsHunted());
            game.Step(120);
            EXPECT_TRUE(game.Sees(warning)) << "long enough to be read";
        }

        const Vector3 street{20, 0, -12}, terrace{-9, 6, 4}, museum{0.6f, 6, 11};
        const std::string warning = Localisation::Get("CITY_GARDENER_COMES");
        LevelJourney game{"ZuzeRuze"};
    };

    TEST_F(CityHunt, WaitsForTheEndOfAGame)
    {
        Begin({1});
        StandAt(terrace);
        StandAt(street);
        auto& crane = game.Get<MinigameCraneFacade>();
        crane.StartGame();
        game.WaitFor("Got it");
        game.Press("Got it");
        for (int second = 0; second < 45; ++second) // longer than his head start
        {
            // Health is put back to 2 every 60 steps, so that hits don't end the game during the
            // 45 rounds; the assertion below makes sure it is still going.
            game.Get<MinigameCranePlayerHealthHandler>().SetHP(2);
            game.Step(60);
        }
        ASSERT_TRUE(crane.IsInProgress());
        EXPECT_FALSE(IsHunted());
        crane.EndGame(EndGameReason::Win);
        ExpectWarning();
        game.TakePicture("CityHunt1");
    }

    TEST_F(CityHunt, BeginsAgainAfterTheLaboratory)
    {
        Begin({1, 2, 3});
        // The player isn't moved here: with these three quests done the warning comes where he
        // starts.
        ExpectWarning();
        game.TakePicture("CityHunt2");
    }

    TEST_F(CityHunt, IsntToldWhereHeIsAboutAnyway)
    {
        Begin({1});
        StandAt(terrace);
        // After 2520 steps on the terrace and a stay in the museum there is still no hunt; it
        // begins only once he stands in the street.
        game.Step(60 * 42);
        StandAt(museum);
        game.Step(60);
        EXPECT_FALSE(IsHunted());
        StandAt(street);
        ExpectWarning();
    }
}
