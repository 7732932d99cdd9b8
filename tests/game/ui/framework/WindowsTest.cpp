/*
 * Drives the game's window handling with one fake window that is registered under ten window
 * types. The fake view can be made to fail or hang while it initialises, and its controller tells
 * each call it gets, so that a test can compare the exact order as one line of text. The fixture
 * writes templates, settings and a scene, starts a journey and gives each request a frame. The
 * tests cover blocking, reuse, failures, deferred requests, changes of scene, replaced types and
 * the queue of popups at the start.
 */
#include "engine/input/Input.h"
#include "engine/platform/CloudPlatform.h"
#include "game/data/configuration/CloudConfigHolder.h"
#include "game/data/configuration/CloudServicesFacade.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/OpenWindowValidators.h"
#include "game/ui/framework/WindowHandlerGlobal.h"
#include "game/ui/framework/WindowHandlerWrapper.h"
#include "game/ui/framework/WindowType.h"
#include "tests/ContentFolder.h"
#include "tests/Story.h"
#include "tests/journeys/Journey.h"

namespace
{
    class FakeWindow;
    struct IFakeClick : IEvent<IFakeClick>
    {
    };
    class FakeView : public ViewUi<FakeWindow, IFakeClick>
    {
    public:
        // Fails or hangs before the controller's Open is called, so such a window tells nothing of
        // opening.
        Task<> Initialize() override
        {
            if (isBroken)
                throw std::runtime_error("a broken window");
            co_await Until([] { return !isStuck; });
        }
        void Click() { Event1(); }
        // Static, because the handler creates the views itself and a test has to choose before
        // there is one.
        static inline bool isBroken = false, isStuck = false;
        BOOST_DESCRIBE_CLASS(FakeView, (ScenarioView), (), (), ())
    };
    REGISTER_COMPONENT(FakeView)

    class FakeWindow : public Extends<Controller<FakeView>, IFakeClick>
    {
    public:
        FakeWindow(FakeView& view, IWindowHandler& windowHandler)
            : Extends(view, windowHandler)
        {
            ++count;
        }
        ~FakeWindow() override { --count; }
        void Open(const std::any& openData) override
        {
            // Gives null for empty data or another type and doesn't throw. The type must match
            // exactly, so the tests pass a std::string and not a literal.
            const auto* text = std::any_cast<std::string>(&openData);
            Say(text == nullptr ? "opens" : "opens:" + *text);
            if (text == nullptr)
                return;
            // Only reached with a text, so a window opened without one closes without telling
            // "ends".
            Opening.AtEnd([this] { Say("ends"); });
            if (*text == "broken")
                throw std::runtime_error("can't open");
            // Closes the window while the handler is still busy opening it.
            if (*text == "brief")
                Close();
        }
        void OnClose() override { Say("closed"); }
        void Dispose() override
        {
            Say("gone");
            Controller::Dispose();
        }
        void Block() override { Say("blocked"); }
        void Unblock() override { Say("free"); }
        void OnEvent(EventTag<IFakeClick>) override { Say("clicked"); }
        // The controllers alive now, so a test can see whether one was left behind.
        static inline int count = 0;

    private:
        void Say(const std::string& what) const { Tell(ToString(Type()) + "-" + what); }
    };

    struct Windows : testing::Test
    {
        Windows()
        {
            // Static flags outlast a test that left them set.
            FakeView::isBroken = FakeView::isStuck = false;
            content.TakeGame();
            content.Write("templates/windows/WindowCanvas.json", R"({"components": [{"Canvas": {}}]})");
            std::string list;
            // For RateUs this writes templates/windows/FakeRateUs.json and adds {"Type": "RateUs",
            // "Name": "FakeRateUs"} to the list. All the templates use the same view class and
            // differ in type and attribute.
            for (const auto& [type, attribute] : types)
            {
                content.Write("templates/windows/Fake" + type + ".json",
                    R"({"components": [{"RectTransform": {}, "FakeView": {"type": ")" + type + R"(", "attributes": [")"
                        + attribute + "\"]}}]}");
                list += std::string(list.empty() ? "" : ", ") + R"({"Type": ")" + type + R"(", "Name": "Fake)" + type
                    + "\"}";
            }
            content.Write("settings/windows/FakeWindows.json", R"({"windowConfigs": [)" + list + "]}");
            // The priorities 3, 9, 5, 1 aren't in order, so the queue has to sort them itself.
            content.Write("scenes/FakeScene.json", R"({"objects": [{"components": [{"UiScenarioInstallerWrapper":
                {"defaultCanvas": "WindowCanvas", "windowPoolConfigs": ["FakeWindows"], "windowQueueSettings": [
                    {"windowType": "RateUs", "Priority": 3, "condition": "Always"},
                    {"windowType": "Difficulty", "Priority": 9, "condition": "Always"},
                    {"windowType": "Chapters", "Priority": 5, "condition": "Always"},
                    {"windowType": "Missions", "Priority": 1, "condition": "Always"}]}}]}]})");
            Start();
        }
        ~Windows() override
        {
            // The journey ends first, since its windows may still tell something then; Story
            // throws that away, so the next test doesn't get it.
            journey.reset();
            Story();
        }
        // Can be called again after a test has written more files. The old journey ends before the
        // new one begins, and the handler is fetched anew.
        void Start()
        {
            journey.reset();
            journey.emplace("FakeScene");
            journey->Step(2);
            // Taken from the game's container and not from the scene's, so the pointer still
            // serves after another scene is loaded.
            handler = &journey->game.GetContainer().Resolve<IWindowHandler>();
            Story();
        }

        template <class T>
        T& Get()
        {
            // Resolves from the scene that is current at the time of the call.
            return journey->GetScene().GetContainer().Resolve<T>();
        }
        std::string Open(WindowType type, std::any data = {})
        {
            handler->OpenWindow(type, std::move(data));
            // One frame is enough for a window that neither waits nor hangs, so the story that
            // comes back belongs to this request.
            journey->Step();
            return Story();
        }
        std::string Close(WindowType type)
        {
            handler->CloseWindow(type);
            journey->Step();
            return Story();
        }

        // The attribute decides how the handler treats the type, and the tests rely on these
        // pairs: Modal blocks the windows below, AsTransient gives each opening its own window,
        // PromptMessage can be held back and InternetDependable needs a connection.
        const std::vector<std::pair<std::string, std::string>> types
            = {{"RateUs", "Modal"}, {"Difficulty", "None"}, {"Chapters", "Modal"}, {"CongratsPopup", "AsTransient"},
                {"GameMode", "PromptMessage"}, {"Missions", "None"}, {"DailyTasks", "InternetDependable"},
                {"NoInternetInfo", "None"}, {"AdsSaleInfo", "None"}, {"ErrorPopup", "None"}};
        ContentFolder content;
        std::optional<Journey> journey;
        IWindowHandler* handler = nullptr;
    };

    TEST_F(Windows, ModalOnesBlockDownToTheNextModalOne)
    {
        EXPECT_EQ(Open(WindowType::RateUs), "RateUs-opens");
        EXPECT_EQ(Open(WindowType::Difficulty), "Difficulty-opens");
        // Blocking goes from the top down and includes the modal RateUs, where it ends.
        EXPECT_EQ(Open(WindowType::Chapters), "Difficulty-blocked RateUs-blocked Chapters-opens");
        EXPECT_EQ(Open(WindowType::Chapters), "Difficulty-blocked RateUs-blocked Chapters-opens") << "never itself";
        // The type was opened twice, and one request closes both openings. Each of them frees the
        // two windows it had blocked, so blocks and releases match.
        EXPECT_EQ(Close(WindowType::Chapters),
            "Chapters-closed Difficulty-free RateUs-free Chapters-closed Difficulty-free RateUs-free");
        EXPECT_FALSE(handler->IsOpen(WindowType::Chapters));
    }

    TEST_F(Windows, TransientOnesAreSeparateAndComeBack)
    {
        Open(WindowType::CongratsPopup);
        IWindowController* first = handler->GetTopWindow();
        Open(WindowType::CongratsPopup);
        IWindowController* second = handler->GetTopWindow();
        ASSERT_NE(first, second);
        EXPECT_NE(&first->View(), &second->View());
        // Unlike above, one request closes just the topmost of the two.
        EXPECT_EQ(Close(WindowType::CongratsPopup), "CongratsPopup-closed");
        // This one is closed already. The second call must neither close the first window nor
        // offer this one for reuse twice.
        second->Close(); // pressed twice
        Open(WindowType::CongratsPopup);
        // The closed window is used again, while the first is still open and stays untouched.
        EXPECT_EQ(handler->GetTopWindow(), second);
        EXPECT_TRUE(first->View().GetCanvas().GetObject().IsActive());
        Open(WindowType::CongratsPopup);
        // Nothing is waiting this time, so a new window has to be made.
        EXPECT_NE(handler->GetTopWindow(), second);
    }

    TEST_F(Windows, APressReachesItsOwnWindowOnly)
    {
        Open(WindowType::Difficulty);
        Open(WindowType::Missions); // of the same class, with the same event
        static_cast<FakeView&>(handler->GetTopWindow()->View()).Click();
        // Both controllers listen to the same type of event, so it has to be tied to the view it
        // came from.
        EXPECT_EQ(Story(), "Missions-clicked");
    }

    TEST_F(Windows, OneThatFailsToOpenIsTakenOff)
    {
        Open(WindowType::Difficulty);
        // The exception comes after the windows below were blocked, so the handler has to go
        // through the whole closing to free Difficulty again.
        EXPECT_EQ(Open(WindowType::RateUs, std::string("broken")),
            "Difficulty-blocked RateUs-opens:broken RateUs-closed RateUs-ends Difficulty-free");
        EXPECT_FALSE(handler->IsOpen(WindowType::RateUs));
        EXPECT_THAT(
            Log::TakeProblems(), testing::ElementsAre("the window RateUs (FakeRateUs) doesn't open: can't open"));
        // The same type opens as usual afterwards, and Difficulty is blocked anew, which shows
        // that it had really been freed.
        EXPECT_EQ(Open(WindowType::RateUs), "Difficulty-blocked RateUs-opens");
    }

    TEST_F(Windows, OpeningIsReportedBeforeClosingAndBlocksMatch)
    {
        handler->OpenWindowEvent().Add(handler, [](WindowType type) { Tell("+" + ToString(type)); });
        handler->CloseWindowEvent().Add(handler,
            [this](WindowType type)
            {
                Tell("-" + ToString(type));
                // Asks for another window from within the report of closing, while the handler is
                // still at work on RateUs.
                if (type == WindowType::RateUs)
                    handler->OpenWindow(WindowType::Chapters);
            });
        Open(WindowType::Difficulty);
        Open(WindowType::Chapters);
        Close(WindowType::Chapters);
        // RateUs closes itself inside Open, and still "+RateUs" comes before "-RateUs". Chapters
        // begins after both reports, so Difficulty is freed once before it is blocked again.
        EXPECT_EQ(Open(WindowType::RateUs, std::string("brief")),
            "Difficulty-blocked RateUs-opens:brief RateUs-closed RateUs-ends Difficulty-free +RateUs -RateUs "
            "Difficulty-blocked Chapters-opens +Chapters");
    }

    TEST_F(Windows, OneThatNeverOpensIsNamed)
    {
        FakeView::isStuck = true;
        Open(WindowType::RateUs);
        // Windows open one after another, so Difficulty has to wait behind the one that hangs.
        EXPECT_EQ(Open(WindowType::Difficulty), "");
        // Long enough for the wait to be logged as a problem. The request itself isn't given up:
        // once the view is released, both windows open in the order they were asked for.
        journey->Step(11 * 60);
        EXPECT_THAT(Log::TakeProblems(), testing::Contains(testing::HasSubstr("RateUs (FakeRateUs)")));
        FakeView::isStuck = false;
        journey->Step(2);
        EXPECT_EQ(Story(), "RateUs-opens Difficulty-opens");
    }

    TEST_F(Windows, OnlyTransientOnesAreLimited)
    {
        // Twelve requests for each type, numbered 0 to 11, with no frame in between. The last
        // Difficulty arrives, while number 10 of the transient ones is turned down.
        for (int i = 0; i < 12; ++i)
        {
            handler->OpenWindow(WindowType::Difficulty, std::to_string(i));
            handler->OpenWindow(WindowType::CongratsPopup, std::to_string(i));
        }
        journey->Step(5);
        const std::string story = Story();
        EXPECT_THAT(story, testing::HasSubstr("Difficulty-opens:11"));
        EXPECT_THAT(story, testing::Not(testing::HasSubstr("CongratsPopup-opens:10")));
    }

    TEST_F(Windows, ABrokenOneIsGoneAndTheQueueGoesOn)
    {
        FakeView::isBroken = true;
        EXPECT_EQ(Open(WindowType::RateUs), "");
        // The view failed after the request was taken, so the controller has to go along with it.
        EXPECT_EQ(FakeWindow::count, 0) << "no controller stays behind without its view";
        EXPECT_FALSE(handler->IsOpenOrOpening(WindowType::RateUs));
        FakeView::isBroken = false;
        // The failure leaves the type usable: the next request builds it again.
        EXPECT_EQ(Open(WindowType::RateUs), "RateUs-opens");
        EXPECT_THAT(
            Log::TakeProblems(), testing::ElementsAre("the window RateUs (FakeRateUs) doesn't open: a broken window"));
    }

    TEST_F(Windows, RequestsBetweenTwoScenesWaitForTheNext)
    {
        // Raised by hand, this alone tells the handler that the scene is going; the new scene is
        // loaded further down, after the requests.
        journey->game.GetContainer().Resolve<ISceneController>().LoadSceneEvent.Raise();
        handler->OpenWindow(WindowType::RateUs, std::string("1"));
        // It isn't among the fake types, so it is dropped without holding up Difficulty behind it.
        handler->OpenWindow(WindowType::Shop); // the next scene has none
        handler->OpenWindow(WindowType::Difficulty, std::string("2"));
        // A request that waits already counts as opening, but not as open.
        EXPECT_TRUE(handler->IsOpenOrOpening(WindowType::RateUs));
        EXPECT_FALSE(handler->IsOpen(WindowType::RateUs));
        journey->game.GetScenes().Load("FakeScene");
        journey->Step(5);
        // Order and data of the requests are both kept across the change.
        EXPECT_EQ(Story(), "RateUs-opens:1 Difficulty-opens:2");
    }

    TEST_F(Windows, PromptsWaitForTheLastLockAndKeepTheirData)
    {
        auto& prompts = Get<PromptMessageWindowValidator>();
        Object cinematic, tutorial;
        // Each lock belongs to the object that set it, so two of them have to be lifted
        // separately.
        prompts.Block(&cinematic);
        prompts.Block(&tutorial);
        EXPECT_EQ(Open(WindowType::GameMode, std::string("now")), "");
        // Deferred isn't refused: the request stays known while it waits.
        EXPECT_TRUE(handler->IsOpenOrOpening(WindowType::GameMode));
        // Others aren't held up by the prompt that waits.
        EXPECT_EQ(Open(WindowType::RateUs), "RateUs-opens");
        prompts.Unblock(&cinematic);
        journey->Step();
        // One lock is gone, the other still holds the prompt back.
        EXPECT_EQ(Story(), "");
        prompts.Unblock(&tutorial);
        journey->Step();
        EXPECT_EQ(Story(), "GameMode-opens:now");
    }

    TEST_F(Windows, AnotherOneTellsWhyOneCantOpen)
    {
        auto& internet = Get<InternetCheckerController>();
        internet.StartInternetChecking();
        // The answer comes some frames after the check was started.
        journey->Until("the internet is there", [&] { return internet.HasInternet(); });
        EXPECT_EQ(Open(WindowType::DailyTasks), "DailyTasks-opens");
        Close(WindowType::DailyTasks);
        CloudPlatform::Current().isOnline = false;
        // Checks anew, since the handler goes by the last known state and not by the platform
        // itself.
        internet.StartInternetChecking();
        journey->Until("the internet is missed", [this] { return !Get<IInternetStatus>().HasInternet(); });
        // The request isn't just refused: a window with the reason opens in its place.
        EXPECT_EQ(Open(WindowType::DailyTasks), "NoInternetInfo-opens");
        EXPECT_EQ(Open(WindowType::AdsSaleInfo), "ErrorPopup-opens") << "there is no shop yet";
        // The platform is shared with the tests that follow.
        CloudPlatform::Current().isOnline = true;
    }

    TEST_F(Windows, AllOfThemEndWithTheScene)
    {
        Open(WindowType::CongratsPopup);
        Open(WindowType::CongratsPopup);
        // Now one window is open and one waits for reuse, and the scene has to clear away both.
        Close(WindowType::CongratsPopup);
        journey->game.GetContainer().Resolve<ISceneController>().LoadSceneEvent.Raise();
        // The open one is closed and then disposed of; the waiting one was closed before and is
        // only disposed of. All this happens within the event, without a frame.
        EXPECT_EQ(Story(), "CongratsPopup-closed CongratsPopup-gone CongratsPopup-gone");
    }

    TEST_F(Windows, TheyAlsoEndWithASceneThatNobodyAnnounced)
    {
        Open(WindowType::RateUs, std::string("first"));
        // No event is raised by the test first, so the windows have to notice the end of the scene
        // themselves.
        journey->game.GetScenes().Load("FakeScene");
        journey->Step(5);
        EXPECT_EQ(Story(), "RateUs-closed RateUs-ends RateUs-gone");
        // The handler outlived the old scene and has to work with the new one, without keeping
        // anything of the closed window.
        EXPECT_EQ(Open(WindowType::RateUs), "RateUs-opens");
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST_F(Windows, AReplacementAnswersToBothNames)
    {
        // The numbers are window types: 600 is RateUs, 1400 Difficulty and 2300 PrivacyPolicy.
        // RateUs has two replacements here; the first one holds and the second is refused with a
        // message.
        content.Write("resources/RemoteConfigs/AbConfig.json", R"({"correctParseMarker": true, "windowTypeOverride": [
            {"original": 600, "override": 1400}, {"original": 600, "override": 2300}]})");
        // The fixture has started a journey already, so a new one is needed that begins with this
        // file in place.
        Start();
        const auto& config = Get<GameScripts::Configs::IConfigHolder>();
        Get<CloudServicesFacade>().Init();
        journey->Until("the configuration is there", [&] { return config.IsInit(); });
        journey->Step();
        handler->OpenWindowEvent().Add(handler, [](WindowType type) { Tell("event:" + ToString(type)); });
        // The window of Difficulty opens, but the event names the type that was asked for.
        EXPECT_EQ(Open(WindowType::RateUs), "Difficulty-opens event:RateUs");
        EXPECT_EQ(Open(WindowType::Difficulty), "Difficulty-opens event:Difficulty");
        // Both openings show the same type, yet each is kept under the name it was requested by.
        // Closing RateUs ends the first and leaves the one opened as Difficulty.
        EXPECT_EQ(Close(WindowType::RateUs), "Difficulty-closed");
        EXPECT_FALSE(handler->IsOpen(WindowType::RateUs));
        EXPECT_TRUE(handler->IsOpen(WindowType::Difficulty));
        EXPECT_THAT(Log::TakeProblems(), testing::ElementsAre("refused: PrivacyPolicy in place of RateUs"));
    }

    // Turns down one type and lets the others pass, and does so at once, without waiting for
    // anything.
    struct RefuseChapters : Implements<IOpenWindowValidator>
    {
        Task<WindowVerdict> Validate(WindowType type, std::any) override
        {
            co_return type == WindowType::Chapters ? WindowVerdict::Refused : WindowVerdict::Open;
        }
    };

    TEST_F(Windows, ThePopupsOfTheStartEndWithALastOne)
    {
        auto& queue = Get<WindowHandlerWrapper>();
        queue.OnLastAutoPopupShowed.Add(&queue, [](WindowType type) { Tell("last:" + ToString(type)); });
        queue.PopulateQueue();
        // Filling the queue twice doesn't double it: there are still four popups.
        queue.PopulateQueue();
        ASSERT_EQ(queue.PopupsToShow(), 4u);
        queue.OpenMostPrioritizedWindow(true);
        EXPECT_EQ(Story(), "Difficulty-opens");
        // By priority: 9 for Difficulty, 5 for Chapters, 3 for RateUs. Closing one opens the next.
        EXPECT_EQ(Close(WindowType::Difficulty), "Difficulty-closed Chapters-opens");
        // Missions with priority 1 is left over, so RateUs is already reported as the last when it
        // opens.
        EXPECT_EQ(Close(WindowType::Chapters), "Chapters-closed RateUs-opens last:RateUs") << "three are enough";
        // The queue counts as showing until the last popup is closed, not just until it is opened.
        EXPECT_TRUE(queue.IsShowingWindowQueue);
        EXPECT_EQ(Close(WindowType::RateUs), "RateUs-closed");
        EXPECT_FALSE(queue.IsShowingWindowQueue);
        queue.OpenMostPrioritizedWindow(true);
        EXPECT_EQ(Story(), "") << "then there is a rest";
    }

    TEST_F(Windows, BrokenPopupsDontStopTheStart)
    {
        FakeView::isBroken = true;
        auto& queue = Get<WindowHandlerWrapper>();
        queue.PopulateQueue();
        queue.OpenMostPrioritizedWindow(true);
        journey->Until("the start goes on", [&] { return !queue.IsShowingWindowQueue; });
        // A popup that fails uses up one of the three places: of four, three were tried, each with
        // a problem, and one is left.
        EXPECT_EQ(queue.PopupsToShow(), 1u);
        EXPECT_EQ(Log::TakeProblems().size(), 3u);
    }

    TEST_F(Windows, ARefusedPopupCountsAsClosed)
    {
        auto& scene = journey->GetScene().GetContainer();
        RefuseChapters refuse;
        scene.Bind<IOpenWindowValidator>().Instance(refuse);
        // A queue of its own with a single popup and a single validator, so the outcome depends on
        // the refusal alone. It is declared after the validator, which it refers to, and so is
        // destroyed before it.
        WindowHandlerWrapper queue(Get<GlobalDataHolder>(), nullptr, nullptr, Get<WindowBuilder>(),
            Get<GameScripts::Configs::IConfigHolder>(), Get<IInternetStatus>(),
            {{WindowType::Chapters, 1, WindowQueueCondition::Always, false, {}}}, Get<WindowHandlerGlobal>(), {&refuse},
            Get<IWindowControllerFactory>(), false);
        queue.OnLastAutoPopupShowed.Add(&queue, [](WindowType type) { Tell("last:" + ToString(type)); });
        queue.PopulateQueue();
        queue.OpenMostPrioritizedWindow(true);
        // Nothing opened, but the last popup is still reported, since whoever waits for it would
        // otherwise wait on.
        EXPECT_EQ(Story(), "last:Chapters");
        EXPECT_FALSE(queue.IsShowingWindowQueue);
    }

    TEST_F(Windows, ADeferredPopupThatGetsLostCountsAsClosed)
    {
        auto& prompts = Get<PromptMessageWindowValidator>();
        // Again a queue of its own, this time with the validator that holds prompts back.
        WindowHandlerWrapper queue(Get<GlobalDataHolder>(), nullptr, nullptr, Get<WindowBuilder>(),
            Get<GameScripts::Configs::IConfigHolder>(), Get<IInternetStatus>(),
            {{WindowType::GameMode, 1, WindowQueueCondition::Always, false, {}}}, Get<WindowHandlerGlobal>(),
            {&prompts}, Get<IWindowControllerFactory>(), false);
        // Has no effect while the prompt is locked; the view fails when it is built after the lock
        // is lifted.
        FakeView::isBroken = true;
        Object cinematic;
        prompts.Block(&cinematic);
        queue.PopulateQueue();
        queue.OpenMostPrioritizedWindow(true);
        journey->Step(5);
        // A popup that is held back is still to come, so the queue isn't over yet.
        EXPECT_TRUE(queue.IsShowingWindowQueue);
        prompts.Unblock(&cinematic);
        journey->Step(2);
        // The popup failed long after the queue had asked for it, and the queue still has to hear
        // of it, or it would go on showing.
        EXPECT_FALSE(queue.IsShowingWindowQueue);
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
    }

    TEST_F(Windows, TwoFingersDontStopWhatWasDeferred)
    {
        auto& prompts = Get<PromptMessageWindowValidator>();
        Get<WindowHandlerWrapper>().MultiTouchBlocked = true;
        Object cinematic;
        prompts.Block(&cinematic);
        // Asked for before the fingers touch the screen, and held back by the lock.
        Open(WindowType::GameMode);
        Input::PointerDown(1, {0, 0});
        Input::PointerDown(2, {9, 9});
        journey->Step();
        // A new request is turned down while two fingers are down.
        EXPECT_EQ(Open(WindowType::RateUs), "");
        prompts.Unblock(&cinematic);
        journey->Step(2);
        // The fingers are still down, but this request was taken before them, so it opens.
        EXPECT_EQ(Story(), "GameMode-opens");
        // Input is shared as well, so the fingers are lifted for the next test.
        Input::PointerUp(1, {0, 0});
        Input::PointerUp(2, {9, 9});
    }

    TEST(WindowTypes, AreReadByExactNameOrNumber)
    {
        EXPECT_EQ(ParseWindowType("QuillonTV"), WindowType::QuillonTV);
        EXPECT_EQ(ParseWindowType("2150"), WindowType::QuillonTV);
        // Upper and lower case matter, and a number must fill the whole text: "2150x" isn't read
        // as 2150.
        EXPECT_EQ(ParseWindowType("quillontv"), std::nullopt);
        EXPECT_EQ(ParseWindowType("2150x"), std::nullopt);
        EXPECT_EQ(ParseNotificationWindow("1200"), WindowType::WheelOfFortune);
        // Notifications go through a parser of their own, which takes a number but gives nothing
        // for this name.
        EXPECT_EQ(ParseNotificationWindow("CheatPanel"), std::nullopt);
    }
}
