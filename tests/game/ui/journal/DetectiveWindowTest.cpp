/*
 * Plays the quest journal inside a running game and checks its listing and hint rules on plain
 * data. Two tests call the list functions directly and compare results. The others start a
 * journey, change quest state through the holders or act as the player, then press buttons by
 * their visible words. Windows take frames to open and close, so those tests wait for a text or a
 * window state before they go on. The hint tests share a journey that begins with a fixed number
 * of apples, which lets the price show in the balance.
 */
#include "game/quests/journal/DetectiveWindow.h"

#include "engine/platform/AdvertPlatform.h"
#include "engine/texts/Localisation.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/ApplesHolder.h"
#include "game/quests/journal/DetectiveHud.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(DetectiveWindow, OnlyTheNewestTaskIsUnderWayAndUnknownOnesAreLeftOut)
    {
        const QuestInfo quest = QuestViewDataBase::Instance().GetAll().front();
        const auto& tasks = quest.taskViewInfo;
        const auto list = [&](std::vector<QuestTaskStatuses::Status> statuses)
        { return DetectiveQuest::ListTasks(quest, {std::move(statuses)}); };
        const DetectiveQuest::Task first{tasks[0].titleKey, TaskStatus::Complete};
        const DetectiveQuest::Task second{tasks[1].titleKey, TaskStatus::Active};
        // All three statuses come in as Active. The first task is expected as Complete because a
        // newer one follows it, and id -7 is dropped because the quest has no view info for it.
        EXPECT_EQ(list({{tasks[0].id, TaskStatus::Active}, {TaskId(-7), TaskStatus::Active},
                      {tasks[1].id, TaskStatus::Active}}),
            (std::vector{first, second}));
        // The order of the statuses decides which task is newest, not the order within the quest.
        // With the second task listed first, the first one is left out and a single entry remains.
        EXPECT_EQ(list({{tasks[1].id, TaskStatus::Active}, {tasks[0].id, TaskStatus::Active}}).size(), 1u)
            << "an earlier task doesn't come back";
    }

    TEST(DetectiveWindow, FollowsTheQuestsWhileTheGameWaits)
    {
        PlayerJourney journey;
        const QuestInfo quest = QuestViewDataBase::Instance().GetAll().front();
        auto& statuses = journey.Get<QuestStatusHolder>();
        auto& tasks = journey.Get<QuestTaskStatusHolder>();
        auto& windows = journey.Get<IWindowHandler>();
        auto& time = journey.game.GetContainer().Resolve<TimeManager>();
        statuses.SetData(quest.id, QuestStatus::Accepted);
        tasks.SetData(quest.id, quest.taskViewInfo[0].id, TaskStatus::Active);

        windows.OpenWindow(WindowType::DetectiveWindow);
        journey.WaitFor("This goes on somewhere else: The city");
        // An entry starts folded: the title of the task may appear only after Details is pressed.
        EXPECT_FALSE(journey.Sees(Localisation::Get(quest.taskViewInfo[0].titleKey)));
        journey.Press("Details");
        journey.WaitFor(Localisation::Get(quest.taskViewInfo[0].titleKey));
        EXPECT_TRUE(time.IsPause());
        // The status changes while the window is open and time is paused, so the journal has to
        // follow the holder without being reopened.
        tasks.SetData(quest.id, quest.taskViewInfo[1].id, TaskStatus::Active);
        journey.Step(10);
        journey.Press("Details");
        journey.WaitFor(Localisation::Get(quest.taskViewInfo[1].titleKey));
        journey.Step(10);
        journey.TakePicture("Journal");

        journey.Press("Show character");
        journey.WaitFor(Localisation::Get("NPC_RIDAZIZU_DESCRIPTION"));
        journey.Step(40);
        journey.TakePicture("JournalCharacter");
        journey.Press("Show quests");
        journey.WaitFor(Localisation::Get(quest.titleKey));

        journey.Key("Escape");
        journey.Until("the journal is closed", [&] { return !windows.IsOpen(WindowType::DetectiveWindow); });
        EXPECT_FALSE(time.IsPause());
        windows.OpenWindow(WindowType::DetectiveWindow);
        // No frame passes between the two calls, so the close meets a window that is not yet open.
        // The 60 steps let both requests run out, and a pause taken by the opening must not be
        // left behind.
        windows.CloseWindow(WindowType::DetectiveWindow); // while it is still on its way
        journey.Step(60);
        EXPECT_FALSE(time.IsPause());
    }

    TEST(DetectiveWindow, OpensAtTheQuestOfTheLevelWhereOneStands)
    {
        PlayerJourney journey("Level1");
        journey.WaitFor(Localisation::Get("HOUSE_HINT_GATE_KEY")); // its task reads the same
        // With five other quests accepted as well, the journal has a real choice, and it still has
        // to open at the quest of this level.
        for (const int elsewhere : {1, 2, 3, 8, 9})
            journey.Get<QuestStatusHolder>().SetData(elsewhere, QuestStatus::Accepted);
        journey.Key("J");
        journey.WaitFor(Localisation::Get("QUEST_HOUSE_TEXT"));
        journey.Step(30);
        journey.TakePicture("JournalInTheStreet");
        // Looked at again after the 30 steps, so the text must stay in view and not just pass by
        // while the window opens.
        EXPECT_TRUE(journey.Sees(Localisation::Get("QUEST_HOUSE_TEXT")));
        EXPECT_TRUE(journey.Sees("This goes on somewhere else: The laboratory"));
    }

    TEST(DetectiveWindow, SellsOnlyHintsThatItShows)
    {
        constexpr HintAttribute forSale = HintAttribute::Apples | HintAttribute::Ads;
        const HintData free{"FREE", HintAttribute::OpenByDefault | HintAttribute::DefaultHint};
        const HintData first{"FIRST", forSale}, second{"SECOND", HintAttribute::Ads};
        const HintData hard{"HARD", forSale | HintAttribute::DifficultyDependent, HintDifficulty::Hard};
        struct Case
        {
            std::vector<HintData> hints;
            int bought;
            DifficultyMode mode;
            std::vector<std::string> shown;
            // Index into the whole hint list of the task, or -1 when nothing is left to sell.
            // Hints that are passed over still count: with {hard, first} on Normal the hard one is
            // skipped and the answer is 1, not 0.
            int next;
            bool isForApples;
        };
        // The bought count includes the free hint at the front, which is never listed as shown. So
        // 1 shows nothing and offers index 1, while 2 shows FIRST and offers index 2. That one is
        // for adverts only, hence isForApples is false.
        const Case cases[] = {
            {{free, first, second}, 1, DifficultyMode::Normal, {}, 1, true},
            {{free, first, second}, 2, DifficultyMode::Normal, {"FIRST"}, 2, false},
            {{free, first, second}, 3, DifficultyMode::Normal, {"FIRST", "SECOND"}, -1, false},
            {{free}, 0, DifficultyMode::Normal, {}, -1, false},
            {{hard, first}, 0, DifficultyMode::Normal, {}, 1, true},
            {{hard, first}, 0, DifficultyMode::Hard, {}, 0, true},
            {{}, 0, DifficultyMode::Normal, {}, -1, false},
        };
        for (const Case& each : cases)
        {
            QuestInfo quest;
            quest.taskViewInfo = {{TaskId(1), "TASK", each.hints}};
            const TaskHints hints
                = TaskHints::List(quest, TaskId(1), {{{TaskId(1), each.bought}}, {}}, true, each.mode);
            std::vector<std::string> shown;
            for (const TaskHints::Hint& hint : hints.open)
                shown.push_back(hint.term);
            EXPECT_EQ(shown, each.shown);
            EXPECT_EQ(hints.next, each.next);
            EXPECT_EQ(hints.isForApples, each.isForApples);
        }
    }

    // The test level's first task has a hint for sale.
    struct JournalJourney : PlayerJourney
    {
        JournalJourney()
        {
            // The level hands out its first task some frames after the start, and the offer
            // depends on that task.
            Until("the first task is there", [&] { return Get<QuestTaskStatusHolder>().Contains(9001); });
            const int apples = Apples().GetGoldenApplesCount();
            // Adds the difference, so the balance ends at 60 whatever the player started with:
            // from 25 it adds 35.
            Apples().AddGoldenApples(60 - apples, nullptr);
        }
        void OpenOffer()
        {
            Key("J");
            Until("the journal is open", [&] { return Get<IWindowHandler>().IsOpen(WindowType::DetectiveWindow); });
            // The view is looked up only after the window is open. Choosing the character goes
            // straight through the view, and the button then leads to the quests where the offer
            // stands.
            Find<DetectiveWindowView>().SelectNpc(NpcType::Rovere);
            Press("Show quests");
            WaitFor("Need a hint?");
        }
        IApplesHolder& Apples() { return game.GetContainer().Resolve<IApplesHolder>(); }
    };
    // Text of the hint that both selling tests buy. It has to match the level's data word for
    // word, since it is searched for on screen.
    constexpr const char* hint = "Flies well. Whoever is hit by it looks the other way.";

    TEST(DetectiveWindow, SellsAHintForApples)
    {
        JournalJourney journey;
        journey.Step(30);
        EXPECT_TRUE(journey.Sees("News"));
        journey.TakePicture("JournalIcon");
        journey.OpenOffer();
        journey.Step(30);
        journey.TakePicture("JournalOffer");
        journey.Press("Hint for apples");
        journey.WaitFor(hint);
        // The hint costs 50 apples: 60 before, 10 after. Once it is bought, the advert offer for
        // the same hint has to go too.
        EXPECT_EQ(journey.Apples().GetGoldenApplesCount(), 10);
        EXPECT_FALSE(journey.Sees("Hint for an advert"));
        journey.Step(5);
        journey.TakePicture("JournalHint");
        journey.Key("Escape");
        journey.WaitUntilGone(hint);
        // The mark was there before the journal was opened, and reading the journal takes it away.
        EXPECT_FALSE(journey.Sees("News"));
    }

    TEST(DetectiveWindow, GivesAHintForAnAdvertThatWasWatched)
    {
        JournalJourney journey;
        AdvertPlatform& adverts = AdvertPlatform::Current();
        journey.OpenOffer();
        journey.Step(30);
        adverts.showing = ServiceAnswer::Refusal;
        journey.Press("Hint for an advert");
        journey.WaitFor("Try again later");
        adverts.showing = ServiceAnswer::Success;
        // A delay of 120 frames leaves time to close the journal while the advert runs. The old
        // value is kept because the platform object is shared beyond this journey, and it is put
        // back below.
        const int framesToAnswer = std::exchange(adverts.framesToAnswer, 120);
        journey.Press("Hint for an advert");
        journey.Key("Escape"); // while it runs
        journey.Until("the journal is closed",
            [&] { return !journey.Get<IWindowHandler>().IsOpen(WindowType::DetectiveWindow); });
        // The reward arrives with the journal already closed, so the hint must be recorded without
        // the window. Waiting for the end and ten more steps comes before the journal is opened
        // again.
        journey.Until("the advert has ended",
            [&] { return !journey.game.GetContainer().Resolve<IAdvertisementHandler>().IsShowRewarded(); });
        journey.Step(10);
        adverts.framesToAnswer = framesToAnswer;
        journey.Key("J");
        journey.WaitFor(hint);
        // An advert pays for the hint in full, so the apples stay at 60.
        EXPECT_EQ(journey.Apples().GetGoldenApplesCount(), 60);
    }

    TEST(DetectiveWindow, TheTutorialPointsAtItsIcon)
    {
        JournalJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        Canvas& icon = journey.Find<DetectiveHudView>().GetCanvas();
        // Read before the tutorial opens, since the tutorial lifts the icon to 100 and has to give
        // this value back.
        const int order = icon.GetSortingOrder();
        windows.OpenWindow(WindowType::DetectiveTutorialWindow);
        journey.Until("it is open", [&] { return windows.IsOpen(WindowType::DetectiveTutorialWindow); });
        // A second opening event must not take the lifted 100 for the icon's own order, or the
        // check after closing would find 100 instead of the earlier value.
        windows.OpenWindowEvent().Raise(WindowType::DetectiveTutorialWindow); // once more
        EXPECT_EQ(icon.GetSortingOrder(), 100);
        journey.Step(20);
        journey.TakePicture("JournalTutorial");
        journey.Press("Journal");
        journey.Until("the journal is open", [&] { return windows.IsOpen(WindowType::DetectiveWindow); });
        EXPECT_FALSE(windows.IsOpen(WindowType::DetectiveTutorialWindow));
        EXPECT_EQ(icon.GetSortingOrder(), order);
        journey.Key("Escape");
        journey.Step(5);

        windows.OpenWindow(WindowType::DetectiveTutorialWindow);
        // Left alone, the tutorial closes by itself: it is still open 350 steps after the request
        // and gone by step 370.
        journey.Step(350);
        EXPECT_TRUE(windows.IsOpen(WindowType::DetectiveTutorialWindow));
        journey.Step(20);
        EXPECT_FALSE(windows.IsOpen(WindowType::DetectiveTutorialWindow));
    }

    TEST(DetectiveWindow, ItsIconDoesntKeepTheBackKeyFromAnEarlierWindow)
    {
        JournalJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        // The icon's window is closed first so that it can be opened again after the settings and
        // count as the later of the two.
        windows.CloseWindow(WindowType::DetectiveHud);
        for (const WindowType type : {WindowType::SettingsPopup, WindowType::DetectiveHud})
        {
            windows.OpenWindow(type);
            journey.Until("it is open", [&] { return windows.IsOpen(type); });
        }
        journey.Key("Escape");
        journey.Step(5);
        EXPECT_FALSE(windows.IsOpen(WindowType::SettingsPopup));
        // Also covers a popup that is still on its way in, which a plain check for open windows
        // would miss.
        EXPECT_FALSE(windows.IsOpenOrOpening(WindowType::ExitAppPopup));
    }

    TEST(DetectiveWindow, OpensAtTheBoardInTheStreet)
    {
        LevelJourney journey("Level1");
        auto& windows = journey.Get<IWindowHandler>();
        journey.Use(journey.Find("journalBoard"));
        journey.Until("the journal is open", [&] { return windows.IsOpen(WindowType::DetectiveWindow); });
        journey.WaitFor("The man who labels trees");
        journey.Step(10);
        journey.TakePicture("JournalAtTheBoard");
        journey.Key("Escape");
        journey.Until("the journal is closed", [&] { return !windows.IsOpen(WindowType::DetectiveWindow); });
        // The board must pause and release time just as the key does.
        EXPECT_FALSE(journey.game.GetContainer().Resolve<TimeManager>().IsPause());
    }
}
