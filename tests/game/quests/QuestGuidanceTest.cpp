#include "game/data/records/ApplesHolder.h"
#include "game/quests/engine/QuestHintReminderFacade.h"
#include "game/quests/engine/QuestRewardHandler.h"
#include "game/quests/journal/QuestRewardPopupData.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/framework/IWindowController.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/quests/QuestRun.h"

namespace
{
    // The HUD, and over it the windows that the test closes.
    struct Windows : Implements<IWindowHandler>
    {
        struct Window : Implements<IWindowController, IWindowView>
        {
            explicit Window(WindowAttribute attribute)
                : attributes{attribute}
            {
            }
            WindowType Type() const override { return WindowType::Undefined; }
            IWindowView& View() const override { return const_cast<Window&>(*this); }
            void Open(const std::any&) override {}
            void Block() override {}
            void Unblock() override {}
            void Close() override {}
            void OnClose() override {}
            void Dispose() override {}
            Canvas& GetCanvas() const override { throw std::logic_error("no canvas"); }
            const WindowAttributes& Attributes() const override { return attributes; }
            const WindowCanvasConfig& CanvasConfig() const override { throw std::logic_error("no canvas"); }
            RectTransform& GetRectTransform() const override { throw std::logic_error("no canvas"); }
            Task<> Initialize() override { co_return; }
            Task<IWindowController*> Install(Container&) override { co_return nullptr; }
            void Join() override {}
            void Uninstall() override {}
            void SetData(WindowInfrastructure&, Canvas&) override {}
            Task<> OnPop() override { co_return; }
            void OnPush() override {}
            WindowAttributes attributes;
        };
        bool IsOpen(WindowType type) const override
        {
            return std::any_of(open.begin(), open.end(), [type](const auto& each) { return each.first == type; });
        }
        bool IsOpenOrOpening(WindowType type) const override { return IsOpen(type); }
        void OpenWindow(WindowType type, std::any openData) override
        {
            Tell("opened" + ToString(type));
            open.emplace_back(type, std::move(openData));
        }
        Task<> OpenWindowAsync(WindowType type, std::any openData) override { co_return OpenWindow(type, openData); }
        Task<bool> OpenWindowAndWait(WindowType type, std::any openData) override
        {
            // The answer comes a frame later, and isRefusing is read only then. A test must
            // therefore keep the flag set while it steps, not just when the request is made.
            co_await NextFrame();
            if (!isRefusing)
                OpenWindow(type, std::move(openData));
            co_return !isRefusing;
        }
        void CloseWindow(WindowType) override
        {
            // The argument is ignored: the window opened last is closed, so at least one must be
            // open. Type and data are copied because pop_back destroys the original.
            const auto [type, data] = open.back();
            open.pop_back();
            // The window is off the stack before the callback runs, and the callback runs before
            // the closing signal. Whoever reacts to the signal thus finds the reward paid and the
            // window gone.
            if (const auto* reward = std::any_cast<QuestRewardPopupData>(&data))
                reward->Callback();
            closed.Raise(type);
        }
        // With nothing open the HUD is on top, which isn't modal; otherwise a modal window is,
        // whatever its type. The reward test depends on this difference.
        IWindowController* GetTopWindow() const override { return const_cast<Window*>(open.empty() ? &hud : &modal); }
        Signal<WindowType>& OpenWindowEvent() override { return opened; }
        Signal<WindowType>& CloseWindowEvent() override { return closed; }

        std::vector<std::pair<WindowType, std::any>> open;
        Signal<WindowType> opened, closed;
        Window hud{WindowAttribute::None}, modal{WindowAttribute::Modal};
        bool isRefusing = false;
    };

    struct Content : QuestContent
    {
        // Quests 1 and 2 pay 10 and 5 apples, and quest 3 has no entry. The first task has three
        // hints, one of them open by default, while the second has none of its own and falls back
        // on the quest's default hint.
        Content()
        {
            Write("resources/RemoteConfigs/QuestsConfigs.json",
                R"({"correctParseMarker": true, "hintReminderEnabled": true,
                "hintReminderPopupDelayIntervals": [10, 20], "questRewards": [
                    {"questId": 1, "payouts": [{"id": "GoldenApple", "count": 10}]},
                    {"questId": 2, "payouts": [{"id": "GoldenApple", "count": 5}]}]})");
            Write("resources/RemoteConfigs/AdsConfig.json",
                R"({"correctParseMarker": true, "adsWatchCountDownSec": 40})");
            Write("resources/Zanthor2QuestViewDataBase.json",
                R"({"questViewInfo": [{"id": 1, "defaultHint": {"body": "any"},
                "taskViewInfo": [{"id": "Tutorial_Quest1_Task1", "hints": [{"body": "first", "hintAttribute": "OpenByDefault"},
                    {"body": "second"}, {"body": "third", "hintAttribute": ["Apples", "Arrow"]}]},
                    {"id": "Tutorial_Quest1_Task2"}]}]})");
        }
    };

    // Every advert pays at once.
    struct Adverts : Implements<IAdvertisementHandler>
    {
        Task<void> RequestATTrackingStatus() override { co_return; }
        Task<ConsentFlowShowStatus> TryShowConsentFlow() override { co_return ConsentFlowShowStatus::NotRequired; }
        void InitializeAds() override {}
        void ShowRewardedInterstitial(AdPlacement, ::RewardedState) override {}
        int InterstitialShowedCount() const override { return 0; }
        void ShowInterstitial(AdPlacement) override {}
        Task<bool> ShowInterstitialAsync(AdPlacement) override { co_return false; }
        void ShowRewarded(AdPlacement, ::RewardedState) override { OnRewardedVideoRewardReceived.Raise(); }
        void ShowBanner(AdPlacement, AdPosition) override {}
        void HideBanner() override {}
        bool IsShowBanner() const override { return false; }
        bool IsShowInterstitial() const override { return false; }
        bool IsShowRewarded() const override { return false; }
        void LoadAppOpenAd() override {}
        Task<void> TryShowAppOpenAd(bool) override { co_return; }
    };

    // Turns payouts straight into golden apples by their count, without looking at the id, so the
    // test can read the result from the apples holder.
    struct Payer : Implements<IPayoutProvider>
    {
        explicit Payer(IApplesHolder& apples)
            : apples(apples)
        {
        }
        void GivePayout(const std::string&, const std::vector<ProductPayout>& payouts) override
        {
            for (const ProductPayout& each : payouts)
                apples.AddGoldenApples(each.count, nullptr);
        }
        IApplesHolder& apples;
    };

    void WaitForConfiguration(QuestRun& run)
    {
        // Loading takes frames, so the loop steps until it is done. The limit of 2000 makes a
        // configuration that never loads fail the test instead of hanging it.
        auto& configuration = run.container.Resolve<GameScripts::Configs::IConfigHolder>();
        for (int i = 0; i < 2000 && !configuration.IsInit(); ++i)
            run.Step();
        ASSERT_TRUE(configuration.IsInit());
    }

    TEST(QuestHints, OpenOneByOneAndStayOpen)
    {
        const Content content;
        const SaveFolder folder;
        QuestRun run;
        auto& tasks = run.container.Resolve<QuestTaskStatusHolder>();
        auto& hints = run.container.Resolve<QuestHintHolder>();
        Windows windows;
        run.container.Bind<IWindowHandler>().Instance(windows);
        run.container.Bind<IQuestHintStateMediator>().To<QuestHintStateMediator>();
        Adverts adverts;
        run.container.Bind<IAdvertisementHandler>().Instance(adverts);
        run.container.Bind<RewardedAdvert>().To<RewardedAdvert>();
        run.container.Bind<QuestHintReminderFacade>().To<QuestHintReminderFacade>();
        WaitForConfiguration(run);
        auto& mediator = run.container.Resolve<IQuestHintStateMediator>();
        auto& reminder = run.container.Resolve<QuestHintReminderFacade>();
        // No task is active yet, so there is nothing to give a hint for.
        EXPECT_FALSE(mediator.IsNextHintAvailable());

        const TaskId task = TaskId::Tutorial_Quest1_Task1;
        const auto openHints = [&] { return hints.GetData(1).GetStates(task).boughtCount; };
        // Activating the task opens its first hint without a purchase, which is why the count is 1
        // at once.
        tasks.SetData(1, task, TaskStatus::Active);
        EXPECT_EQ(openHints(), 1);
        // Twelve seconds are just past the first reminder interval of 10.
        run.Step(600); // 12 seconds
        EXPECT_EQ(Story(), "openedQuestHintPopup");
        EXPECT_EQ(reminder.PurchaseNextHint(), "second");
        hints.SetParameters(1, {task, 1, {"7"}});
        EXPECT_EQ(reminder.GetHintParameters(), std::vector<std::string>{"7"});
        tasks.SetData(1, task, TaskStatus::Active); // the level has begun anew
        EXPECT_EQ(openHints(), 2) << "what was paid for isn't taken back";
        EXPECT_EQ(reminder.PurchaseNextHint(), "third");
        EXPECT_FALSE(mediator.IsNextHintAvailable());
        // Sixty seconds exceed both intervals, 10 and 20, so only the lack of further hints keeps
        // the popup away.
        run.Step(3000);
        EXPECT_EQ(Story(), "") << "there is nothing more to offer";

        tasks.SetData(1, TaskId::Tutorial_Quest1_Task2, TaskStatus::Active);
        EXPECT_TRUE(mediator.IsNextHintAvailable());
        Object window;
        // The advert pays at once, and its countdown of 40 seconds begins. The 1500 frames that
        // follow are 30 seconds: long enough for a reminder interval, but the countdown still
        // holds it back. Another 30 seconds pass the 40, and the popup comes.
        run.container.Resolve<RewardedAdvert>().Watch(window, AdPlacement::detective_hint, RewardedState::Hint);
        run.Step(1500);
        EXPECT_EQ(Story(), "") << "no advert can pay for it yet";
        run.Step(1500);
        EXPECT_EQ(Story(), "openedQuestHintPopup");
        // Disabling stops only the reminders. The hint itself can still be bought afterwards, and
        // it is the default one, "any".
        reminder.SetDisabled();
        run.Step(3000);
        EXPECT_EQ(Story(), "");
        EXPECT_EQ(reminder.PurchaseNextHint(), "any");
        EXPECT_FALSE(mediator.IsNextHintAvailable());
    }

    TEST(QuestRewards, ArePaidOnceOneAfterAnother)
    {
        const Content content;
        const SaveFolder folder;
        // The second round builds a new QuestRun over the same save folder, like a restart of the
        // game. It must find the apples from the first round and must not pay again for a quest
        // that was already rewarded.
        for (const int start : {1, 2})
        {
            QuestRun run;
            Windows windows;
            run.container.Bind<IWindowHandler>().Instance(windows);
            run.container.Bind<IPayoutProvider>().To<Payer>();
            run.container.Bind<QuestRewardHandler>().To<QuestRewardHandler>();
            auto& apples = run.container.Resolve<IApplesHolder>();
            WaitForConfiguration(run);
            // The result isn't needed: resolving brings the handler into being, and from then on
            // it reacts to statuses by itself.
            run.container.Resolve<QuestRewardHandler>();
            auto& statuses = run.container.Resolve<QuestStatusHolder>();
            run.Step(3);
            if (start == 2)
            {
                statuses.SetData(1, QuestStatus::Completed);
                run.Step(3);
                EXPECT_EQ(Story(), "");
                // These are the 10 and 5 saved in the first round. Completing quest 1 again has
                // added nothing.
                EXPECT_EQ(apples.GetGoldenApplesCount(), 15);
                continue;
            }
            // Puts a modal window on top before any quest is completed. The Story() call after it
            // throws away the note about this window.
            windows.OpenWindow(WindowType::SettingsPopup, {});
            Story();
            statuses.SetData(1, QuestStatus::Completed);
            statuses.SetData(2, QuestStatus::Completed);
            statuses.SetData(3, QuestStatus::Completed);
            run.Step(3);
            EXPECT_EQ(Story(), "") << "not over a modal window";
            windows.isRefusing = true;
            // Closing the popup leaves the HUD on top, so the handler may ask for its window, but
            // the request is refused during these frames and nothing is told.
            windows.CloseWindow({});
            run.Step(3);
            windows.isRefusing = false;
            // Opening and closing another popup raises the closing signal again, now without
            // refusal. The reward that was turned away must still be waiting.
            windows.OpenWindow(WindowType::SettingsPopup, {});
            windows.CloseWindow({});
            run.Step(3);
            EXPECT_EQ(Story(), "openedSettingsPopup openedQuestRewardWindow") << "one that was refused comes again";
            // Quest 1 is reported again while its own reward window is open. This must not queue a
            // second window, and nothing is paid until the player closes the first.
            statuses.SetData(1, QuestStatus::Completed);
            run.Step(3);
            EXPECT_EQ(Story(), "");
            EXPECT_EQ(apples.GetGoldenApplesCount(), 0);
            // The callback pays the 10 apples inside this call, so the count can be checked
            // without a step. The next window needs frames to appear.
            windows.CloseWindow({});
            EXPECT_EQ(apples.GetGoldenApplesCount(), 10);
            run.Step(3);
            EXPECT_EQ(Story(), "openedQuestRewardWindow");
            // Pays the 5 of quest 2, which makes 15. No third window follows, because quest 3 has
            // no payouts in the configuration.
            windows.CloseWindow({});
            run.Step(3);
            EXPECT_EQ(Story(), "");
            EXPECT_EQ(apples.GetGoldenApplesCount(), 15);
        }
    }
}
