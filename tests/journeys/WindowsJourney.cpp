/*
 * Opens and closes popups by button, by Escape and through the window handler, and checks what
 * each leaves behind: the pause, the caught state, the covered screen. Most tests run a
 * WindowsJourney in a level; the one about fingers starts in the menu. Each action is followed by
 * a wait for a text to come or go, because windows need some steps to do so.
 */
#include "engine/input/Input.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/ApplesHolder.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/PopupText.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/ScreenBlocker.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/PlayerJourney.h"

#include <regex>

namespace
{
    struct WindowsJourney : PlayerJourney
    {
        bool IsCaught() { return Get<PlayerStateHolder>().HasState(PlayerState::IsCaught); }
        IWindowHandler& Windows() { return game.GetContainer().Resolve<IWindowHandler>(); }
    };

    TEST(WindowsJourney, MouseAndBackKeyOpenAndCloseThemAgainAndAgain)
    {
        WindowsJourney journey;
        const auto& time = journey.game.GetContainer().Resolve<TimeManager>();
        // Later rounds open windows that have been closed before, which is where a pause or a text
        // left behind would show. Pictures are taken in the first round only.
        for (int i = 0; i < 3; ++i)
        {
            journey.Press("Settings");
            journey.WaitFor("Leave level");
            EXPECT_TRUE(time.IsPause());
            if (i == 0)
                journey.TakePicture("WindowsPause");
            journey.Key("Escape");
            journey.WaitUntilGone("Leave level");
            EXPECT_FALSE(time.IsPause());

            journey.Key("Escape"); // nothing to close: he may want to go
            journey.WaitFor("Quit Zanthor?");
            // The question stays in spite of the back key, as the next line checks; it takes a
            // button to answer it.
            journey.Key("Escape");
            EXPECT_TRUE(journey.Sees("Quit Zanthor?"));
            if (i == 0)
                journey.TakePicture("WindowsConfirm");
            journey.Press("No");
            journey.WaitUntilGone("Quit Zanthor?");
            EXPECT_FALSE(time.IsPause());

            // The number keeps a round from taking the text of the round before for its own.
            const std::string message = "Message " + std::to_string(i);
            journey.Windows().OpenWindow(WindowType::PopupText, message);
            journey.WaitFor(message);
            journey.Hold("Jump", 5); // it isn't in the way
            if (i == 0)
                journey.TakePicture("WindowsMessage");
            journey.WaitUntilGone(message);
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST(WindowsJourney, TheMenuKeepsToOneFinger)
    {
        Journey journey("StartScene");
        journey.WaitFor("Play", 600);
        // Finger 1 rests elsewhere on the screen, so the press on Settings comes from a second
        // finger and must do nothing. After PointerUp the same press works, which shows that the
        // resting finger was the cause.
        Input::PointerDown(1, {200, 300});
        journey.Press("Settings");
        journey.Step(10);
        EXPECT_FALSE(journey.Sees("Music"));
        Input::PointerUp(1, {200, 300});
        journey.Press("Settings");
        journey.WaitFor("Music");
        // The settings are the same button as in a level, but the menu has no level to leave.
        EXPECT_FALSE(journey.Sees("Leave level"));
        journey.TakePicture("WindowsMenu");
        journey.Key("Escape");
        journey.WaitUntilGone("Music");
        journey.Key("Escape");
        journey.WaitFor("Quit Zanthor?");
        journey.Press("Leave");
        journey.Step();
        EXPECT_TRUE(journey.game.IsQuitting());
    }

    TEST(WindowsJourney, ATransientWindowIsThereThreeTimes)
    {
        const ContentFolder content;
        content.TakeGame();
        const std::string name = "templates/windows/PopupText.json";
        std::stringstream stored;
        stored << std::ifstream(content.path / name).rdbuf();
        // Replaces each "None" in the template's text. This has to happen before the journey below
        // starts the game, so that the game reads the changed template; content is declared first
        // and so outlives the journey.
        content.Write(name, std::regex_replace(stored.str(), std::regex("None"), "AsTransient"));

        WindowsJourney journey;
        for (int round = 0; round < 2; ++round)
        {
            // No step lies between the three calls, so each window is asked for while the ones
            // before it are still there. The different heights keep the texts apart.
            for (const int y : {-200, 0, 200})
                journey.Windows().OpenWindow(WindowType::PopupText,
                    PopupTextData{.Text = "At " + std::to_string(y), .TextPositionY = y, .Duration = 1000});
            for (const char* message : {"At -200", "At 0", "At 200"})
                journey.WaitFor(message);
            for (const char* message : {"At -200", "At 0", "At 200"})
                journey.WaitUntilGone(message);
        }
        // Six openings leave three views: the first round makes them and the second uses them
        // again.
        EXPECT_EQ(journey.GetScene().FindAll<PopupTextView>(true).size(), 3u) << "the second time they are the same";
    }

    TEST(WindowsJourney, TheRevivalLiesAboveTheBlackScreen)
    {
        WindowsJourney journey;
        journey.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(1000, nullptr);
        journey.Windows().OpenWindow(WindowType::PopupReborn, RebornOpenData());
        journey.WaitFor("Caught!");
        // The blocker is opened after the revival, yet the revival's buttons must still be
        // reached. If the order of opening decided what lies on top, the presses below would not
        // get through.
        journey.Windows().OpenWindow(
            WindowType::ScreenBlocker, ScreenBlocker::OpenData{ScreenBlocker::OpenData::Type::FadeIn, {}});
        journey.Until("the screen is covered", [&] { return journey.Windows().IsOpen(WindowType::ScreenBlocker); });
        journey.Key("Escape"); // it doesn't give up the revival
        journey.Press("No");
        journey.Press("Apples");
        journey.WaitUntilGone("Caught!");
    }

    TEST(WindowsJourney, ARevivalThatIsClosedByAnythingElseLetsThePlayerGo)
    {
        WindowsJourney journey;
        journey.Windows().OpenWindow(WindowType::PopupReborn, RebornOpenData());
        journey.WaitFor("Caught!");
        EXPECT_TRUE(journey.IsCaught());
        // The window is closed past its own buttons. No step follows before the check, so closing
        // itself has to drop the caught state.
        journey.Windows().CloseWindow(WindowType::PopupReborn);
        EXPECT_FALSE(journey.IsCaught());
        // At 60 steps a second this is ten seconds. A countdown still running could end in the
        // black screen, which must not be open.
        journey.Step(600); // nor does the countdown go on
        EXPECT_FALSE(journey.Windows().IsOpen(WindowType::ScreenBlocker));
    }

    TEST(WindowsJourney, WithoutTheInternetTheGameWaitsForAnOk)
    {
        WindowsJourney journey;
        const auto& time = journey.game.GetContainer().Resolve<TimeManager>();
        journey.Windows().OpenWindow(WindowType::NoInternetInfo);
        journey.WaitFor("OK");
        EXPECT_TRUE(time.IsPause());
        journey.Press("OK");
        journey.WaitUntilGone("OK");
        EXPECT_FALSE(time.IsPause());
    }
}
