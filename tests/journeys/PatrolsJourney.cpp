/*
 * Plays a level to check how patrolling units catch the player, and reads the difficulty data to
 * check what they can notice. The first test steers quest statuses to get two units, lets both
 * stand beside the player, pays once and then expects to be left alone. The second needs no
 * frames, since it looks only at settings.
 */
#include "engine/navigation/NavigationAgent.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/minigames/MinigameHelper.h"
#include "game/minigames/patrols/PatrollingUnit.h"
#include "game/player/PlayerStateHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(PatrolsJourney, WhoIsCaughtByTwoAtOnceIsCaughtOnce)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        game.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(200, nullptr);
        // Searches the scene anew on each call, so the units that appear after a status change are
        // counted.
        const auto units = [&] { return game.GetScene().FindAll<MinigamePatrollingUnitView>(); };
        EXPECT_TRUE(units().empty());
        auto& statuses = game.Get<QuestStatusHolder>();
        statuses.SetData(10, QuestStatus::Accepted);
        statuses.SetData(11, QuestStatus::Accepted);
        game.Step(60);
        ASSERT_EQ(units().size(), 1u);
        // With 10 and 11 both accepted there is one unit; completing 11 while 10 stays accepted
        // brings the second.
        statuses.SetData(11, QuestStatus::Completed);
        game.Step(60);
        ASSERT_EQ(units().size(), 2u);

        game.GoTo({0, 0, -12});
        // The first unit goes 1.8 to the left of him and the other 1.8 to the right, so both are
        // equally near.
        for (MinigamePatrollingUnitView* each : units())
            each->GetObject().Find<NavigationAgent>()->Warp({each == units().front() ? -1.8f : 1.8f, 0, -12});
        game.WaitFor("Caught!", 600);
        game.Press("Apples");
        game.WaitUntilGone("Caught!", 900);
        game.Step(30);
        EXPECT_FALSE(game.Sees("Caught!"));
        game.Key("S", 120);
        game.Step(60);
        EXPECT_FALSE(game.Sees("Caught!")) << "the other one lets him go, too";

        const auto distance = [&](const MinigamePatrollingUnitView* each)
        { return Distance(each->GetTransform().GetPosition(), game.GetPosition()); };
        // Picked once and kept: the last check must measure this same unit after it has moved, not
        // whichever is nearest by then.
        const MinigamePatrollingUnitView* nearest = std::ranges::min(units(), {}, distance);
        ASSERT_LT(distance(nearest), 10);
        auto& helper = game.Get<MinigameHelper>();
        ASSERT_TRUE(helper.Take());
        helper.DisableHunters();
        helper.Release();
        EXPECT_GT(distance(nearest), 10) << "whoever has played isn't caught at once";
    }

    TEST(PatrolsJourney, NobodySeesTheGhost)
    {
        LevelJourney game("Level1");
        auto& difficulty = game.game.GetContainer().Resolve<DifficultyDataHolder>();
        difficulty.SetDifficultyLevel(DifficultyMode::Ghost);
        const DifficultySettings& settings = difficulty.GetCurrentDifficultySettings();
        for (const auto& each : {settings.patrollingDendroidSettings, settings.patrollingRobocatSettings})
        {
            EXPECT_EQ(each.viewDistance, 0);
            EXPECT_EQ(each.awarenessDistance, 0);
            // Still walking shows that the zeros above blind the patrols without stopping them.
            EXPECT_GT(each.walkSpeed, 0);
        }
    }
}
