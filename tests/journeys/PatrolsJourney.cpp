#include "engine/navigation/NavigationAgent.h"
#include "game/data/records/ApplesHolder.h"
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
        const auto units = [&] { return game.GetScene().FindAll<MinigamePatrollingUnitView>(); };
        EXPECT_TRUE(units().empty());
        auto& statuses = game.Get<QuestStatusHolder>();
        statuses.SetData(10, QuestStatus::Accepted);
        statuses.SetData(11, QuestStatus::Accepted);
        game.Step(60);
        ASSERT_EQ(units().size(), 1u);
        statuses.SetData(11, QuestStatus::Completed);
        game.Step(60);
        ASSERT_EQ(units().size(), 2u);

        game.GoTo({0, 0, -12});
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
    }
}
