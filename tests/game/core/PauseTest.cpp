/*
 * Checks how pause locks, toggles and queued tasks are counted. TimeManager turns its owners'
 * locks into the clock scale of the frame loop, which several managers share. Handlers write to
 * the story, which shows how often an event was raised and what state it found.
 */
#include "engine/frame/Frame.h"
#include "game/core/async/QueueTaskManager.h"
#include "game/core/pause/ActionQueueCounterToggle.h"
#include "game/core/pause/TimeManager.h"
#include "tests/Story.h"

namespace
{
    struct Owner : Object
    {
    };

    TEST(TimeManager, CountsOwners)
    {
        FrameLoop loop;
        TimeManager time;
        Owner a, b;
        time.OnGamePause.Add(&a, [&] { Tell("pause"), time.PauseGame(&b); });
        time.OnGameResume.Add(&a, [&] { Tell("resume" + std::to_string(int(loop.GetClock().scale))); });
        // With no lock held this raises no event. The second pause by the same owner adds nothing
        // either, so one resume undoes both.
        time.ResumeGame(&a);
        time.PauseGame(&a);
        time.PauseGame(&a);
        time.ResumeGame(&a);
        EXPECT_TRUE(time.IsPause()) << "the pause handler's own lock still holds";
        EXPECT_EQ(loop.GetClock().scale, 0);
        time.ResumeGame(&b);
        EXPECT_EQ(Story(), "pause resume1");
    }

    TEST(TimeManager, DeadOwnersAndSecondManagers)
    {
        FrameLoop loop;
        TimeManager time;
        Owner live;
        auto dying = std::make_unique<Owner>();
        time.PauseGame(dying.get());
        dying.reset();
        EXPECT_TRUE(time.IsPause());
        // A lock outlives its owner until this call.
        time.DropDeadLocks();
        EXPECT_FALSE(time.IsPause());

        TimeManager ofScene;
        time.PauseGame(&live);
        ofScene.PauseGame(&live);
        // Gives up only this manager's locks, although the same owner holds one in the other.
        ofScene.Dispose();
        EXPECT_EQ(loop.GetClock().scale, 0) << "the other manager still holds a lock";
        time.Dispose();
        EXPECT_EQ(loop.GetClock().scale, 1);
    }

    TEST(ActionQueueCounterToggle, FlipsWithTheFirstAndTheLastOwner)
    {
        ActionQueueCounterToggle toggle;
        Owner a, b;
        toggle.ToggleChange.Add(
            &a, [&](bool isOn) { Tell(std::to_string(isOn) + std::to_string(toggle.IsToggled())); });
        toggle.Enable(&a);
        toggle.Enable(&b);
        toggle.SetToggle(false, &a);
        EXPECT_TRUE(toggle.IsToggled());
        toggle.Disable(&b);
        // In each pair the first digit is the event's argument and the second the state read
        // inside the handler, which is still the old one.
        EXPECT_EQ(Story(), "10 01");
    }

    TEST(QueueTaskManager, StartsEachTaskWhenTheOneBeforeIsDone)
    {
        QueueTaskManager queue;
        // Returns without Complete, so the queue stays on it, and the running task is still one of
        // the three counted.
        const auto slow = std::make_shared<QueueTask>([](QueueTask&) { Tell("slow"); });
        const auto quick = [](QueueTask& task)
        {
            Tell("quick");
            task.Complete();
        };
        queue.AddQueueTask(slow);
        queue.AddQueueTask(std::make_shared<QueueTask>(quick));
        queue.AddQueueTask(std::make_shared<QueueTask>(quick));
        EXPECT_EQ(queue.GetTasksCount(), 3u);
        EXPECT_EQ(Story(), "slow");
        slow->Complete();
        // Completing a task again changes nothing.
        slow->Complete();
        EXPECT_EQ(queue.GetTasksCount(), 0u);
        EXPECT_EQ(Story(), "quick quick");
    }
}
