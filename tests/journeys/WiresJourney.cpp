/*
 * Plays the wire puzzles to each of their ends: won, failed for want of time, and closed by the
 * player. MinigamesMediator starts a puzzle with a MinigameData, whose events add a word to the
 * outcome text. Outcome hands that text over and empties it, so each check sees just what has
 * happened since the last one, and an event told twice shows as a word too many.
 */
#include "engine/physics/Physics.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/MinigamesMediator.h"
#include "game/minigames/pipes/MiniGamePipesGrid.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/MinigamePlayer.h"

namespace
{
    struct WiresJourney : testing::Test
    {
        WiresJourney()
        {
            for (auto* provider : {&data, &second})
            {
                provider->OnComplete.Add(&listener, [this] { outcome += "won "; });
                provider->OnFailed.Add(&listener, [this] { outcome += "failed "; });
                provider->OnGameClosed.Add(&listener, [this] { outcome += "closed "; });
            }
        }
        void Start(WindowType window, MinigameData& provider)
        {
            game.Get<MinigamesMediator>().StartMiniGame(window, provider);
        }
        bool IsPaused() { return game.game.GetContainer().Resolve<TimeManager>().IsPause(); }
        std::string Outcome() { return std::exchange(outcome, ""); }

        PlayerJourney game;
        Object listener;
        MinigameData data, second;
        std::string outcome;
    };

    TEST_F(WiresJourney, EachPuzzleIsSolvedByTapsAndTellsWhoeverAsked)
    {
        for (const WindowType window : {WindowType::MiniGameWiresRazad, WindowType::MiniGameWiresRovere})
        {
            Start(window, data);
            // Both providers write to the same outcome, so the single "won " below also proves
            // that this second request was not answered.
            Start(window, second); // it is opening already
            game.WaitFor("Lead the current to every lamp");
            game.Step(30);
            game.TakePicture(Records::EnumToText(window) + "1");
            MinigamePlayer::JoinWires(game, 0.1);
            game.WaitFor("You won!");
            game.Step(10);
            game.TakePicture(Records::EnumToText(window) + "2");
            // If Escape still counted after the victory, "closed " would follow "won " in the
            // outcome.
            game.Key("Escape"); // the result stands
            game.Step(90);
            EXPECT_EQ(Outcome(), "won ");
            EXPECT_FALSE(IsPaused());
            data.OnComplete.Add(&listener, [this] { outcome += "won "; }); // a provider tells it once
        }
    }

    TEST_F(WiresJourney, TheShieldsPipesTakeTwoThirdsOfTheirTime)
    {
        double part = 0;
        constexpr int games = 2;
        for (int i = 0; i < games; ++i)
        {
            // A fresh provider for each game, as one tells its victory once. It lives until the
            // end of the round, past the steps in which the result arrives.
            MinigameData again;
            again.OnComplete.Add(&listener, [this] { outcome += "won "; });
            Start(WindowType::MiniGameWiresCameras, again);
            // Counts half a second for each unit that JoinWires returns, as a part of 60 seconds,
            // averaged over the games. A return of 80 gives 80 * 0.5 / 60 = 0.67; the tolerance
            // lets averages from about 66 to 94 pass.
            part += MinigamePlayer::JoinWires(game) * 0.5 / 60 / games;
            if (i == 0)
                game.TakePicture("MiniGameWiresCameras");
            game.Step(100);
            EXPECT_EQ(Outcome(), "won ");
        }
        EXPECT_NEAR(part, 2.0 / 3, 0.12);
    }

    TEST_F(WiresJourney, WhoeverLeavesOrIsTooLateHasNotWon)
    {
        Start(WindowType::MiniGameWiresCameras, data);
        game.WaitFor("Lead the current to every lamp");
        // One second more than a minute, at 60 steps a second.
        game.Step(61 * 60);
        EXPECT_EQ(Outcome(), "failed ");
        for (const int frames : {0, 1, 2, 5, 40}) // also while its cells are still coming
        {
            Start(WindowType::MiniGameWiresCameras, data);
            game.Until("it opens", [&] { return game.Get<IWindowHandler>().IsOpen(WindowType::MiniGameWiresCameras); });
            game.Step(frames);
            game.Key("Escape");
            game.Step(30);
            EXPECT_EQ(Outcome(), "closed ") << frames;
            EXPECT_FALSE(IsPaused());
        }
        // Waits out a whole time limit again: a clock left running by one of the closed puzzles
        // would now add "failed ".
        game.Step(61 * 60);
        EXPECT_EQ(Outcome(), "");
    }
}
