#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MainRoad.h"

// The last picture, and what is left of it.
namespace
{
    // The ship has landed, and the game has ended before he went to see the city.
    TEST(StoryEnd, WhoeverHasLandedSeesTheTreePlantedOnceAndItStays)
    {
        LevelJourney game("StartScene", "");
        const auto isTreeThere
            = [&] { return game.Find("firstTree").IsActive() && !game.Find("fountainTop").IsActive(); };
        const auto restart = [&]
        {
            game.game.GetContainer().Resolve<GameProgressCtrl>().RestartCurrentLevel();
            game.WaitFor("Tap to continue", 1800);
            TapToContinue(game);
        };
        EXPECT_FALSE(isTreeThere());
        game.game.GetContainer().Resolve<QuestPropertyDataHolder>().SetProperty("ShipLanded", true);
        restart(); // not from the flight
        game.WaitFor("A city with one tree", 2400);
        auto& characters = game.Get<NpcLevelSpawner>();
        EXPECT_FALSE(characters.Ridazizu()->GetObject().IsActive()) << "there are two gardeners";
        EXPECT_EQ(game.GetScene().FindAll<BaseCinematic>().size(), 1);
        game.Press("Skip");
        game.WaitFor("Your tree stands in the old fountain. Go and see how it likes the place");
        game.Begin();
        game.Step(90);
        game.TakePicture("TreeStands");
        EXPECT_TRUE(isTreeThere());
        EXPECT_TRUE(characters.Ridazizu()->GetObject().IsActive()) << "he goes back to his rounds";

        restart();
        EXPECT_TRUE(isTreeThere()) << "it comes while he looks";
        game.Begin();
        game.Step(60);
        EXPECT_EQ(game.GetScene().Find<BaseCinematic>(), nullptr) << "a second film";

        game.Find("cityVolume").SetActive(true); // as after the first quest
        game.LeaveInPeace();
        game.Until(
            "he waters it", [&] { return game.Find("treeCan").IsActive(); }, 7200);
        EXPECT_LT(Distance(game.Get<NpcLevelSpawner>().Ridazizu()->GetTransform().GetPosition(),
                      game.Find("firstTree").GetPosition()),
            4.5f);
        game.TakePicture("GardenerWaters");
    }
}
