/*
 * Publishes the game's analytic events and compares the lines that reach the analytics service.
 * ReportingScene keeps the game's storage in one container and the reporting handlers in a child
 * of it, so that a test can close and reopen the scene while the stored quests and tasks live on.
 * Events go in through the provider, or arise from changed holders and raised signals, and come
 * out of the log, which is emptied whenever it is read. Further tests cover handlers that throw
 * and the joining of an event with its parts.
 */
#include "game/inventory/ItemType.h"
#include "game/level/MinigamesMediator.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/services/analytics/AdvertEvents.h"
#include "game/services/analytics/AnalyticHelpers.h"
#include "game/services/analytics/ResourceEvents.h"
#include "game/shop/ShopEvents.h"
#include "game/skins/Skin.h"
#include "game/skins/SkinEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/data/SavedGame.h"
#include "tests/game/services/analytics/AnalyticsLog.h"

#include <gmock/gmock.h>

namespace
{
    using testing::ElementsAre;
    using testing::UnorderedElementsAre;
    using Lines = std::vector<std::string>;

    // Opens nothing and says that nothing is open. A test raises the two signals by hand to play
    // the opening and closing of windows.
    struct Windows : Implements<IWindowHandler>
    {
        bool IsOpen(WindowType) const override { return false; }
        bool IsOpenOrOpening(WindowType) const override { return false; }
        void OpenWindow(WindowType, std::any) override {}
        Task<> OpenWindowAsync(WindowType, std::any) override { co_return; }
        Task<bool> OpenWindowAndWait(WindowType, std::any) override { co_return true; }
        void CloseWindow(WindowType) override {}
        IWindowController* GetTopWindow() const override { return nullptr; }
        Signal<WindowType>& OpenWindowEvent() override { return opened; }
        Signal<WindowType>& CloseWindowEvent() override { return closed; }
        Signal<WindowType> opened, closed;
    };

    TEST(Analytics, AReportThatFailsIsAnErrorAndNoExceptionOfWhichThePlayerIsTold)
    {
        struct : Object
        {
        } listener;
        std::vector<Log::Level> levels;
        Log::Written().Add(&listener, [&](const Log::Message& message) { levels.push_back(message.level); });
        // Stands for a service that breaks down in the middle of a report.
        AnalyticsPlatform::Current().logged.Add(
            &listener, [](const auto&, const auto&) { throw std::runtime_error("the line is full"); });
        // The exception must not come out of this call. It leaves one entry of the level Error in
        // the log instead.
        AnalyticsPlatform::Current().LogEvent("play");
        EXPECT_THAT(levels, ElementsAre(Log::Level::Error));
        Log::TakeProblems();
    }

    // The game's storage, and a scene above it that reports.
    template <class Installer>
    struct ReportingScene
    {
        // The order counts: Open() runs as the last initialiser and uses run and windows, which
        // must exist by then.
        const SaveFolder folder;
        SaveRun run{InstallSavedGame};
        Windows windows;
        AnalyticsLog log;
        AnalyticProvider& provider = run.container.Resolve<AnalyticProvider>();
        Container* scene = Open();

        // Adds a child container with a fresh set of handlers and starts it. The pointer doesn't
        // own the child, which belongs to run.container; the caller stores it in scene.
        Container* Open()
        {
            Container& container = run.container.AddChild();
            container.Bind<IWindowHandler>().Instance(windows);
            container.Bind<MinigamesMediator>().To<MinigamesMediator>();
            container.Install<Installer>();
            container.Start();
            return &container;
        }
        // Leaves scene null, so it must be set from Open() again before the next Close(), which
        // follows the pointer unasked.
        void Close() { run.container.EndChild(*std::exchange(scene, nullptr)); }
        void Wait(double seconds) { run.loop.Step(seconds); }
        // Sends one event the way the game does and gives the first line it caused. The log is
        // emptied as a whole, so nothing is left over for the next event.
        template <class Event, class... Values>
        std::string Publish(Values... values)
        {
            provider.GetEvent<Event>().Publish(values...);
            const Lines lines = log.Take();
            return lines.empty() ? "" : lines.front();
        }
    };

    // Values are tidied on their way: "Apple(Clone)" is told as "Apple", and "Cell #7: \"ω\"." as
    // "Cell 7 ω.", without the hash, the colon and the quotes but with the full stop and the
    // letter beyond ASCII.
    TEST(AnalyticHandlers, NameEventsAndValuesAsTheServiceKnowsThem)
    {
        using enum WindowType;
        using Analytics::ResourceCurrency;
        constexpr SubEventId inLevel = SubEventId::MainGame, inWindow = SubEventId::GameWindow;
        ReportingScene<Level3AnalyticInstaller> level;
        ProductConcrete product;
        // Comes back as the item_id of the product's event.
        product.id = "apples_200";
        // The events are published while the table is built, from top to bottom. A flag can change
        // the value, as false becomes Fail for the promo code, or the name of the event, as true
        // makes ActiveItem into ActiveItemSuccess. A charge puts its own word before the item, so
        // "Gun" becomes ChargeGun. The revenue is passed as a float, and 0.1f widened to a double
        // is 0.10000000149011612.
        const std::pair<std::string, std::string> events[] = {
            {level.Publish<IWindowButtonDesignAe>(Shop, ButtonId::Close), "TapButton WindowType=Shop ButtonId=Close"},
            {level.Publish<IWindowSwipeButtonDesignAe>(SettingsPopup, ButtonId::ToOpacity),
                "SwipeTapButton WindowType=SettingsPopup ButtonId=ToOpacity"},
            {level.Publish<IWindowButtonWithValuesDesignAe>(QuillonTV, ButtonId::Tap, Lines{"3", "more"}),
                "TapButton WindowType=QuillonTV ButtonId=Tap SubEventId=3 SubEventId=more"},
            {level.Publish<IOpenWindowWithValueDesignAe>(Difficulty, "Hard"),
                "ShowPopup WindowType=Difficulty Value=Hard"},
            {level.Publish<IPromoCodeRewardDesignAe>(PromocodeReward, false),
                "GetPresent WindowType=PromocodeReward Value=Fail"},
            {level.Publish<IHudIconDesignAe>(IconId::Settings, inWindow), "TapIcon SubEventId=GameWindow Id=Settings"},
            {level.Publish<IActiveItemDesignAe>(false, inWindow, "Fuset"),
                "ActiveItem SubEventId=GameWindow ItemName=Fuset"},
            {level.Publish<IActiveItemDesignAe>(true, inWindow, "Fuset"),
                "ActiveItemSuccess SubEventId=GameWindow ItemName=Fuset"},
            {level.Publish<IPlayerThrowItemDesignAe>(inWindow, "Apple(Clone)"),
                "ThrowBulk SubEventId=GameWindow ItemName=Apple"},
            {level.Publish<IChasePlayerDesignAe>(inLevel, "Level3", "Trap"),
                "PrepareEnemy SubEventId=MainGame MapName=Level3 Id=Trap"},
            {level.Publish<IEffectEntityDesignAe>(inLevel, "Level3", "Player", StunType::Freeze),
                "EffectFreeze SubEventId=MainGame MapName=Level3 Id=Player StunType=Freeze"},
            {level.Publish<ISpentEnergyCellDesignAe>(125, "Cell #7: \"ω\"."),
                "EnergyCellTaken Duration=125 Id=Cell 7 ω."},
            {level.Publish<IEventSinkChargeItemResourceAe>(
                 ResourceCurrency::Batteries, 1, Analytics::ItemType::Play, "Gun"),
                "spend_virtual_currency ResourceFlowType=Sink currency=Batteries quantity=1 item_category=Play "
                "item_id=ChargeGun"},
            {level.Publish<IEventSourceProductResourceAe>(ResourceCurrency::Apples, 200, &product),
                "earn_virtual_currency ResourceFlowType=Source currency=Apples quantity=200 item_category=Shop "
                "item_id=apples_200"},
            {level.Publish<IEventSourceSkinboxResourceAe>(ResourceCurrency::Apples, 30, SkinRarity::EPIC),
                "earn_virtual_currency ResourceFlowType=Source currency=Apples quantity=30 item_category=Skinbox "
                "item_id=EPIC"},
            {level.Publish<IEventSourceSpecialOfferResourceAe>(ResourceCurrency::Apples, 30),
                "earn_virtual_currency ResourceFlowType=Source currency=Apples quantity=30 item_category=SpecialOffer "
                "item_id=Free"},
            {level.Publish<IEventSourceAdImpressionAe>("own", "net", 0.1f, "BANNER", "unit"),
                "ad_impression ad_platform=own ad_source=net ad_unit_name=unit ad_format=BANNER currency=USD "
                "adRevenue=0.10000000149011612"},
            // Nobody listens to these here.
            {level.Publish<IEffectStunDesignAe>(inLevel, "Level3", "Player"), ""},
            {level.Publish<ISkinPlayDesignAe>(SkinTier::skin_tier1, "Ridazizu"), ""},
        };
        // Goes on after a mismatch, so one run names every row that differs.
        for (const auto& [told, wanted] : events)
            EXPECT_EQ(told, wanted);
    }

    TEST(AnalyticHandlers, AFailingReportHarmsNobody)
    {
        struct Broken : Implements<IEventFactory, IBuyItemDesignAe::IAnalyticsHandler>
        {
            // Offers itself for whatever event is asked for, though it can handle just the one
            // that the test publishes.
            std::vector<IAnalyticsHandlerBase*> Create(const TypeId&) override { return {this}; }
            void Handle(std::string) override { throw std::runtime_error("the line is busy"); }
        } broken;
        ReportingScene<Level2AnalyticInstaller> level;
        // Handlers of the first scene are already in the provider at this point, ahead of the
        // broken one. That is why the scene is closed and opened again: only a handler that comes
        // after the broken one can show that the exception doesn't stop the round.
        level.provider.Add({&broken});
        level.Close();
        level.scene = level.Open(); // behind the broken one
        // Clears what has been logged so far, since exactly one problem is expected below.
        Log::TakeProblems();
        EXPECT_EQ(level.Publish<IBuyItemDesignAe>("boxes"), "BuyItem Id=boxes");
        EXPECT_THAT(Log::TakeProblems(), ElementsAre(testing::HasSubstr("the line is busy")));
    }

    TEST(AnalyticHandlers, EndWithTheirScene)
    {
        ReportingScene<Level2AnalyticInstaller> level;
        EXPECT_NE(level.Publish<IOpenWindowDesignAe>(WindowType::Shop), "");
        level.Close();
        EXPECT_EQ(level.Publish<IOpenWindowDesignAe>(WindowType::Shop), "");
        // Asks for this event for the first time while no scene is there, so it comes into being
        // without the scene's handlers. The scene opened next must join it nonetheless.
        EXPECT_EQ(level.Publish<ICloseWindowDesignAe>(WindowType::Shop), "");
        level.scene = level.Open();
        EXPECT_NE(level.Publish<ICloseWindowDesignAe>(WindowType::Shop), "") << "it was asked for in between";
    }

    TEST(AnalyticHandlers, FollowTasksAndQuestsThroughALevel)
    {
        ReportingScene<Level2AnalyticInstaller> level;
        auto& tasks = level.run.container.Resolve<QuestTaskStatusHolder>();
        auto& quests = level.run.container.Resolve<QuestStatusHolder>();
        tasks.SetData(1, TaskId::TestScene_Quest1_Task1, TaskStatus::Active);
        tasks.SetData(1, TaskId::TestScene_Quest2_Task1, TaskStatus::Active);
        // Gives no line, neither here nor later: a completion is told only for a task that was
        // seen to start.
        tasks.SetData(1, TaskId::TestScene_Quest3_Task1, TaskStatus::Complete); // never seen active
        // Accepting a quest gives no line either, but its time runs from here, as the Duration at
        // its completion shows.
        quests.SetData(7, QuestStatus::Accepted);
        EXPECT_THAT(level.log.Take(),
            ElementsAre("QuestArcProgress Status=Start QuestId=QuestArcTaskStart Difficulty=10 "
                        "TaskId=TestScene_Quest1_Task1",
                "QuestArcProgress Status=Start QuestId=QuestArcTaskStart Difficulty=10 TaskId=TestScene_Quest2_Task1"));

        // Durations are cut to whole seconds and not rounded: 95.7 is told as 95.
        level.Wait(95.7);
        tasks.SetData(1, TaskId::TestScene_Quest1_Task1, TaskStatus::Complete);
        quests.SetData(7, QuestStatus::Completed);
        // Without an acceptance there is no time to measure from, and no line comes.
        quests.SetData(8, QuestStatus::Completed); // accepted nowhere
        EXPECT_THAT(level.log.Take(),
            ElementsAre("QuestArcProgress Status=Complete QuestId=QuestArcTaskComplete Difficulty=10 "
                        "TaskId=TestScene_Quest1_Task1 Duration=95",
                "QuestArcProgress QuestId=7 Duration=95"));

        // Closing the scene tells a Fail for the task that is still active; the completed one
        // isn't told again.
        level.Close();
        EXPECT_THAT(level.log.Take(),
            ElementsAre(
                "QuestArcProgress Status=Fail QuestId=QuestArcTaskFail Difficulty=10 TaskId=TestScene_Quest2_Task1"));
        // The task's status lives in the storage below the scene and is still Active, so the new
        // scene tells its start anew.
        level.scene = level.Open();
        EXPECT_THAT(level.log.Take(),
            ElementsAre(
                "QuestArcProgress Status=Start QuestId=QuestArcTaskStart Difficulty=10 TaskId=TestScene_Quest2_Task1"));
    }

    TEST(AnalyticHandlers, AddUpTheTimeInAMinigamesWindow)
    {
        ReportingScene<Level2AnalyticInstaller> level;
        constexpr WindowType gears = WindowType::MiniGameGears;
        level.windows.opened.Raise(gears);
        // The first stretch, 30 seconds. The 100 seconds after the closing must not count.
        level.Wait(30);
        level.windows.closed.Raise(gears);
        level.Wait(100);
        level.windows.opened.Raise(gears);
        // Another window opens above the game; this neither stops its time nor starts it afresh.
        level.windows.opened.Raise(WindowType::Shop);
        level.Wait(20);
        // The window is still open, so the running stretch is added at this moment: 30 + 20 = 50.
        // The mediator is bound in the scene's container and must be resolved from there.
        level.scene->Resolve<MinigamesMediator>().OnMiniGameComplete.Raise(gears);
        EXPECT_THAT(level.log.Take(), ElementsAre("MiniGameComplete Name=MiniGameGears Duration=50"));
    }

    TEST(AnalyticHelpers, JoinAnEventAndItsParts)
    {
        // The event may be given as an enum value or as text, and the parts follow after colons.
        // Without parts the name stands alone, with no colon at its end.
        EXPECT_EQ(
            AnalyticHandlerExtension::BuildStringEventData(CartType::Shop, {"Apples", "Small"}), "Shop:Apples:Small");
        EXPECT_EQ(AnalyticHandlerExtension::BuildStringEventData("Shop", {}), "Shop");
    }
}
