#include "engine/platform/Application.h"
#include "engine/input/Input.h"
#include "engine/platform/AdvertPlatform.h"
#include "tests/Story.h"

namespace
{
    struct Listener : Component
    {
        void OnWake() override { Tell("wake"); }
        void OnApplicationPause(bool isPaused) override { Tell(isPaused ? "pause" : "resume"); }
        void OnApplicationFocus(bool isFocused) override { Tell(isFocused ? "focus" : "blur"); }
        void OnApplicationQuit() override { Tell("quit"); }
        void OnFrame() override { Tell("frame"); }
        void OnDestroy() override { Tell("destroy"); }
    };
    struct Saver : Implements<IInitializable, IDisposable>
    {
        explicit Saver(Application& application)
        {
            application.paused.Add(this, [](bool isPaused) { Tell(isPaused ? "save" : "read"); });
            application.quitting.Add(this, [] { Tell("save"); });
        }
        void Initialize() override { Tell("initialize"); }
        void Dispose() override { Tell("dispose"); }
    };

    ApplicationOptions Headless()
    {
        ApplicationOptions options;
        options.isHeadless = true;
        return options;
    }

    TEST(Application, TellsServicesAndComponentsOfPauseFocusAndQuit)
    {
        {
            Application game(Headless(),
                [](Container& container)
                {
                    container.BindWithInterfaces<Saver>();
                    // Things of the whole run may be made while installing; they wake when all is bound.
                    SceneManager::Current().GetKept().Add("kept").Add<Listener>();
                });
            EXPECT_EQ(Story(), "wake initialize");
            game.Step();
            game.SetPaused(true);
            game.SetPaused(true);
            game.Step(); // no frame
            game.SetPaused(false);
            game.SetFocused(false);
            EXPECT_EQ(Story(), "frame save pause read resume blur");

            game.Suspend(1); // an advert
            game.Step(0.5);
            game.Step(0.6);
            EXPECT_EQ(Story(), "save pause read resume frame");
        }
        EXPECT_EQ(Story(), "save quit destroy dispose");
        Log::TakeProblems();
    }

    TEST(Application, RunsNoFrameUnderAFullScreenAdvert)
    {
        ApplicationOptions options = Headless();
        options.isScripted = true;
        Application game(options);
        AdvertPlatform& adverts = AdvertPlatform::Current();
        adverts.Start();
        Object player;
        adverts.closed.Add(&player, [](AdvertKind) { Tell("closed"); });
        adverts.Show(AdvertKind::Interstitial);
        while (!game.IsPaused())
            game.Step();
        const long frame = game.GetLoop().GetClock().frame;
        game.Step(adverts.secondsOnScreen - 0.1);
        EXPECT_EQ(game.GetLoop().GetClock().frame, frame);
        EXPECT_EQ(Story(), "");
        game.Step(0.2);
        game.Step();
        EXPECT_EQ(Story(), "closed");
        Log::TakeProblems();
    }

    struct Poster : Implements<IAdvertPicture>
    {
        void Open(AdvertKind kind) override { Tell(kind == AdvertKind::AppReturn ? "return" : "open"); }
        bool Advance(double seconds) override { return (left -= seconds) > 0; }
        bool Close() override { return Tell("close"), true; }
        void ShowBanner(bool) override {}
        double left = 1;
    };

    TEST(Application, AnAdvertWithAPictureWaitsForThePlayerWhoLooksAway)
    {
        ApplicationOptions options = Headless();
        options.isScripted = true;
        Application game(options);
        Poster poster;
        AdvertPlatform& adverts = AdvertPlatform::Current();
        adverts.Start();
        adverts.ShowOn(poster);
        adverts.Show(AdvertKind::Interstitial);
        while (!game.IsPaused())
            game.Step();
        game.SetAway(true);
        game.Step(5);
        Input::Key("Space", true);
        game.SetAway(false);
        Input::Key("W", true);
        game.Step(0.5);
        EXPECT_TRUE(game.IsPaused());
        EXPECT_TRUE(Input::IsKeyHeld("W")) << "what is pressed now is meant for it";
        EXPECT_FALSE(Input::IsKeyHeld("Space"));
        game.Step(0.6);
        game.Step();
        EXPECT_EQ(Story(), "open close");

        adverts.SetReturnAdverts(true);
        game.SetAway(true);
        game.SetAway(false);
        poster.left = 0.01;
        for (int i = 0; i < 6; ++i)
            game.Step();
        EXPECT_EQ(Story(), "return close");
        adverts.SetReturnAdverts(false);
        Log::TakeProblems();
    }

    TEST(Application, AnAdvertThatEndsDoesntStartTheGameBehindAnotherWindow)
    {
        Application game(Headless());
        game.Suspend(1);
        game.SetAway(true);
        game.Step(1.1);
        EXPECT_TRUE(game.IsPaused());
        game.SetAway(false);
        EXPECT_FALSE(game.IsPaused());
        Log::TakeProblems();
    }

    TEST(Application, WhatIsHeldEndsWithThePauseAndWhatIsTappedInItIsntMeantForTheGame)
    {
        Application game(Headless());
        Input::Key("W", true);
        game.Step();
        game.Suspend(1);
        Input::Key("Space", true);
        Input::PointerDown(0, {5, 5});
        game.Step(1.1);
        game.Step();
        EXPECT_FALSE(Input::IsKeyHeld("W") || Input::IsKeyHeld("Space") || Input::GetTouchCount() > 0);
        Input::Key("W", true);
        game.Step();
        EXPECT_TRUE(Input::IsKeyHeld("W"));
        Log::TakeProblems();
    }

    TEST(Application, EndsWithItsFramesOrWhenAsked)
    {
        ApplicationOptions options = Headless();
        options.frames = 10;
        options.isScripted = true;
        Application game(options);
        game.Run();
        EXPECT_EQ(game.GetLoop().GetClock().frame, 10);
        EXPECT_NEAR(game.GetLoop().GetClock().realTime, 10 / 60.0, 1e-9);
        Log::TakeProblems();
    }

    TEST(Application, ASecondCopyWithTheSameSavesSaysSoAndEnds)
    {
        {
            const Files::FolderLock first(Files::GetPersistentFolder());
            Application second(Headless(), [](Container&) { Tell("touches the saves"); });
            EXPECT_TRUE(second.IsBroken() && second.IsQuitting());
            EXPECT_EQ(second.GetProblem().substr(0, 27), "The game is running already");
        }
        EXPECT_EQ(Story(), "");
        EXPECT_FALSE(Application(Headless()).IsBroken());
        Log::TakeProblems();
    }

    struct Fragile : Object
    {
        Fragile() { throw std::runtime_error("broken"); }
    };

    TEST(Application, OneBrokenServiceStopsNobodyAFailedConversionOfSavesDoes)
    {
        Log::TakeProblems();
        {
            Application game(Headless(),
                [](Container& container)
                {
                    container.Bind<Fragile>().To<Fragile>().Eager();
                    container.BindWithInterfaces<Saver>();
                });
            EXPECT_FALSE(game.IsBroken());
        }
        EXPECT_EQ(Story(), "initialize save dispose");
        {
            Application game(Headless(),
                [](Container& container)
                {
                    container.aboutToResolve.Add(&container, [] { throw std::runtime_error("unreadable"); });
                    container.BindWithInterfaces<Saver>();
                });
            EXPECT_TRUE(game.IsBroken());
        }
        EXPECT_EQ(Story(), "");
        EXPECT_EQ(Log::TakeProblems(), (std::vector<std::string>{"broken", "unreadable"}));
    }

    TEST(Application, WrongOptionsGetOneClearLine)
    {
        const auto problem = [](std::vector<std::string> arguments) { return ApplicationOptions().Read(arguments); };
        EXPECT_EQ(problem({"--headless", "--frames", "10", "--seed", "7", "--data", "saves"}), "");
        EXPECT_EQ(problem({"--framse", "10"}), "There is no option \"--framse\"; ./play --help lists them.");
        EXPECT_EQ(problem({"--frames"}), "--frames wants a number above 0 behind it.");
        EXPECT_EQ(problem({"--frames", "10x"}), "--frames wants a number above 0, not \"10x\".");
        EXPECT_EQ(problem({"--seed", "-1"}), "--seed wants a whole number, not \"-1\".");
    }
}
