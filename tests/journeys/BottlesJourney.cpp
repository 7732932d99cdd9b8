/*
 * Tests the bottle game in ZuzeRuze from the player's side: being frozen and getting away, a lever
 * that is out of use, and a game that is lost by walking off. Places are given in the local space
 * of "line" and turned into world positions with TransformPoint, so they move along with it.
 */
#include "game/minigames/conveyor/ConveyorViews.h"
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"
#include "game/player/PlayerStateHolder.h"
#include "tests/journeys/GunPlayer.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(BottlesJourney, WhoHasThawedGetsAwayFromTheTurret)
    {
        LevelJourney game("ZuzeRuze");
        game.LeaveInPeace();
        game.Get<MiniGameConveyor::MiniGameDataHolder>().SetCompleteTutorial();
        const auto isFrozen = [&] { return game.Get<PlayerStateHolder>().HasState(PlayerState::IsFrozen); };
        const Transform& hall = game.Find("line");
        game.GoTo(hall.TransformPoint({2.2f, 0, 2.5f}));
        game.LookAt(hall.TransformPoint({2.2f, 1.5f, 0}));
        // Walks on in short presses and stops as soon as he is frozen, after 40 presses at the
        // latest.
        for (int i = 0; i < 40 && !isFrozen(); ++i)
            game.Key("W", 5);
        game.Until(
            "he thaws", [&] { return !isFrozen(); }, 900);
        game.Step(30); // he notices it
        game.Key("S", 60);
        game.Step(300);
        EXPECT_FALSE(isFrozen());
    }

    TEST(BottlesJourney, ALeverOutOfUseOnlyRattles)
    {
        LevelJourney game("ZuzeRuze");
        game.LeaveInPeace();
        SceneObject& lever = game.Find("firstLever");
        // Read anew at each call: three steps after the use the angle is below 44, and 30 steps
        // later it is back at 45, so the lever gives way and returns without becoming active.
        const auto angle = [&] { return game.Find("firstLever/lever").GetEulerAngles().z; };
        game.Use(lever);
        game.Step(3);
        EXPECT_LT(angle(), 44);
        EXPECT_FALSE(lever.Find<ConveyorLeverView>()->IsActive());
        game.Step(30);
        EXPECT_NEAR(angle(), 45, 0.1f);
    }

    TEST(BottlesJourney, ABrokenTutorialBottleIsReplacedAndWhoeverLeavesLoses)
    {
        using namespace MiniGameConveyor;
        LevelJourney game("ZuzeRuze");
        game.LeaveInPeace();
        auto& facade = game.Get<MiniGameConveyorFacade>();
        Ref<IConveyorItem> bottle;
        Object listener;
        // Keeps the item created last. Once the break is published, bottle must therefore differ
        // from first while the game is still in progress.
        game.Get<Publisher>().CreateConveyorItem.Add(&listener, [&](IConveyorItem& item) { bottle = item; });
        const Transform& hall = game.Find("line");
        game.GoTo(hall.TransformPoint({5.5f, 0, -2}));
        facade.StartGame();
        game.Until("a bottle comes", [&] { return bool(bottle); });
        const Ref<IConveyorItem> first = bottle;
        game.Get<::EventAggregator>().Publish<IBottleBroken>(*bottle);
        game.Step(30);
        EXPECT_TRUE(bottle && bottle != first);
        EXPECT_TRUE(facade.IsInProgress());
        game.WalkTo(hall.TransformPoint({5.8f, 0, 0}));
        game.WalkTo(hall.TransformPoint({8.5f, 0, 0}));
        EXPECT_TRUE(game.Sees("You lost"));
        EXPECT_FALSE(facade.IsInProgress());
    }
}
