#include "game/ui/journal/DetectiveWindow.h"

#include "engine/texts/Localisation.h"
#include "game/core/pause/TimeManager.h"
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
        EXPECT_EQ(list({{tasks[0].id, TaskStatus::Active}, {TaskId(-7), TaskStatus::Active},
                      {tasks[1].id, TaskStatus::Active}}),
            (std::vector{first, second}));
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
        journey.WaitFor(Localisation::Get(quest.taskViewInfo[0].titleKey));
        EXPECT_TRUE(time.IsPause());
        tasks.SetData(quest.id, quest.taskViewInfo[1].id, TaskStatus::Active);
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
        windows.CloseWindow(WindowType::DetectiveWindow); // while it is still on its way
        journey.Step(60);
        EXPECT_FALSE(time.IsPause());
    }

    TEST(DetectiveWindow, OpensAtTheBoardInTheStreet)
    {
        LevelJourney journey("Level1");
        auto& windows = journey.Get<IWindowHandler>();
        journey.Use(journey.Find("journalBoard"));
        journey.Until("the journal is open", [&] { return windows.IsOpen(WindowType::DetectiveWindow); });
        journey.Step(10);
        journey.TakePicture("JournalAtTheBoard");
        journey.Key("Escape");
        journey.Until("the journal is closed", [&] { return !windows.IsOpen(WindowType::DetectiveWindow); });
        EXPECT_FALSE(journey.game.GetContainer().Resolve<TimeManager>().IsPause());
    }
}
